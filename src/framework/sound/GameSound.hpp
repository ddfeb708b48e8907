#pragma once

#include "framework/sound/GameSoundChannel.hpp"

#include <string>
#include <vector>

/// A registered sound. It can overlap itself: its channels take turns, and the first one begins again when all play.
/// Only the SoundManager has to do with it; everyone else knows a sound by its id.
class GameSound : public EventSource {
public:
    GameSound(int id, std::shared_ptr<const SoundData> sound) : _id(id), _sound(std::move(sound)) {}
    void load(std::shared_ptr<const SoundData> sound) { _sound = std::move(sound); } // For one that was made without.

    bool play();                // False while it is not loaded.
    void pause();               // Whatever plays.
    void resume();              // Whatever was paused, unless the sound has been played anew since.
    void stop(bool all = true); // Else only the channel that was opened last. What is stopped does not resume.

    int id() const { return _id; }
    bool isLoaded() const { return _sound != nullptr; }
    bool checkDuplicateSound(const SoundData& sound) const { return _sound.get() == &sound; }
    double length() const { return _sound ? _sound->milliseconds() : 0; }
    bool playing() const { return numberOfChannelsPlaying() > 0; }
    int numberOfChannelsPlaying() const;

    std::string url;          // Where it is loaded from, if it is.
    bool loop = false;        // From pass to pass.
    bool varies = false;      // It is played up to 3 per cent faster or slower each time.
    int maxSoundChannels = 6; // How often it overlaps itself at most.
    void setVolume(double volume);
    void setMaxVolume(double volume); // Channels play with (volume * maxVolume)².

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
