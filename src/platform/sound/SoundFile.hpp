#pragma once

#include "platform/sound/Sound.hpp"

#include <memory>
#include <string>

/// Reads a WAV file with 44,100 samples per second, mono or stereo, in 16 bits or ADPCM. ADPCM stays compressed in
/// memory and is decoded as it plays. Returns null for any other file. A truncated file plays as far as it goes.
std::shared_ptr<const SoundData> soundFromFile(std::string bytes);
