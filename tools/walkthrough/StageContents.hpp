#pragma once

#include "platform/display/Container.hpp"
#include "platform/input/Pointers.hpp"

#include <string>
#include <string_view>
#include <vector>

/// The named objects and the texts that are visible at one moment: not hidden, not faded out, and at least partly in
/// the play area. What merely lies under something else counts as visible. It is good until the next frame.
///
/// A name may be a path: "card2/buy" is the object "buy" somewhere inside the object "card2".
class StageContents {
public:
    struct Item {
        const DisplayObject* object;
        /// The object's name, or the text that it shows.
        std::string words;
        /// The part of the play area that it takes, in stage units.
        Rect box;
        double alpha;

        Point middle() const { return {box.x + box.width / 2, box.y + box.height / 2}; }
    };

    /// Where a tap on a name would go.
    struct Target {
        Point middle;
        double alpha = 0;
        /// Why it cannot be tapped now. Empty when it can.
        std::string obstacle;
        bool operator==(const Target&) const = default;
    };

    StageContents(const Container& stage, const Rect& playArea);

    std::vector<Item> named(std::string_view name) const;
    /// Of several objects with that name it takes the one that nothing covers.
    Target findTarget(const std::string& name, const Pointers& pointers) const;
    /// The buttons and whatever else listens for taps, with or without a name, as far as nothing covers their middles.
    std::vector<Item> tappable(const Pointers& pointers) const;

    /// Whether a text holds these words, whole and in a row: "50" is not found in "150". Line breaks count as blanks.
    /// With `within`, only the texts inside an object of that name count.
    bool hasText(std::string_view words, std::string_view within = {}) const;

    std::string listNames() const;
    std::string listTexts(std::string_view within = {}) const;

private:
    Rect collect(const DisplayObject& object, const Matrix& parentPlace, double parentAlpha);
    std::vector<std::string> textsWithin(std::string_view name) const;

    Rect _playArea;
    std::vector<Item> _named, _texts, _tappable;
};

/// Whether `inner` is `outer` itself or lies anywhere inside it.
bool liesIn(const DisplayObject& inner, const DisplayObject& outer);
/// Names the object for a message, with the objects that hold it: "shop/card2/buy".
std::string describe(const DisplayObject& object);
