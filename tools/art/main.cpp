// Holds the drawings against the catalogue and tells what they cost. docs/art.md is the manual.
#include "art/ArtCheck.hpp"
#include "art/BrowserRules.hpp"
#include "platform/Files.hpp"

#include <cstdio>
#include <cstdlib>
#include <iostream>

static const char* const USAGE =
    R"(art check [FILE.svg...]  lists faults, and for files that are named what each piece costs
art keys                 writes into art/art.css how browsers repaint its key colours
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

int main(int argc, char** argv) {
    const std::string_view command = argc > 1 ? argv[1] : "";
    try {
        if (command == "check") return check({argv + 2, argv + argc}) ? EXIT_SUCCESS : EXIT_FAILURE;
        if (command == "keys") return writeKeys() ? EXIT_SUCCESS : EXIT_FAILURE;
    } catch (const ArtError& fault) {
        std::cerr << fault.what() << '\n';
        return EXIT_FAILURE;
    }
    std::cerr << USAGE;
    return EXIT_FAILURE;
}
