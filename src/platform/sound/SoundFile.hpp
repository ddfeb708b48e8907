#pragma once

#include "platform/sound/Sound.hpp"

#include <memory>
#include <string>

/// Makes a sound of a WAV file's bytes, as the build writes them into the program's resources: 44,100 samples a second,
/// mono or stereo, 16 bits each or packed into four (see Adpcm). A packed sound stays packed and is unpacked as it
/// plays. None when the bytes are no such file; one that breaks off is played as far as it goes.
std::shared_ptr<const SoundData> soundFromFile(std::string bytes);
