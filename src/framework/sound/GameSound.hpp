#pragma once

#include "framework/sound/GameSoundChannel.hpp"

#include <string>
#include <vector>

/// A registered sound. It can overlap itself on several channels; when all of them play, the first one is restarted.
/// Only the SoundManager uses this class, and other code knows a sound by its id.
class GameSound : public EventSource {
public:
    GameSound(int id, std::shared_ptr<const SoundData> sound) : _id(id), _sound(std::move(sound)) {}
    /// Supplies the data of a sound that was constructed with null.
    void load(std::shared_ptr<const SoundData> sound) { _sound = std::move(sound); }

    /// Returns false while the sound is not loaded.
    bool play();
    void pause();
    /// Resumes the paused channels, unless play() has been called since.
    void resume();
    /// Stops all channels, or only the one that was opened last. A stopped channel does not resume.
    void stop(bool all = true);

    int id() const { return _id; }
    bool isLoaded() const { return _sound != nullptr; }
    bool checkDuplicateSound(const SoundData& sound) const { return _sound.get() == &sound; }
    double length() const { return _sound ? _sound->milliseconds() : 0; }
    bool playing() const { return numberOfChannelsPlaying() > 0; }
    int numberOfChannelsPlaying() const;

    /// The address that the sound is loaded from, or an empty text.
    std::string url;
    /// A change takes effect at the end of the current pass.
    bool loop = false;
    /// The sound is played up to 3 percent faster or slower each time.
    bool varies = false;
    /// The sound plays at most this many times at once.
    int maxSoundChannels = 6;
    void setVolume(double volume);
    /// Channels play with the square of volume * maxVolume.
    void setMaxVolume(double volume);

private:
    std::shared_ptr<const SoundData> nextTake();
    void open();
    void noteStart(const GameSoundChannel& channel);
    void noteStop(const GameSoundChannel& channel);
    void endPass(GameSoundChannel& channel);
    double channelVolume() const { return _volume * _maxVolume * _volume * _maxVolume; }

    int _id;
    std::shared_ptr<const SoundData> _sound;
    std::vector<std::unique_ptr<GameSoundChannel>> _channels;
    Listenings _listenings;
    int _nextChannel = 0;
    std::size_t _takes = 0;
    double _volume = 1, _maxVolume = 1;
};
