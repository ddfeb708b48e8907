#include "art/SelfContained.hpp"

#include "assets/svg/ArtError.hpp"
#include "base/Files.hpp"
#include "base/Xml.hpp"

#include <map>
#include <set>

namespace {

std::string read(const std::filesystem::path& file) {
    std::optional<std::string> text = Files::read(file);
    if (!text) throw ArtError(file.string() + ": The file cannot be read");
    return *std::move(text);
}

const XmlNode* findId(const XmlNode& element, std::string_view id) {
    if (element.attribute("id") == id) return &element;
    for (const XmlNode& inner : element.children())
        if (const XmlNode* const found = findId(inner, id)) return found;
    return nullptr;
}

class Packer {
public:
    std::string pack(const std::filesystem::path& file) {
        const XmlNode drawings = copy(readXml(read(file), file.filename().string()), "");
        std::string styles = read("art/art.css");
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
        if (!drawings) drawings = readXml(read("art/" + file), file);
        const XmlNode* const found = findId(drawings, name);
        if (!found) throw ArtError(file + ": There is nothing called " + name);
        _used.addChild(copy(*found, file));
        return id;
    }

    std::map<std::string, XmlNode> _files; // Those in art/ that are used.
    std::set<std::string> _taken;
    XmlNode _used {"defs"};
};

} // namespace

std::string selfContained(const std::filesystem::path& file) {
    return Packer().pack(file);
}
