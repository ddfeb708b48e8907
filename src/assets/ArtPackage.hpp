#pragma once

#include "platform/display/Clip.hpp"

#include <memory>
#include <string>
#include <string_view>

/// The contents of a downloaded file of drawings. The file must be self-contained: it can use neither other files nor
/// the game's styles.
struct ArtPackage {
    /// The file's only piece if that is animated. Otherwise a still clip that has all pieces as named children. It is
    /// null when the file cannot be used.
    std::shared_ptr<Clip> root;
    /// Says why the file cannot be used, beginning with its name and line.
    std::string fault;

    static constexpr std::size_t MAX_BYTES = 1 << 20;
    /// Never throws. A file whose drawings would be too much work is refused: reading and drawing all of them once
    /// takes a few seconds and a few hundred megabytes at the very most.
    static ArtPackage read(std::string_view file, const std::string& name);
};
