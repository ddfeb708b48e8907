/*
 * Mixes the notes of a recipe into frames, adds the room and brings the whole to the loudness of
 * its group; it also measures the result. The direct sound goes into the frames while a separate
 * mono track gathers what the room is to hear. One pass then adds the echo, cuts the rumble and
 * fades the end. Both record and measure use the same loudness function and lower limit, so target
 * and measurement share a scale.
 */
#include "sounds/Recording.hpp"

#include "sounds/Room.hpp"
#include "sounds/Voice.hpp"

#include <algorithm>
#include <cmath>

namespace sounds {
namespace {

constexpr double LOWEST_HEARD = 10, LOWEST_ON_PHONE = 400; // Hertz.

// The lower limit makes silence -120 decibels instead of minus infinity.
double decibels(double level) {
    return 20 * std::log10(std::max(level, 1e-6));
}

// In LUFS (ITU-R BS.1770, without its gate), counting only what lies above `lowest` hertz.
double loudness(const Recording& recording, double lowest) {
    constexpr std::size_t STEP = 1102; // A fortieth of a second.
    // Has room for the last, partly filled step and three empty ones, so that a window of four
    // steps can begin at any step with sound.
    std::vector<double> energy(recording.frames.size() / STEP + 4);
    for (const std::size_t side : {0, 1}) {
        Filter speaker(lowest, .54), speakerToo(lowest, 1.31); // Together as steep as a small speaker.
        Filter head(1682, .7072), rumble(38.1, .5003);
        for (std::size_t i = 0; i < recording.frames.size(); ++i) {
            speaker.feed(recording.frames[i][side]);
            speakerToo.feed(speaker.high);
            head.feed(speakerToo.high);
            // The three outputs add up to the sample, so these weights leave the lows as they are
            // and lift the highs by 4 decibels.
            rumble.feed(head.low + 1.2587 * head.band + 1.5849 * head.high);
            energy[i / STEP] += rumble.high * rumble.high;
        }
    }
    double loudest = 0, all = 0;
    for (std::size_t i = 0; i + 3 < energy.size(); ++i) {
        loudest = std::max(loudest, energy[i] + energy[i + 1] + energy[i + 2] + energy[i + 3]);
        all += energy[i];
    }
    const bool isTune = recording.seconds() > 3;
    // Four steps are a tenth of a second. Dividing by its full length makes a shorter sound count
    // as quieter.
    const double mean = isTune ? all / static_cast<double>(recording.frames.size()) : loudest / (4 * STEP);
    return -.691 + decibels(std::sqrt(mean));
}

// Rounds off what sticks out, as tape does: it never passes -1 decibel.
double rounded(double sample) {
    constexpr double EVEN = .5, REST = .39;
    const double level = std::abs(sample);
    // The curve meets the straight part with the same slope, so there is no kink at 0.5. A level
    // of 1 becomes about 0.83, and the limit is 0.5 + 0.39 = 0.89.
    return level < EVEN ? sample : std::copysign(EVEN + REST * std::tanh((level - EVEN) / REST), sample);
}

} // namespace

Recording record(const Recipe& recipe) {
    Recording recording;
    recording.channels = recipe.group.isStereo ? 2 : 1;
    recording.frames.resize(static_cast<std::size_t>(std::lround(recipe.length * RATE)));
    std::vector<double> toRoom(recording.frames.size());
    // One stream serves all notes in turn, so adding or moving a note can change how the later
    // ones sound.
    Chance chance("note");
    for (const Note& note : recipe.notes) {
        const Instrument& instrument = *note.instrument;
        const std::vector<double> samples = playNote(note, chance);
        const std::size_t start = static_cast<std::size_t>(note.start * RATE);
        // Pan runs over a quarter circle, which keeps the power the same: in the middle both sides
        // get 0.71. Players in unison add up in power, hence the root.
        const double loud = instrument.loud / std::sqrt(instrument.voices), turn = (instrument.pan + 1) * TURN / 8;
        const double left = loud * std::cos(turn), right = loud * std::sin(turn);
        for (std::size_t i = 0; i < samples.size() && start + i < toRoom.size(); ++i) {
            recording.frames[start + i][0] += samples[i] * left;
            recording.frames[start + i][1] += samples[i] * right;
            toRoom[start + i] += samples[i] * loud * instrument.room;
        }
    }

    Room room(recipe.room);
    Filter rumble[] {Filter(45), Filter(45)};
    // A recipe of 1 second fades over its last 0.125 seconds, and from 2 seconds on the fade takes
    // 0.25. The last frame is exactly 0.
    const double fade = std::min(recipe.length / 8, .25) * RATE; // Nothing breaks off.
    for (std::size_t i = 0; i < toRoom.size(); ++i) {
        auto& [left, right] = recording.frames[i];
        room.feed(toRoom[i]);
        rumble[0].feed(left + room.left);
        rumble[1].feed(right + room.right);
        const double end = std::min(1., static_cast<double>(toRoom.size() - 1 - i) / fade);
        left = rumble[0].high * end;
        right = rumble[1].high * end;
        if (recording.channels == 1) left = right = (left + right) / 2;
    }

    // Measured after the fade and the mix to mono, since both change the loudness. A sound at -30
    // for a group of -24 gets a gain of about 2. Rounding comes afterwards, so loud peaks can
    // leave the result a little below the target.
    const double gain = std::pow(10, (recipe.group.loudness - loudness(recording, LOWEST_HEARD)) / 20);
    for (auto& frame : recording.frames)
        for (double& sample : frame) sample = rounded(sample * gain);
    return recording;
}

Measurements measure(const Recording& recording) {
    constexpr double SILENCE = .001; // -60 decibels.
    const std::size_t size = recording.frames.size();
    // If no frame is above the limit, all of the sound counts as silence before and none as
    // silence after.
    std::size_t first = size, last = size;
    double peak = 0;
    for (std::size_t i = 0; i < size; ++i) {
        const double level = std::max(std::abs(recording.frames[i][0]), std::abs(recording.frames[i][1]));
        peak = std::max(peak, level);
        if (level <= SILENCE) continue;
        first = std::min(first, i);
        last = i + 1;
    }
    const double loud = loudness(recording, LOWEST_HEARD);
    return {
        .seconds = recording.seconds(),
        .peak = decibels(peak),
        .loudness = loud,
        .phone = loudness(recording, LOWEST_ON_PHONE) - loud,
        .silenceBefore = static_cast<double>(first) / RATE,
        .silenceAfter = static_cast<double>(size - last) / RATE,
    };
}

} // namespace sounds
