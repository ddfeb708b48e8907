#pragma once

#include "assets/svg/ArtFile.hpp"

/// The gradient that "url(#sky)" names, as it fills a shape. Throws std::invalid_argument when there is none.
Paint readGradient(const ArtFile& file, std::string_view url, double opacity, const Outline& shape);
