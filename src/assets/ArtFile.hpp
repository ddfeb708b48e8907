#pragma once

#include "assets/ArtStyles.hpp"
#include "platform/Clip.hpp"
#include "platform/Xml.hpp"

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// A drawing cannot be read. what() begins with the place: "monsters.svg:12: ...".
struct ArtError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A file of drawings: a small subset of SVG with a little CSS, which docs/art.md describes. Its pieces are the `svg`
/// elements with an id.
///
/// Nothing in a file can make the reader run, load or reserve more than a drawing needs.
class ArtFile {
public:
    using FindFile = std::function<ArtFile&(std::string_view name)>;
    /// `styles` hold for all files together. Without `findFile` it cannot use drawings of other files.
    ArtFile(std::string name, std::string_view text, ArtStyles styles, FindFile findFile = nullptr);
    ArtFile(const ArtFile&) = delete;
    ArtFile& operator=(const ArtFile&) = delete;

    const std::string& name() const { return _name; }
    const XmlNode& root() const { return _root; }
    const std::vector<const XmlNode*>& pieces() const { return _pieces; } // In order.

    std::shared_ptr<const ClipDefinition> piece(std::string_view id); // None when the file has no such piece.

    // For those who work out drawings.
    struct Place {
        ArtFile& file;
        const XmlNode& element;
    };
    Place find(std::string_view reference);           // "#hat" or "guardians.svg#hat"; throws std::invalid_argument.
    const XmlNode* findId(std::string_view id) const; // Of this file.
    const ArtStyles& styles() const { return _styles; }
    std::shared_ptr<const Outline> outlineOf(const XmlNode& shape); // Shared by all who use the shape.
    std::shared_ptr<const Motion> motion(std::string_view animation, std::string_view delay, std::string_view origin);
    std::shared_ptr<const Outline>& letteringOf(const XmlNode& text, const std::string& look); // Filled by the asker.

private:
    void collect(const XmlNode& element, bool isShown);
    std::string _name;
    XmlNode _root;
    ArtStyles _styles;
    FindFile _findFile;
    std::vector<const XmlNode*> _pieces;
    std::unordered_map<std::string_view, const XmlNode*> _ids;
    std::unordered_map<const XmlNode*, std::shared_ptr<const Outline>> _outlines;
    std::map<std::pair<const XmlNode*, std::string>, std::shared_ptr<const Outline>> _lettering;
    std::map<std::string, std::shared_ptr<const Motion>, std::less<>> _motions;
};
