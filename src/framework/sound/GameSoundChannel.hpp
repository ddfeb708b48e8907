#pragma once

#include "platform/sound/Sound.hpp"

/// One channel of a GameSound. It plays one sound at a time and remembers where it was paused. It sends a SoundEvent
/// after each pass, and when the device refuses the sound.
class GameSoundChannel : public EventSource {
public:
    explicit GameSoundChannel(int id) : _id(id) {}

    /// Plays the sound from its beginning, and stops what was playing.
    void play(std::shared_ptr<const SoundData> sound, double volume, bool loops);
    /// Does nothing unless the channel is playing.
    void pause();
    /// Does nothing unless the channel is paused.
    void resume(double volume, bool loops);
    /// A paused channel cannot be resumed after this.
    void stop();
    /// Affects only the sound that is playing now.
    void setVolume(double volume);

    int getID() const { return _id; }
    bool playing() const { return _channel != nullptr; }
    bool paused() const { return _paused; }

private:
    void start(double from, double volume, bool loops);
    void drop();
    std::shared_ptr<const SoundData> _sound;
    int _id;
    std::shared_ptr<SoundChannel> _channel; // Null while nothing plays.
    Listening _pass, _end;
    bool _paused = false;
    double _pauseLocation = 0; // Milliseconds.
};
