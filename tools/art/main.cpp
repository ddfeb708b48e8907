// Holds the drawings against the catalogue, tells what they cost and packs them. docs/art.md is the manual.
#include "art/ArtCheck.hpp"
#include "art/BrowserRules.hpp"
#include "art/SelfContained.hpp"
#include "assets/ArtPackage.hpp"
#include "base/Files.hpp"
#include "base/Gzip.hpp"
#include "platform/painting/Draw.hpp"

#include <cstdio>
#include <cstdlib>
#include <iostream>

static const char* const USAGE =
    R"(art check [FILE.svg...]       lists faults, and for files that are named what each piece costs
art keys                      writes into art/art.css how browsers repaint its key colours
art pack FILE.svg FILE.svgz   makes a package to download, see docs/packages.md
art pictures FILE.svg FOLDER  saves each piece as NAME.png, and twice as large as NAME_high.png
)";

static void printCosts(ArtFile& file) {
    std::printf("%-28s pictures      ms     MB\n", file.name().c_str());
    for (const XmlNode* const piece : file.pieces()) {
        const auto definition = file.read(*piece);
        const ArtCost cost(definition);
        std::printf(
            "%-28s %8d %7.1f %6.2f\n", definition->name.c_str(), cost.pictures, cost.milliseconds, cost.megabytes);
    }
}

static bool check(const std::set<std::string>& files) {
    ArtFolder art("art");
    bool isGood = true;
    for (const std::string& file : files.empty() ? art.fileNames() : files) {
        for (const std::string& fault : findFaults(art, file)) {
            std::cout << fault << '\n';
            isGood = false;
        }
        if (files.contains(file)) printCosts(art.file(file));
    }
    return isGood;
}

static bool writeKeys() {
    const std::string file = "art/art.css";
    const auto css = Files::read(file);
    if (css && Files::write(file, withBrowserRules(*css))) return true;
    std::cerr << file << ": The file cannot be renewed\n";
    return false;
}

static bool pack(const std::string& drawings, const std::string& package) {
    const std::string text = selfContained(drawings);
    if (const ArtPackage read = ArtPackage::read(text, drawings); !read.root) throw ArtError(read.fault);
    if (Files::write(package, gzip(text))) return true;
    std::cerr << package << ": The file cannot be written\n";
    return false;
}

static void savePictures(const std::string& drawings, const std::string& folder) {
    const ArtPackage sheet = ArtPackage::read(selfContained(drawings), drawings);
    if (!sheet.root) throw ArtError(sheet.fault);
    for (int i = 0; i < sheet.root->childCount(); ++i) {
        const DisplayObject& piece = *sheet.root->childAt(i);
        for (const auto& [ending, density] : {std::pair(".png", 1.), std::pair("_high.png", 2.)}) {
            const std::string file = folder + '/' + piece.name() + ending;
            if (!draw(piece, {.density = density, .ownPlace = false})->writePng(file.c_str()))
                throw std::runtime_error(file + ": The file cannot be written");
        }
    }
}

int main(int argc, char** argv) {
    const std::string_view command = argc > 1 ? argv[1] : "";
    try {
        if (command == "check") return check({argv + 2, argv + argc}) ? EXIT_SUCCESS : EXIT_FAILURE;
        if (command == "keys") return writeKeys() ? EXIT_SUCCESS : EXIT_FAILURE;
        if (command == "pack" && argc == 4) return pack(argv[2], argv[3]) ? EXIT_SUCCESS : EXIT_FAILURE;
        if (command == "pictures" && argc == 4) {
            savePictures(argv[2], argv[3]);
            return EXIT_SUCCESS;
        }
    } catch (const std::runtime_error& fault) {
        std::cerr << fault.what() << '\n';
        return EXIT_FAILURE;
    }
    std::cerr << USAGE;
    return EXIT_FAILURE;
}
