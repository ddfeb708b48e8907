#pragma once

#include "sounds/Filter.hpp"
#include "sounds/Words.hpp"

#include <vector>

namespace sounds {

/// A value that moves with time from point to point and rests on the last.
struct Curve {
    struct Point {
        double seconds, value;
    };
    std::vector<Point> points;
    bool timesNote = false; // Written "2x": a multiple of the note's pitch.

    Curve(double value) : points {{0, value}} {} // NOLINT: a number is a curve that rests.

    bool moves() const { return points.size() > 1; }
    double start() const { return points.front().value; }
    double at(double seconds) const;
    /// As `at`, but evenly for the ear, which hears ratios: `bow` is 0.5 for loudness and 0.2 for pitch.
    double bowed(double seconds, double bow) const;
};

enum class Source { Ring, Body, String, Tone, Noise, Crackle };

struct Partial {
    double pitch; // A multiple of the note; hertz in a body.
    double loud;
    double seconds; // Until it has died away; 0: sounds as long as the note.
};

/// One ingredient of an instrument: a source of sound and what is done to it. docs/sounds.md explains each word.
struct Layer {
    Source source = Source::Noise;
    std::vector<Partial> partials; // Of ring, body and tone.

    double loud = 1, attack = 0, last = 0, release = 0, flicker = 0, narrow = Filter::USUAL_NARROWNESS, bloom = 0,
           pluck = .2;
    Curve shape = 1, bend = 0, vibrato = 0, low = 0, high = 0, band = 0, clicks = 100;
};

struct Instrument {
    std::vector<Layer> layers;
    double loud = 1;
    double room = .1;  // How much of it the room gives back.
    double pan = 0;    // -1 is left, 1 is right.
    double voices = 1; // Players in unison.
    double pitch = 0;  // In hertz, of a drum that knows its own note.
};

/// A stroke, a breath, a pluck. It points to an instrument of its recipe.
struct Note {
    const Instrument* instrument;
    double start, length; // Seconds.
    double pitch;         // Hertz.
    double loud;
};

Instrument readInstrument(const Words& words); // "instrument pot  note C3  room 0.2"
bool isLayer(std::string_view firstWord);
Layer readLayer(const Words& words); // "ring 1:1:0.4 2.7:0.5:0.1  loud 0.5  low 3000"

} // namespace sounds
