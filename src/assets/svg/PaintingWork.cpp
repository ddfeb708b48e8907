#include "assets/svg/PaintingWork.hpp"

#include <cmath>
#include <numeric>

namespace {

// Prices, in the units of ArtFile::spend(). Areas are in square units.
constexpr double PIECE = 10'000;
constexpr double KEPT_AREA = 2;
constexpr double PAINTED_AREA = 0.2;
constexpr double PAINTED_PART = 10;
constexpr double PAINTED_POINT = 10;

double areaOf(const Rect& box) {
    return box.isEmpty() ? 0 : box.width * box.height;
}

/// No more dashes than these fit along the outline.
double countDashes(const VectorShape& shape) {
    const std::vector<double>& dashes = shape.line.dashes;
    if (dashes.empty()) return 0;
    const std::vector<Point>& points = shape.outline->points();
    double length = 0;
    for (std::size_t i = 1; i < points.size(); ++i)
        length += std::hypot(points[i].x - points[i - 1].x, points[i].y - points[i - 1].y);
    return length / std::accumulate(dashes.begin(), dashes.end(), 0.) * static_cast<double>(dashes.size());
}

/// One frame of a piece.
struct Painting {
    void spendOn(const VectorPart& part, const Matrix& above) const {
        file.spend(PAINTED_PART);
        const double opacity = part.opacityAt(frame);
        if (opacity <= 0) return;
        if (part.clip) file.spend(PAINTED_POINT * static_cast<double>(part.clip->points().size()));
        if (part.shape) {
            const double points = static_cast<double>(part.shape->outline->points().size()) + countDashes(*part.shape);
            file.spend(PAINTED_POINT * points + PAINTED_AREA * areaOf(part.touchedAt(frame, above).intersected(area)));
        }
        // What is translucent and may overlap itself is painted on a layer as large as the whole picture.
        const bool isFilledAndLined = part.shape && part.shape->line.paint.kind != Paint::Kind::None
            && part.shape->fill.kind != Paint::Kind::None;
        if (opacity < 1 && (isFilledAndLined || !part.parts.empty())) file.spend(PAINTED_AREA * areaOf(area));

        const Matrix place = part.placeAt(frame).then(above);
        for (const auto& inner : part.parts) spendOn(*inner, place);
    }

    ArtFile& file;
    Rect area;
    int frame;
};

} // namespace

void spendOnPainting(ArtFile& file, const ClipDefinition& piece) {
    file.spend(PIECE);
    for (int frame = 1; frame <= piece.frameCount; ++frame) {
        if (piece.poseOf(frame) != frame) continue; // A held frame shares the picture before it.
        file.spend(KEPT_AREA * areaOf(piece.area()));
        Painting {file, piece.area(), frame}.spendOn(*piece.drawing, {});
    }
}
