/*
 * Turns a clip, or one named child of it, into pictures at the density of the window. The size is
 * measured once, while the pictures are made on demand by picture or for many sheets together by
 * draw. Both go through snapshots, and isDrawn tells when the pictures no longer fit the window.
 */
#include "battlefield/sprites/Sheet.hpp"

#include "drawing/BitmapDataAssistant.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <iterator>

Sheet::Sheet(std::shared_ptr<Clip> clip, double factor, std::string part)
    : _clip(std::move(clip)), _factor(factor), _part(std::move(part)) {
    // A part is drawn as it is on the last frame.
    if (!_part.empty()) _clip->goToFrame(_clip->frameCount());
    const Rect art = _part.empty() ? _clip->ownBounds() : _clip->childNamed(_part)->ownBounds();
    _size = {art.width * factor, art.height * factor};
}

int Sheet::frameCount() const {
    return _part.empty() ? _clip->frameCount() : 1;
}

int Sheet::indexOf(std::string_view label) const {
    const auto& labels = _clip->definition().labels;
    const auto found = std::ranges::find(labels, label, &FrameLabel::name);
    // Labels count frames from 1 and indexes from 0, so a label on frame 5 gives 4.
    return found == labels.end() ? 0 : found->frame - 1;
}

int Sheet::lengthOf(std::string_view label) const {
    const int first = indexOf(label);
    // This relies on labels that are sorted by frame. In a clip of 13 frames with labels on 1 and
    // 5, the first stretch has 4 frames and the last one 9.
    for (const FrameLabel& next : _clip->definition().labels)
        if (next.frame - 1 > first) return next.frame - 1 - first;
    return frameCount() - first;
}

const Picture& Sheet::picture(int index) const {
    if (!isDrawn()) _frames = drawAll(snapshots());
    return _frames[std::clamp(index, 0, _frames.count() - 1)];
}

bool Sheet::isDrawn() const {
    return _frames.count() > 0 && _frames[0]->density() == drawingScale();
}

void Sheet::draw(std::span<const Sheet* const> sheets) {
    std::vector<Snapshot> all;
    for (const Sheet* sheet : sheets) std::ranges::move(sheet->snapshots(), std::back_inserter(all));
    const std::vector<Picture> pictures = drawAll(all);
    auto first = pictures.begin();
    for (const Sheet* sheet : sheets) {
        // The pictures of all sheets lie in one row, so each sheet must have given exactly
        // frameCount() snapshots. With sheets of 4 and 1 frames, the second takes picture 4.
        const auto end = first + sheet->frameCount();
        sheet->_frames = std::vector(first, end);
        first = end;
    }
}

std::vector<Snapshot> Sheet::snapshots() const {
    const DrawOptions options {.factor = _factor, .ownPlace = false};
    if (!_part.empty()) return {Snapshot(*_clip->childNamed(_part), options)};
    // Downloaded clips are shared, so somebody else may have moved this one.
    _clip->goToFrame(1);
    return BitmapDataAssistant::snapshotFrames(*_clip, options);
}
