#pragma once

#include "assets/svg/ArtError.hpp"
#include "assets/svg/ArtStyles.hpp"
#include "base/Xml.hpp"
#include "platform/display/Clip.hpp"

#include <functional>
#include <map>
#include <memory>
#include <unordered_map>

/// A file of drawings: a small subset of SVG with a little CSS, which docs/art.md describes. Its pieces are the `svg`
/// elements with an id.
///
/// Nothing in a file can make the reader run, load or reserve more than a drawing needs.
class ArtFile {
public:
    using FindFile = std::function<ArtFile&(std::string_view name)>;
    /// `styles` hold for all files together. Without `findFile` it cannot use drawings of other files. Throws ArtError.
    ArtFile(std::string name, std::string_view text, ArtStyles styles = {}, FindFile findFile = nullptr);
    ArtFile(const ArtFile&) = delete;
    ArtFile& operator=(const ArtFile&) = delete;

    const std::string& name() const { return _name; }
    const std::vector<const XmlNode*>& pieces() const { return _pieces; } // In order.
    std::shared_ptr<const ClipDefinition> read(const XmlNode& piece);     // Worked out anew. Throws ArtError.

    // For those who work out drawings. What is missing or too much throws std::invalid_argument.
    struct Place {
        ArtFile& file;
        const XmlNode& element;
    };
    Place find(std::string_view reference);                    // "#hat" or "guardians.svg#hat"
    const XmlNode& findHere(std::string_view reference) const; // "#sky" or "url(#sky)"
    const ArtStyles& styles() const { return _styles; }
    std::shared_ptr<const Outline> outlineOf(const XmlNode& shape); // Shared by all who use the shape.

    struct Movement {
        std::string_view animation, delay, origin; // As the style has them.
        int framesAhead = 0;
        auto operator<=>(const Movement&) const = default;
    };
    std::shared_ptr<const Motion> motion(const Movement& movement); // Shared as well.

    /// Charges work to the file's budget. The unit is about what it takes to read one byte.
    void spend(double work);
    /// The price of a part or a pose.
    static constexpr double PART_WORK = 400;

private:
    void collect(const XmlNode& element, bool isShown);
    std::string _name;
    XmlNode _root;
    ArtStyles _styles;
    FindFile _findFile;
    double _work = 0;
    std::vector<const XmlNode*> _pieces;
    std::unordered_map<std::string_view, const XmlNode*> _ids;
    std::unordered_map<const XmlNode*, std::shared_ptr<const Outline>> _outlines;
    std::map<Movement, std::shared_ptr<const Motion>> _motions;
};
