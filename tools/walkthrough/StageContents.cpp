/*
 * Takes stock of what the stage shows at one moment. The constructor walks the tree of display
 * objects once and fills three lists: objects with names, objects that take taps, and texts. The
 * queries search these lists, and those that care about taps also ask the pointers what lies at
 * the middle of an item. Items point to the live objects, so the contents should be used before
 * the application changes its tree, and a new look is needed after each frame.
 */
#include "walkthrough/StageContents.hpp"

#include "base/Strings.hpp"
#include "drawing/BitmapNumber.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/text/TextInput.hpp"
#include "widgets/NumberCounterDisplay.hpp"

#include <algorithm>
#include <cctype>

namespace {

// Measured with the alpha of all parents multiplied in: 0.1 inside 0.05 gives 0.005 and is not
// listed.
constexpr double FAINTEST_ALPHA = 0.01;

std::vector<std::string> textsOf(const DisplayObject& object) {
    if (const auto* field = dynamic_cast<const TextField*>(&object)) return {field->text()};
    if (const auto* input = dynamic_cast<const TextInput*>(&object)) return {input->shownText()};
    if (const auto* number = dynamic_cast<const BitmapNumber*>(&object)) return {std::to_string(number->number())};
    if (const auto* counter = dynamic_cast<const NumberCounterDisplay*>(&object))
        return {std::to_string(counter->displayNumber())};
    const auto* display = dynamic_cast<const BitmapDisplay*>(&object);
    // The digits of a number are pictures of their own. The number already reports its whole
    // value, so 42 is not listed again as 4 and 2.
    const bool isDigit = dynamic_cast<const BitmapNumber*>(object.parent());
    if (display && display->bitmap() && !isDigit) return display->bitmap()->texts();
    return {};
}

// Turns line breaks, tabs and runs of blanks into one blank, so that a text matches however it is
// wrapped.
std::string withSingleBlanks(std::string_view text) {
    std::string plain;
    for (const char letter : text) {
        if (!std::isspace(static_cast<unsigned char>(letter)))
            plain += letter;
        else if (!plain.ends_with(' '))
            plain += ' ';
    }
    return trim(plain);
}

// Finds the words only where they do not begin or end inside a longer word or number. "map 1" is
// not in "map 12", because the gap after the 1 has a letter or digit on both sides.
bool holdsWords(std::string_view text, std::string_view words) {
    const auto isInsideAWord = [&](std::size_t gap) {
        return gap > 0 && gap < text.size() && std::isalnum(static_cast<unsigned char>(text[gap - 1]))
            && std::isalnum(static_cast<unsigned char>(text[gap]));
    };
    // A place that fails does not settle it; the search goes on one letter further, as a later one
    // may fit.
    for (std::size_t at = text.find(words); at != text.npos; at = text.find(words, at + 1))
        if (!isInsideAWord(at) && !isInsideAWord(at + words.size())) return true;
    return false;
}

// The last name must be the object's own, and the others must occur above it in this order, with
// any number of objects in between. "menu/play" thus finds "play" in a panel in "menu". The path
// is a copy because it is used up from its end.
bool hasPath(const DisplayObject& object, std::vector<std::string> path) {
    if (object.name() != path.back()) return false;
    for (const DisplayObject* above = &object; above && !path.empty(); above = above->parent())
        if (above->name() == path.back()) path.pop_back();
    return path.empty();
}

/// Whether a tap that hits `hit` is a tap on `object`.
bool reaches(const DisplayObject& hit, const DisplayObject& object) {
    // Hitting a part of the object counts. Hitting something around it counts when that does not
    // have the normal pointer mode, since it may then take the tap in place of its parts.
    return liesIn(hit, object) || (liesIn(object, hit) && hit.pointerMode() != PointerMode::Normal);
}

bool takesTaps(const DisplayObject& object) {
    return object.pointerMode() == PointerMode::Button || object.hasListeners(EventType::CLICK)
        || object.hasListeners(EventType::PRESS);
}

/// Lists each entry once, in the order of their first appearance.
std::string list(const std::vector<std::string>& entries, std::string_view quote) {
    std::string text;
    for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
        if (std::find(entries.begin(), entry, *entry) != entry) continue;
        if (!text.empty()) text += ", ";
        text.append(quote).append(*entry).append(quote);
    }
    return text.empty() ? "none" : text;
}

} // namespace

// An object lies in itself, which the callers rely on when an object is named or hit directly.
bool liesIn(const DisplayObject& inner, const DisplayObject& outer) {
    return &inner == &outer || (inner.parent() && liesIn(*inner.parent(), outer));
}

std::string describe(const DisplayObject& object) {
    std::string path;
    for (const DisplayObject* above = &object; above; above = above->parent())
        if (!above->name().empty()) path.insert(0, "/" + above->name());
    if (path.empty()) return "something without a name";
    // An object without a name is described by the named ones above it, as in "something in
    // menu/play". The substr() drops the leading slash.
    return (object.name().empty() ? "something in " : "") + path.substr(1);
}

