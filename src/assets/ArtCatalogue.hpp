#pragma once

#include <string>
#include <string_view>
#include <vector>

/// One row of art/art.tsv, which says what a piece of art must be. The values are written as in the drawing's
/// attributes.
struct ArtEntry {
    std::string_view name;
    std::string_view kind; // "picture" or "clip".
    std::string_view file; // "monsters.svg"
    std::string_view width, height;
    std::string_view sizeFixed;
    /// The frame count and how long each picture is held: "20/2" is 20 frames with a new picture in every second one.
    std::string_view frames;
    std::string_view labels; // "idle_left:1/3 attack_left:37/2"

    /// The labels whose animations loop, or "all".
    std::string_view loops;
    /// The named children with what they show, such as "arrow:long-arrow".
    std::string_view children;
    std::string_view words;
    std::string_view shows;
};

/// The list of all pieces of art.
class ArtCatalogue {
public:
    explicit ArtCatalogue(std::string table);
    ArtCatalogue(const ArtCatalogue&) = delete;
    ArtCatalogue& operator=(const ArtCatalogue&) = delete;

    const std::vector<ArtEntry>& entries() const { return _entries; }
    /// Returns null for an unknown name.
    const ArtEntry* find(std::string_view name) const;

private:
    /// The entries hold views into this text.
    const std::string _table;
    std::vector<ArtEntry> _entries;
};
