#include "framework/sound/GameSoundChannel.hpp"

#include "framework/sound/SoundEvent.hpp"
#include "platform/device/Device.hpp"

void GameSoundChannel::play(std::shared_ptr<const SoundData> sound, double volume, bool loops) {
    stop();
    _sound = std::move(sound);
    start(0, volume, loops);
}

void GameSoundChannel::pause() {
    if (!playing()) return;
    _pauseLocation = _channel->position();
    _paused = true;
    drop();
}

void GameSoundChannel::resume(double volume, bool loops) {
    if (!_paused) return;
    _paused = false;
    start(_pauseLocation, volume, loops);
}

void GameSoundChannel::stop() {
    _paused = false;
    drop();
}

void GameSoundChannel::setVolume(double volume) {
    if (_channel) _channel->setVolume(volume);
}

void GameSoundChannel::start(double from, double volume, bool loops) {
    SoundOutput& output = Device::current().sound();
    _channel = output.play(_sound, from, volume, loops);
    if (!_channel && from > 0) _channel = output.play(_sound, 0, volume, loops);
    if (!_channel) {
        SoundEvent refusal(SoundEvent::CHANNEL_NULL, _id);
        send(refusal);
        return;
    }
    const auto sendComplete = [this] {
        SoundEvent complete(SoundEvent::SOUND_COMPLETE, _id);
        send(complete);
    };
    _pass = _channel->on(EventType::SOUND_PASS, [sendComplete] { sendComplete(); });
    _end = _channel->on(EventType::SOUND_END, [this, sendComplete] {
        drop();
        sendComplete();
    });
}

void GameSoundChannel::drop() {
    _pass.end();
    _end.end();
    if (_channel) _channel->stop();
    _channel = nullptr;
}
