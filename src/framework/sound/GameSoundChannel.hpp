#pragma once

#include "platform/sound/Sound.hpp"

/// Plays a sound once at a time and knows where it was paused. Sends a SoundEvent after each pass and when the device
/// refuses it. Belongs to a GameSound.
class GameSoundChannel : public EventSource {
public:
    explicit GameSoundChannel(int id) : _id(id) {}

    /// From its beginning, in place of what it plays now.
    void play(std::shared_ptr<const SoundData> sound, double volume, bool loops);
    void pause();                           // Only when it plays.
    void resume(double volume, bool loops); // Only when it is paused.
    void stop();                            // Also forgets that it was paused.
    void setVolume(double volume);          // Of what it plays now.

    int getID() const { return _id; }
    bool playing() const { return _channel != nullptr; }
    bool paused() const { return _paused; }

private:
    void start(double from, double volume, bool loops);
    void drop();
    std::shared_ptr<const SoundData> _sound;
    int _id;
    std::shared_ptr<SoundChannel> _channel; // None while it is silent.
    Listening _pass, _end;
    bool _paused = false;
    double _pauseLocation = 0; // Milliseconds.
};
