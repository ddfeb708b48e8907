#include "platform/painting/PaintList.hpp"

#include "platform/painting/Pixels.hpp"
#include "platform/painting/Vector.hpp"

#include <algorithm>

namespace {

constexpr double HIDDEN = 0.5 / 255;    // Less alpha than this leaves no trace.
constexpr double SMALLEST_SCALE = 1e-4; // A smaller picture cannot be seen, and cairo fails on it.

// Whether lengths of so many pixels come out as long as they were, to a fiftieth of a pixel: a scale times its inverse
// is often not quite 1.
bool keepsLength(double scale, double pixels) {
    return std::abs(std::abs(scale) - 1) * pixels < 0.02;
}

Rect rectOf(int x, int y, int width, int height) {
    return {static_cast<double>(x), static_cast<double>(y), static_cast<double>(width), static_cast<double>(height)};
}

constexpr Rect EVERYTHING {-1e9, -1e9, 2e9, 2e9};

Rect wholePixels(const Rect& area, double edge = 0) {
    const double left = std::floor(area.x - edge);
    const double top = std::floor(area.y - edge);
    return {left, top, std::ceil(area.right() + edge) - left, std::ceil(area.bottom() + edge) - top};
}

// An axis that is not stretched gets a scale of exactly 1 or -1, and begins on a whole pixel.
void snapAxis(double& scale, double& offset, double pixels) {
    if (!keepsLength(scale, pixels)) return;
    scale = std::copysign(1, scale);
    offset = wholePixel(offset);
}

// Puts a picture that is only moved (also mirrored, or turned by quarters) exactly on whole pixels, each axis by
// itself.
Matrix sharpened(Matrix m, double width, double height) {
    const bool upright = std::abs(m.b) * width < 0.02 && std::abs(m.c) * height < 0.02;
    const bool onItsSide = std::abs(m.a) * width < 0.02 && std::abs(m.d) * height < 0.02;
    if (upright) {
        m.b = m.c = 0;
        snapAxis(m.a, m.tx, width);
        snapAxis(m.d, m.ty, height);
    } else if (onItsSide) {
        m.a = m.d = 0;
        snapAxis(m.b, m.ty, width);
        snapAxis(m.c, m.tx, height);
    }
    return m;
}

} // namespace

void PaintList::add(const DisplayObject& child, const Matrix& parentPlace, double parentAlpha) {
    const double alpha = parentAlpha * std::clamp(child.alpha(), 0., 1.);
    if (!child.visible() || alpha < HIDDEN) return;
    const Matrix place = child.matrix().then(parentPlace);
    if (place.isInvertible()) addWithFilter(child, place, alpha);
}

void PaintList::addWithFilter(const DisplayObject& object, const Matrix& place, double alpha) {
    static const Filter NONE;
    if (isForStage() || object.filter() == NONE) {
        object.paintInto(*this, place, alpha);
        return;
    }
    beginFilter(object.filter(), place, alpha);
    object.paintInto(*this, place, 1);
    endFilter();
}

void PaintList::addPicture(const Picture& picture, const Matrix& place, double alpha, const Rect& window) {
    if (!picture) return;
    const Bitmap::Pixels& pixels = picture->pixels();
    const Rect all = rectOf(0, 0, picture->pixelWidth(), picture->pixelHeight());
    const Rect shown = window.isEmpty() ? all : window.intersected(all);
    Rect kept = shown.intersected(rectOf(pixels.left, pixels.top, pixels.width, pixels.height));
    if (kept.isEmpty()) return;
    if (!isForStage()) _texts.insert(_texts.end(), pixels.texts.begin(), pixels.texts.end());

    const double unit = 1 / picture->density();
    const Matrix whole = sharpened(Matrix::scaling(unit, unit).then(place), shown.width, shown.height);
    if (std::min(std::hypot(whole.a, whole.b), std::hypot(whole.c, whole.d)) < SMALLEST_SCALE) return;
    const Matrix moved = Matrix::translation(kept.x - shown.x, kept.y - shown.y).then(whole);
    const bool isOnlyMoved = moved == Matrix::translation(moved.tx, moved.ty);
    // A picture that is scaled or rotated is interpolated, so its edge bleeds into the pixels around it.
    const double edge = isOnlyMoved ? 0 : std::max({1., std::hypot(moved.a, moved.c), std::hypot(moved.b, moved.d)});
    const Rect box = wholePixels(moved.boxOf({0, 0, kept.width, kept.height}), edge);
    kept.x -= pixels.left;
    kept.y -= pixels.top;
    _items.push_back(
        {.kind = Kind::Picture,
         .place = moved,
         .alpha = alpha,
         .area = kept,
         .box = box,
         .isCopied = isForStage() && isOnlyMoved && alpha == 1 && _openClips == 0,
         .picture = picture});
}

