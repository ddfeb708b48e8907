#include "assets/ArtPackage.hpp"
#include "platform/Files.hpp"
#include "platform/Gzip.hpp"
#include "platform/Xml.hpp"

#include <iostream>
#include <map>
#include <set>
#include <stdexcept>

// artpackage ART_FOLDER DRAWINGS.svg PACKAGE.svgz     makes a package for players to download, see docs/packages.md

namespace {

std::string read(const std::filesystem::path& file) {
    std::optional<std::string> text = Files::read(file);
    if (!text) throw std::runtime_error(file.string() + " cannot be read");
    return *std::move(text);
}

const XmlNode* findId(const XmlNode& element, std::string_view id) {
    if (element.attribute("id") == id) return &element;
    for (const XmlNode& inner : element.children())
        if (const XmlNode* const found = findId(inner, id)) return found;
    return nullptr;
}

/// Makes a file of drawings complete by itself: with what it uses of the art folder, as if it lay there.
class Packer {
public:
    explicit Packer(std::filesystem::path artFolder) : _artFolder(std::move(artFolder)) {}

    std::string pack(const std::filesystem::path& file) {
        const XmlNode drawings = copy(readXml(read(file), file.filename().string()), "");
        std::string styles = read(_artFolder / "art.css");
        for (const auto& [name, used] : _files)
            for (const XmlNode* const style : used.children("style")) styles += style->text();

        XmlNode package(drawings.name());
        for (const auto& [name, value] : drawings.attributes()) package.setAttribute(name, value);
        package.addChild(XmlNode("style")).setText(styles);
        package.addChild(std::move(_used));
        for (const XmlNode& element : drawings.children()) package.addChild(element);
        return package.toText();
    }

private:
    // Without a file it is the one that is packed, whose ids stay.
    static std::string idOf(const std::string& name, const std::string& file) {
        return file.empty() ? name : file + '-' + name;
    }

    XmlNode copy(const XmlNode& element, const std::string& file) {
        XmlNode copied(element.name());
        for (const auto& [name, value] : element.attributes()) copied.setAttribute(name, translated(name, value, file));
        if (element.children().empty()) copied.setText(element.text());
        for (const XmlNode& inner : element.children()) copied.addChild(copy(inner, file));
        return copied;
    }

    std::string translated(std::string_view name, const std::string& value, const std::string& file) {
        if (name == "id") return idOf(value, file);
        if (name.ends_with("href")) return '#' + take(value, file);
        if (!value.starts_with("url(#")) return value;
        return "url(#" + take(value.substr(4, value.find(')') - 4), file) + ')';
    }

    /// The id that "#hat" or "monsters.svg#hat", as a file writes it, has in the package.
    std::string take(const std::string& reference, const std::string& from) {
        const std::size_t hash = reference.find('#');
        const std::string file = hash == 0 ? from : reference.substr(0, hash), name = reference.substr(hash + 1);
        const std::string id = idOf(name, file);
        if (file.empty() || !_taken.insert(id).second) return id;
        XmlNode& drawings = _files[file];
        if (!drawings) drawings = readXml(read(_artFolder / file), file);
        const XmlNode* const found = findId(drawings, name);
        if (!found) throw std::runtime_error(file + " has nothing called " + name);
        _used.addChild(copy(*found, file));
        return id;
    }

    const std::filesystem::path _artFolder;
    std::map<std::string, XmlNode> _files; // Of the art folder, as far as they are used.
    std::set<std::string> _taken;
    XmlNode _used {"defs"};
};

} // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::cerr << "artpackage ART_FOLDER DRAWINGS.svg PACKAGE.svgz\n";
        return EXIT_FAILURE;
    }
    try {
        const std::string drawings = Packer(argv[1]).pack(argv[2]);
        const ArtPackage package = ArtPackage::read(drawings, argv[2]);
        if (!package.root) throw std::runtime_error(package.fault);
        if (!Files::write(argv[3], gzip(drawings)))
            throw std::runtime_error(std::string(argv[3]) + " cannot be written");
    } catch (const std::runtime_error& fault) {
        std::cerr << fault.what() << '\n';
        return EXIT_FAILURE;
    }
}
