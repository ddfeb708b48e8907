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
    /// `styles` are those that all files share. Without `findFile`, the file cannot refer to other files. Throws
    /// ArtError.
    ArtFile(std::string name, std::string_view text, ArtStyles styles = {}, FindFile findFile = nullptr);
    ArtFile(const ArtFile&) = delete;
    ArtFile& operator=(const ArtFile&) = delete;

    const std::string& name() const { return _name; }
    /// The pieces in document order.
    const std::vector<const XmlNode*>& pieces() const { return _pieces; }
    /// Builds the piece anew for each call. Throws ArtError.
    std::shared_ptr<const ClipDefinition> read(const XmlNode& piece);

    // The rest is for the code that builds drawings. It throws std::invalid_argument when something is missing or over
    // a limit.
    struct Place {
        ArtFile& file;
        const XmlNode& element;
    };
    /// Resolves a reference such as "#hat" or "guardians.svg#hat".
    Place find(std::string_view reference);
    /// Resolves a reference within this file, such as "#sky" or "url(#sky)".
    const XmlNode& findHere(std::string_view reference) const;
    const ArtStyles& styles() const { return _styles; }
    /// The outline is cached, so all uses of the shape share it.
    std::shared_ptr<const Outline> outlineOf(const XmlNode& shape);

    struct Movement {
        std::string_view animation, delay, origin; // The CSS values, unparsed.
        int framesAhead = 0;
        auto operator<=>(const Movement&) const = default;
    };
    /// The motion is cached, so all equal movements share it.
    std::shared_ptr<const Motion> motion(const Movement& movement);

    /// Charges work to the file's budget. The unit is about 50 nanoseconds.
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