void PaintList::addDrawing(
    std::shared_ptr<const VectorPart> drawing, int frame, const Matrix& place, double alpha, Edges edges) {
    if (!drawing) return;
    // Only the stage is painted piece by piece.
    const Rect box = isForStage() ? wholePixels(drawing->touchedAt(frame, place)) : EVERYTHING;
    _items.push_back(
        {.kind = Kind::Drawing,
         .place = place,
         .alpha = alpha,
         .frame = frame,
         .edges = edges,
         .box = box,
         .drawing = std::move(drawing)});
}

void PaintList::beginClip(const Rect& area, const Matrix& place) {
    ++_openClips;
    _items.push_back({.kind = Kind::BeginClip, .place = place, .area = area, .box = wholePixels(place.boxOf(area))});
}

void PaintList::endClip() {
    --_openClips;
    _items.push_back({.kind = Kind::EndClip});
}

void PaintList::beginFilter(const Filter& filter, const Matrix& place, double alpha) {
    _items.push_back(
        {.kind = Kind::BeginFilter, .place = place, .alpha = alpha, .filter = std::make_shared<const Filter>(filter)});
}

void PaintList::endFilter() {
    _items.push_back({.kind = Kind::EndFilter});
}

void PaintList::clear() {
    _items.clear();
    _texts.clear();
    _openClips = 0;
}

std::size_t PaintList::hash() const {
    std::size_t hash = 0;
    for (const Item& item : _items) {
        const void* shown = item.drawing.get();
        if (item.picture) shown = &item.picture->pixels();
        hash = hash * 31 + std::hash<const void*> {}(shown);
    }
    return hash;
}

bool PaintList::Item::looksLike(const Item& other) const {
    if (kind != other.kind || place != other.place || alpha != other.alpha || area != other.area) return false;
    if (picture != other.picture && !(picture && other.picture && &picture->pixels() == &other.picture->pixels()))
        return false;
    if (filter != other.filter && !(filter && other.filter && *filter == *other.filter)) return false;
    return drawing == other.drawing && (!drawing || drawing->looksSame(frame, other.frame));
}

bool PaintList::operator==(const PaintList& other) const {
    return std::ranges::equal(
        _items, other._items, [](const Item& one, const Item& two) { return one.looksLike(two); });
}

void PaintList::findChanges(const PaintList& before, std::vector<Rect>& changes) const {
    // Objects usually come and go in the middle of the list, so the common beginning and end are skipped. If both rests
    // are equally long, they are compared in pairs.
    const auto looksLike = [](const Item& one, const Item& two) { return one.looksLike(two); };
    auto [item, old] = std::ranges::mismatch(_items, before._items, looksLike);
    auto end = _items.end();
    auto oldEnd = before._items.end();
    while (end != item && oldEnd != old && end[-1].looksLike(oldEnd[-1])) {
        --end;
        --oldEnd;
    }

    const bool inPairs = end - item == oldEnd - old;
    while (item != end || old != oldEnd) {
        if (inPairs && item->looksLike(*old)) {
            ++item;
            ++old;
            continue;
        }
        if (item != end) changes.push_back(item++->box);
        if (old != oldEnd) changes.push_back(old++->box);
    }
}
