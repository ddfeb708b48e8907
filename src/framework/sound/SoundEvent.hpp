#pragma once

#include "base/Event.hpp"

/// The SoundManager and its sounds send this with the sound's id. A channel sends it with its index among the sound's
/// channels.
struct SoundEvent : Event {
    /// One pass has ended. A loop goes on.
    static constexpr EventKind<SoundEvent> SOUND_COMPLETE {"soundComplete"};
    /// The device refused to play the sound.
    static constexpr EventKind<SoundEvent> CHANNEL_NULL {"channelNull"};

    SoundEvent(EventKind<SoundEvent> kind, int id) : Event(kind.name), soundId(id) {}

    int soundId;
};
