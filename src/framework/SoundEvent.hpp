#pragma once

#include "platform/Event.hpp"

/// Told by the SoundManager and its sounds, with the sound's id; by a channel, with its place among the sound's
/// channels.
struct SoundEvent : Event {
    static constexpr std::string_view SOUND_COMPLETE = "soundComplete"; // One pass has ended; a loop goes on.
    static constexpr std::string_view CHANNEL_NULL = "channelNull";     // The device refused to play it.

    SoundEvent(std::string_view eventType, int id = 0) : Event(eventType), soundId(id) {}
    int soundId;
};
