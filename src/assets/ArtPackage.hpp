#pragma once

#include "platform/display/Clip.hpp"

#include <memory>
#include <string>
#include <string_view>

/// What a downloaded file of drawings holds. It stands for itself: it uses no other file and none of the game's styles.
struct ArtPackage {
    /// One piece that moves; or a still clip with all pieces as its children, under their names. None if the file
    /// cannot be used.
    std::shared_ptr<Clip> root;
    std::string fault; // "beast:12: ..." says why.

    static constexpr std::size_t MAX_BYTES = 1 << 20;
    /// Never throws, and takes neither time nor memory without measure, whatever the file holds.
    static ArtPackage read(std::string_view file, const std::string& name);
};
