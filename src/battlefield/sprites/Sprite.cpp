/*
 * Chooses a frame of a shared sheet and places it. The picture itself is fetched only when
 * painting, and changes of sheet or index are noted only if they are real.
 */
#include "battlefield/sprites/Sprite.hpp"

#include "base/Numbers.hpp"
#include "platform/painting/PaintList.hpp"

#include <algorithm>
#include <cmath>

void Sprite::setSheet(SharedSheet sheet) {
    if (sheet == _sheet) return;
    _sheet = std::move(sheet);
    noteChange();
}

void Sprite::setIndex(int index) {
    if (index == _index) return;
    _index = index;
    noteChange();
}

void Sprite::showOnce(std::string_view label, double age) {
    // With a stretch of 5 frames, age 7 stays at offset 4. The looped version below gives offset
    // 2.
    setIndex(_sheet->indexOf(label) + std::min(toInt(age), _sheet->lengthOf(label) - 1));
}

void Sprite::showLooped(std::string_view label, double age) {
    setIndex(_sheet->indexOf(label) + toInt(age) % _sheet->lengthOf(label));
}

void Sprite::showLooped(double age) {
    setIndex(toInt(age) % _sheet->frameCount());
}

void Sprite::standOn(double middle, double bottom, bool isMirrored) {
    const double left = std::floor(middle - _sheet->width() / 2);
    setScaleX(isMirrored ? -1 : 1);
    // A mirrored sprite extends to the left of its origin, so the origin moves to the right edge.
    // With a width of 40 and a middle of 100, it stands at 120 and still covers 80 to 120.
    setPosition(isMirrored ? left + _sheet->width() : left, bottom - _sheet->height());
}

void Sprite::centreOn(Point centre) {
    setPosition(centre.x - width() / 2, centre.y - height() / 2);
}

void Sprite::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    list.addPicture(_sheet->picture(_index), place, alpha);
}
