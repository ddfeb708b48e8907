#include "platform/sound/SoundDevice.hpp"

#include <SDL.h>

SoundDevice::SoundDevice(Mixer& mixer) : _mixer(mixer) {
    // Where there is no device, the system's library would complain on the terminal when we tried to open one.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || SDL_GetNumAudioDevices(0) == 0) return;
    SDL_AudioSpec wanted {};
    wanted.freq = 44100;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024; // 23 ms: a tap and its sound belong together.
    wanted.userdata = &mixer;
    wanted.callback = [](void* user, Uint8* bytes, int count) {
        static_cast<Mixer*>(user)->mix(
            {reinterpret_cast<std::int16_t*>(bytes), static_cast<std::size_t>(count) / sizeof(std::int16_t)});
    };
    _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    _mixer.setHasDevice(_device != 0);
    if (_device) SDL_PauseAudioDevice(_device, 0);
}

SoundDevice::~SoundDevice() {
    if (_device) SDL_CloseAudioDevice(_device);
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundDevice::checkUnplugged() {
    if (!_device || SDL_GetAudioDeviceStatus(_device) != SDL_AUDIO_STOPPED) return;
    SDL_CloseAudioDevice(_device);
    _device = 0;
    _mixer.setHasDevice(false); // The sounds go on unheard.
}
