#pragma once

#include "platform/display/DisplayObject.hpp"
#include "platform/painting/Bitmap.hpp"

#include <cmath>
#include <memory>
#include <string>
#include <vector>

struct VectorPart;

/// The device pixel on which something at this place begins. A little is forgiven, so that neighbours which meet on a
/// half pixel go the same way.
inline double wholePixel(double place) {
    return std::floor(place + 0.5 + 1e-6);
}

/// A display tree, flattened: what to paint, from back to front. It is made in one pass over the tree and refers only
/// to things that never change, so that it can be painted later, again, and by several threads at once.
///
/// The stage, pictures made by draw() and the question whether two pictures are the same all rest on it.
class PaintList {
public:
    enum class For {
        Stage, // Painted thirty times a second: places are whole pixels, live text adds pictures of itself, no filters.
        Picture, // Painted once: everything as sharp as it can be.
    };
    explicit PaintList(For purpose) : _purpose(purpose) {}

    bool isForStage() const { return _purpose == For::Stage; }

    /// A child as its parent shows it: with its own place, alpha and filter, or not at all. `parentPlace` takes the
    /// parent's units to pixels.
    void add(const DisplayObject& child, const Matrix& parentPlace, double parentAlpha);
    void addWithFilter(const DisplayObject& object, const Matrix& place, double alpha); // Whatever its own alpha is.

    /// `place` takes the picture's units, or the drawing's, to pixels.
    void addPicture(
        const Picture& picture, const Matrix& place, double alpha, const Rect& window = {}); // Pixels; empty: all.
    enum class Edges { Fine, Quick }; // Quick ones take half the time, and nobody sees it in motion.
    void addDrawing(
        std::shared_ptr<const VectorPart> drawing, int frame, const Matrix& place, double alpha,
        Edges edges = Edges::Fine);

    /// Notes a text that the list paints, so that the finished picture can tell what it says.
    void addText(const std::string& text) { _texts.push_back(text); }
    const std::vector<std::string>& texts() const { return _texts; }

    /// What is added until the matching end is cut to an area, or changed as one picture by a filter.
    void beginClip(const Rect& area, const Matrix& place);
    void endClip();
    void beginFilter(const Filter& filter, const Matrix& place, double alpha);
    void endFilter();

    void clear();                                  // Keeps its memory for the next frame.
    std::size_t hash() const;                      // Lists that are equal have the same.
    bool operator==(const PaintList& other) const; // Both paint the same. Nothing is painted to find out.

    /// Adds the areas that differ, in pixels; both paint the same everywhere else. Of lists for the stage only.
    void findChanges(const PaintList& before, std::vector<Rect>& changes) const;

private:
    friend class Painter;
    enum class Kind { Picture, Drawing, BeginClip, EndClip, BeginFilter, EndFilter };
    struct Item {
        Kind kind;
        Matrix place; // To pixels; of a picture: from the pixels of `area`, counted from its corner.
        double alpha = 1;
        int frame = 0;
        Edges edges = Edges::Fine;
        Rect area;             // What a clip leaves; the part of a picture's kept pixels that is shown.
        Rect box;              // The pixels that it can touch.
        bool isCopied = false; // A picture of which every pixel is shown as it is.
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
