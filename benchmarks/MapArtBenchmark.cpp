#include "Figure.hpp"

#include "assets/ArtFolder.hpp"
#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "drawing/BitmapCacheManager.hpp"
#include "drawing/ClipBatch.hpp"
#include "platform/painting/Cairo.hpp"
#include "platform/painting/VectorPainting.hpp"
#include "settings/CacheCategories.hpp"

#include <cmath>
#include <set>

namespace {

constexpr double DENSITY = 2.5;

using Pieces = std::vector<std::shared_ptr<const ClipDefinition>>;

Pieces guardiansAndMonsters() {
    ArtFolder art(Files::resource("art"));
    Pieces pieces;
    for (const ArtEntry& entry : art.catalogue().entries())
        if (entry.kind == "clip" && (entry.file == "guardians.svg" || entry.file == "monsters.svg"))
            pieces.push_back(art.piece(entry.name));
    return pieces;
}

/// As the game does before a map.
void drawAll(const Pieces& pieces) {
    ClipBatch batch;
    for (const auto& piece : pieces)
        batch.add(CACHE_TOWERS, piece->name, [&] { return std::make_shared<Clip>(piece); }, {.density = DENSITY});
    batch.draw();
}

double megabytesKept() {
    double bytes = 0;
    std::set<Picture> counted;
    for (const Picture& picture : BitmapCacheManager::getInstance().getCategoryData(CACHE_TOWERS))
        if (counted.insert(picture).second) bytes += static_cast<double>(picture->bytes());
    return bytes / 1e6;
}

/// The same pictures, each once, painted one after the other with nothing around them.
class BareLoop {
public:
    explicit BareLoop(const Pieces& pieces) {
        for (const auto& piece : pieces) {
            std::vector<int> different;
            for (int frame = 1; frame <= piece->frameCount; ++frame) {
                const int pose = piece->poseOf(frame);
                const auto isThis = [&](int other) { return piece->drawing->looksSame(other, pose); };
                if (std::ranges::none_of(different, isThis)) different.push_back(pose);
            }
            for (const int frame : different) _pictures.emplace_back(piece, frame);
        }
    }

    void paint() const {
        for (const auto& [piece, frame] : _pictures) {
            const CairoSurface surface(
                cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels(piece->width), pixels(piece->height)));
            const CairoCanvas to(cairo_create(surface.get()));
            cairo_set_antialias(to.get(), CAIRO_ANTIALIAS_FAST); // As the game draws what moves.
            cairo_set_tolerance(to.get(), 0.2);
            cairo_scale(to.get(), DENSITY, DENSITY);
            paintDrawing(to.get(), *piece->drawing, frame, 1);
        }
    }

    double megabytes() const {
        double bytes = 0;
        for (const auto& [piece, frame] : _pictures) bytes += 4. * pixels(piece->width) * pixels(piece->height);
        return bytes / 1e6;
    }

private:
    static int pixels(double length) { return pixelsUp(length * DENSITY); }
    std::vector<std::pair<std::shared_ptr<const ClipDefinition>, int>> _pictures; // Each with its frame.
};

} // namespace

int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "map-art")) return EXIT_SUCCESS;
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    cache.addCategory(CACHE_TOWERS);
    const Pieces pieces = guardiansAndMonsters();

    const BareLoop bare(pieces);
    double ours = HUGE_VAL, yardstick = HUGE_VAL;
    for (int i = 0; i < 10; ++i) { // In turns, so that whatever else runs on the machine disturbs both alike.
        cache.clear();
        ours = std::min(ours, bestOf(1, [&] { drawAll(pieces); }));
        yardstick = std::min(yardstick, bestOf(1, [&] { bare.paint(); }));
    }
    printFigure("map-art", ours, yardstick, 0.25);
    printFigure("map-art-memory", megabytesKept(), bare.megabytes(), 0.8, "MB");
}