StageContents::StageContents(const Container& stage, const Rect& playArea) : _playArea(playArea) {
    collect(stage, {}, 1);
}

// Returns the box of the object without its hidden parts. Parts that are only transparent count: they take taps.
Rect StageContents::collect(const DisplayObject& object, const Matrix& parentPlace, double parentAlpha) {
    // Hides the children as well, and the empty box adds nothing to the box of the parent.
    if (!object.visible()) return {};
    // The object's own matrix comes first, then the place of its parent, which leads to the
    // stage's units.
    const Matrix place = object.matrix().then(parentPlace);
    const double alpha = parentAlpha * std::clamp(object.alpha(), 0., 1.);

    Rect box;
    const auto* container = dynamic_cast<const Container*>(&object);
    const int childCount = container ? container->childCount() : 0;
    // What has children gets the union of their boxes instead of its own bounds. Cutting at the
    // play area here makes an object outside it come out empty.
    if (childCount == 0) box = place.boxOf(object.ownBounds()).intersected(_playArea);
    // Children are collected before their parent is listed, an order that named() depends on.
    for (int i = 0; i < childCount; ++i) box = box.united(collect(*container->childAt(i), place, alpha));
    // A faint object is not listed, but its box still counts for its parent. Its children are at
    // least as faint, so they are not listed either.
    if (box.isEmpty() || alpha < FAINTEST_ALPHA) return box;

    if (!object.name().empty()) _named.push_back({&object, object.name(), box, alpha});
    // The stage itself has no parent and is left out, even if it listens for taps.
    if (object.parent() && takesTaps(object)) _tappable.push_back({&object, object.name(), box, alpha});
    for (const std::string& text : textsOf(object))
        if (!trim(text).empty()) _texts.push_back({&object, withSingleBlanks(text), box, alpha});
    return box;
}

std::vector<StageContents::Item> StageContents::named(std::string_view name) const {
    const std::vector<std::string> path = split(name, "/");
    std::vector<Item> found;
    for (const Item& item : _named) {
        if (!hasPath(*item.object, path)) continue;
        // A part with the name of its whole is no second object. Parts are collected first.
        std::erase_if(found, [&](const Item& part) { return liesIn(*part.object, *item.object); });
        found.push_back(item);
    }
    return found;
}

// Returns the one object of that name that a tap on its middle would reach, or a target whose
// obstacle says why there is none. Covered objects of the same name do no harm as long as exactly
// one is in reach.
StageContents::Target StageContents::findTarget(const std::string& name, const Pointers& pointers) const {
    std::vector<Target> inReach;
    std::string obstacle = "nothing named " + name + " is visible";
    for (const Item& item : named(name)) {
        const Point middle = item.middle();
        const auto hit = pointers.objectAt(middle);
        if (reaches(*hit, *item.object))
            inReach.push_back({middle, item.alpha, ""});
        else
            obstacle = "a tap on " + name + " would hit " + describe(*hit);
    }
    if (inReach.size() == 1) return inReach.front();
    // Picking one of several could tap the wrong object, so this is a failure too, and it replaces
    // what was said about covered ones.
    if (!inReach.empty()) obstacle = std::to_string(inReach.size()) + " objects are named " + name;
    return {{}, 0, obstacle};
}

std::vector<StageContents::Item> StageContents::tappable(const Pointers& pointers) const {
    std::vector<Item> inReach;
    for (const Item& item : _tappable)
        if (reaches(*pointers.objectAt(item.middle()), *item.object)) inReach.push_back(item);
    return inReach;
}

// An empty name stands for the whole stage. A name that is not visible has no holders and so gives
// no texts.
std::vector<std::string> StageContents::textsWithin(std::string_view name) const {
    const std::vector<Item> holders = name.empty() ? std::vector<Item> {} : named(name);
    std::vector<std::string> texts;
    for (const Item& text : _texts) {
        const auto holdsIt = [&](const Item& holder) { return liesIn(*text.object, *holder.object); };
        if (name.empty() || std::ranges::any_of(holders, holdsIt)) texts.push_back(text.words);
    }
    return texts;
}

// The words must stand together in the text of one object; a sentence spread over two fields is
// not found. Both sides have single blanks before they are compared.
bool StageContents::hasText(std::string_view words, std::string_view within) const {
    const std::string wanted = withSingleBlanks(words);
    return std::ranges::any_of(textsWithin(within), [&](const std::string& text) { return holdsWords(text, wanted); });
}

std::string StageContents::listNames() const {
    std::vector<std::string> names;
    for (const Item& item : _named) names.push_back(item.words);
    return list(names, "");
}

std::string StageContents::listTexts(std::string_view within) const {
    return list(textsWithin(within), "\"");
}
