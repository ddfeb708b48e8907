/*
 * Draws art, either afresh or through the bitmap cache, and builds labels from stretched pieces.
 * Both forms of drawOnce() end in the same cache category, so their names must differ wherever
 * their pictures do. drawLabel() puts its pieces into a temporary container and draws that as one
 * picture, which it does not cache.
 */
#include "drawing/SharpArt.hpp"

#include "base/Numbers.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "drawing/cache/SharpCache.hpp"
#include "settings/CacheCategories.hpp"

Picture drawSharp(const DisplayObject& art) {
    return draw(art);
}

Frames drawOnce(std::string name, const std::function<Frames()>& draw) {
    return sharpFromCache(CACHE_UI, name, draw);
}

Frames drawOnce(Clip& clip, double factor) {
    return drawOnce(clip.definition().name + toText(factor), [&] {
        return BitmapDataAssistant::harvestAnimationData(clip, {.factor = factor});
    });
}

void addStretched(Container& to, std::shared_ptr<DisplayObject> piece, const Rect& area) {
    const Rect own = piece->ownBounds();
    // Without a size of its own the piece can't be scaled to the area, so it is left out.
    if (own.isEmpty()) return;
    piece->setPosition(area.x, area.y);
    piece->setScaleX(area.width / own.width);
    piece->setScaleY(area.height / own.height);
    to.addChild(std::move(piece));
}

Picture drawLabel(const LabelArt& art, std::string_view text, const TextFormat& format) {
    const auto words = std::make_shared<TextField>(format);
    words->setAutoSize(true);
    words->setText(text);
    const double end = art.left->width();
    const double height = art.left->height();
    // Words 80 wide with a margin of 10 give 100; with ends of 12, the middle then runs from 11 to
    // 89, one unit under each end.
    const double width = words->width() + 2 * art.margin;
    Container label;
    // It reaches a little below the ends, so that nothing shines through where they meet.
    addStretched(label, art.middle, {end - 1, 0, width - 2 * end + 2, height});
    addStretched(label, art.left, {0, 0, end, height});
    addStretched(label, art.right, {width, 0, -end, height});
    words->setPosition(art.margin, (height - words->height()) / 2 - art.lift);
    label.addChild(words);
    return drawSharp(label);
}
