#include "Figure.hpp"

#include "assets/ArtFolder.hpp"
#include "base/Files.hpp"
#include "drawing/ClipBatch.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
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

} // namespace

int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "map-art")) return EXIT_SUCCESS;
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    cache.addCategory(CACHE_TOWERS);
    const Pieces pieces = guardiansAndMonsters();

    double ours = HUGE_VAL;
    for (int i = 0; i < 10; ++i) {
        cache.clear();
        ours = std::min(ours, bestOf(1, [&] { drawAll(pieces); }));
    }
    // A map must open within 500 ms, and needs only a part of this art.
    printFigure("map-art", ours, 250, "all cores; every guardian and monster");
    printFigure("map-art-memory", megabytesKept(), 50, "every guardian and monster", "MB");
}
