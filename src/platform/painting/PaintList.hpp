#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Bitmap.hpp"

#include <cmath>
#include <memory>
#include <string>
#include <vector>

struct VectorPart;

/// Rounds a position to a whole pixel. The tolerance makes neighbours that meet on a half pixel round the same way.
inline double wholePixel(double place) {
    return std::floor(place + 0.5 + 1e-6);
}

/// A flattened display tree: the items to paint, from back to front. It refers only to immutable data, so it can be
/// painted later, repeatedly, and by several threads at once.
///
/// It is used to paint the stage, by draw(), and to compare two pictures without painting them.
class PaintList {
public:
    enum class For {
        /// The list is painted every frame: positions are whole pixels, texts add cached pictures, and filters are
        /// ignored.
        Stage,
        /// The list is painted once, at the best quality.
        Picture,
    };
    explicit PaintList(For purpose) : _purpose(purpose) {}

    bool isForStage() const { return _purpose == For::Stage; }

    /// Adds a child with its own transform, alpha and filter, unless it is invisible. `parentPlace` maps the parent's
    /// units to pixels.
    void add(const DisplayObject& child, const Matrix& parentPlace, double parentAlpha);
    /// Adds an object with its filter. Its own transform, alpha and visibility are ignored.
    void addWithFilter(const DisplayObject& object, const Matrix& place, double alpha);

    /// `place` maps the picture's units to pixels. `window` is the part to show, in the picture's pixels; an empty one
    /// shows all.
    void addPicture(const Picture& picture, const Matrix& place, double alpha, const Rect& window = {});
    /// The quality of antialiasing. Quick takes half the time and looks the same in motion.
    enum class Edges { Fine, Quick };
    void addDrawing(
        std::shared_ptr<const VectorPart> drawing, int frame, const Matrix& place, double alpha,
        Edges edges = Edges::Fine);

    /// Notes a text that the list paints, so that the finished picture can tell what it says.
    void addText(const std::string& text) { _texts.push_back(text); }
    const std::vector<std::string>& texts() const { return _texts; }

    /// Items that are added between a begin and its end are clipped to the area, or filtered as one picture.
    void beginClip(const Rect& area, const Matrix& place);
    void endClip();
    void beginFilter(const Filter& filter, const Matrix& place, double alpha);
    void endFilter();

    /// Keeps the list's memory for the next frame.
    void clear();
    /// Equal lists have the same hash.
    std::size_t hash() const;
    /// Whether both paint the same. Nothing is painted to find out.
    bool operator==(const PaintList& other) const;

    /// Appends the areas, in pixels, in which the two lists paint differently. Both must be lists for the stage.
    void findChanges(const PaintList& before, std::vector<Rect>& changes) const;

private:
    friend class Painter;
    enum class Kind { Picture, Drawing, BeginClip, EndClip, BeginFilter, EndFilter };
    struct Item {
        Kind kind;
        /// Maps to the target's pixels. For a picture it maps from the pixels of `area`, counted from its corner.
        Matrix place;
        double alpha = 1;
        int frame = 0;
        Edges edges = Edges::Fine;
        /// For a clip, the area that stays visible. For a picture, the part of its stored pixels that is shown.
        Rect area;
        /// The target's pixels that the item can touch.
        Rect box;
        /// The item is a picture whose pixels are shown one to one, without scaling, fading or clipping.
        bool isCopied = false;
        Picture picture;
        std::shared_ptr<const VectorPart> drawing;
        std::shared_ptr<const Filter> filter;

        bool looksLike(const Item& other) const;
    };
    For _purpose;
    std::vector<Item> _items;
    std::vector<std::string> _texts;
    int _openClips = 0;
};
