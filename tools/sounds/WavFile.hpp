#pragma once

#include "sounds/Recording.hpp"

#include <string>

namespace sounds {

enum class Packing { Plain, Packed }; // 16 bits a sample; a quarter of that (see Adpcm), for what lasts long.

/// The bytes of a WAV file.
std::string toWav(const Recording& recording, Packing packing);

} // namespace sounds
