#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What a piece of art must be: a line of art/art.tsv, with its texts as the drawing has them.
struct ArtEntry {
    std::string_view name;
    std::string_view kind; // "picture" or "clip".
    std::string_view file; // "monsters.svg"
    std::string_view width, height;
    std::string_view sizeFixed;
    std::string_view frames;   // "20/2": 20 frames, each picture stands for two of them.
    std::string_view labels;   // "idle_left:1/3 attack_left:37/2"
    std::string_view loops;    // Labels that the game repeats, or "all".
    std::string_view children; // "arrow:long-arrow": a name and what it is.
    std::string_view words;
    std::string_view shows;
};

/// Everything that there is to draw.
class ArtCatalogue {
public:
    explicit ArtCatalogue(std::string table);
    ArtCatalogue(const ArtCatalogue&) = delete;
    ArtCatalogue& operator=(const ArtCatalogue&) = delete;

    const std::vector<ArtEntry>& entries() const { return _entries; }
    const ArtEntry* find(std::string_view name) const; // None when there is no such piece.

private:
    const std::string _table; // The entries' texts lie in it.
    std::vector<ArtEntry> _entries;
};
