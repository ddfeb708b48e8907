#include "framework/sound/GameSound.hpp"

#include "framework/sound/SoundEvent.hpp"
#include "platform/sound/SpedSound.hpp"

#include <algorithm>
#include <array>
#include <span>

bool GameSound::play() {
    if (!isLoaded()) return false;
    for (const auto& channel : _channels)
        if (channel->paused()) channel->stop();
    if (_nextChannel == static_cast<int>(_channels.size())) open();
    GameSoundChannel& channel = *_channels[static_cast<std::size_t>(_nextChannel)];
    channel.play(nextTake(), channelVolume(), loop);
    noteStart(channel);
    return true;
}

void GameSound::pause() {
    for (const auto& channel : _channels) {
        if (!channel->playing()) continue;
        channel->pause();
        noteStop(*channel);
    }
}

void GameSound::resume() {
    for (const auto& channel : _channels) {
        channel->resume(channelVolume(), loop);
        noteStart(*channel);
    }
}

void GameSound::stop(bool all) {
    const std::size_t count = all ? _channels.size() : std::min<std::size_t>(_channels.size(), 1);
    for (const auto& channel : std::span(_channels).last(count)) {
        channel->stop();
        noteStop(*channel);
    }
}

int GameSound::numberOfChannelsPlaying() const {
    return static_cast<int>(std::ranges::count_if(_channels, [](const auto& channel) { return channel->playing(); }));
}

void GameSound::setVolume(double volume) {
    _volume = volume;
    for (const auto& channel : _channels) channel->setVolume(channelVolume());
}

void GameSound::setMaxVolume(double volume) {
    _maxVolume = volume;
    setVolume(_volume);
}

std::shared_ptr<const SoundData> GameSound::nextTake() {
    // The speeds are not random, because having an audio device must not change the game's random numbers.
    constexpr std::array SPEEDS {1., 1.02, 0.98, 1.03, 0.99, 1.01, 0.97};
    return varies ? std::make_shared<SpedSound>(_sound, SPEEDS[_takes++ % SPEEDS.size()]) : _sound;
}

void GameSound::open() {
    _channels.push_back(std::make_unique<GameSoundChannel>(_nextChannel));
    GameSoundChannel& channel = *_channels.back();
    _listenings.on(channel, SoundEvent::SOUND_COMPLETE, [this, &channel] { endPass(channel); });
    _listenings.on(channel, SoundEvent::CHANNEL_NULL, [this, &channel] {
        // With others playing it may only have been one too many.
        if (channel.getID() != 0) return;
        SoundEvent refusal(SoundEvent::CHANNEL_NULL, _id);
        send(refusal);
    });
}

void GameSound::noteStart(const GameSoundChannel& channel) {
    if (!channel.playing()) return;
    _nextChannel = channel.getID() + 1;
    if (_nextChannel >= maxSoundChannels) _nextChannel = 0;
}

void GameSound::noteStop(const GameSoundChannel& channel) {
    _nextChannel = std::min(_nextChannel, channel.getID());
}

void GameSound::endPass(GameSoundChannel& channel) {
    // `loop` may have changed since the channel began.
    if (loop && !channel.playing()) channel.play(_sound, channelVolume(), true);
    if (!loop && channel.playing()) channel.stop();
    if (!channel.playing()) noteStop(channel);
    SoundEvent complete(SoundEvent::SOUND_COMPLETE, _id);
    send(complete);
}
