/*
 * Draws the clips from the guardian and monster files at a density of 2.5, and reports the best
 * time and the memory of the resulting pictures. The clips are collected once, outside the timed
 * part. Every run then hands them to a new SheetStore and draws them together, and the sheets of
 * one more run are weighed.
 */
#include "Figure.hpp"

#include "assets/ArtFolder.hpp"
#include "base/Files.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "settings/ProjectSettings.hpp"

#include <memory>
#include <set>
#include <vector>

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

/// Asks for all pieces and draws them, as the game does before a map.
std::vector<SharedSheet> drawAll(const Pieces& pieces) {
    // A store of its own for each call, so that a repeated run does not find the sheets that an
    // earlier one left in it.
    SheetStore store;
    std::vector<SharedSheet> sheets;
    for (const auto& piece : pieces) sheets.push_back(store.get(std::make_shared<Clip>(piece)));
    store.drawAll();
    return sheets;
}

double megabytesOf(const std::vector<SharedSheet>& sheets) {
    double bytes = 0;
    std::set<Picture> counted;
    for (const SharedSheet& sheet : sheets) {
        for (int frame = 0; frame < sheet->frameCount(); ++frame) {
            const Picture& picture = sheet->picture(frame);
            // A picture that several frames or sheets share is counted once, since insert tells
            // whether it was new to the set.
            if (counted.insert(picture).second) bytes += static_cast<double>(picture->bytes());
        }
    }
    return bytes / 1e6;
}

} // namespace

int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "map-art")) return EXIT_SUCCESS;
    ProjectSettings::getInstance().setProjectScale(DENSITY);
    const Pieces pieces = guardiansAndMonsters();
    const double ours = bestOf(10, [&] { drawAll(pieces); });
    // A map must open within 500 ms, and needs only a part of this art.
    printFigure("map-art", ours, 250, "all cores; every guardian and monster");
    printFigure("map-art-memory", megabytesOf(drawAll(pieces)), 50, "every guardian and monster", "MB");
}
