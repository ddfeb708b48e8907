#pragma once

#include "sounds/Filter.hpp"
#include "sounds/Words.hpp"

#include <vector>

namespace sounds {

/// A value that is interpolated over time between points, and stays at the last one.
struct Curve {
    struct Point {
        double seconds, value;
    };
    std::vector<Point> points;
    /// The values are multiples of the note's pitch. A recipe writes them as "2x".
    bool timesNote = false;

    Curve(double value) : points {{0, value}} {} // NOLINT: a number converts to a constant curve.

    bool moves() const { return points.size() > 1; }
    double start() const { return points.front().value; }
    double at(double seconds) const;
    /// Interpolates on a curve that sounds even to the ear, which hears ratios. `bow` is 0.5 for loudness and 0.2 for
    /// pitch.
    double bowed(double seconds, double bow) const;
};

enum class Source { Ring, Body, String, Tone, Noise, Crackle };

struct Partial {
    /// A multiple of the note's pitch. For Source::Body it is in hertz.
    double pitch;
    double loud;
    /// The time until it has died away. With 0 it lasts as long as the note.
    double seconds;
};

/// One ingredient of an instrument: a source of sound and what is done to it. docs/sounds.md explains each word.
struct Layer {
    Source source = Source::Noise;
    /// Only the sources Ring, Body and Tone have partials.
    std::vector<Partial> partials;

    double loud = 1, attack = 0, last = 0, release = 0, flicker = 0, narrow = Filter::USUAL_NARROWNESS, bloom = 0,
           pluck = .2;
    Curve shape = 1, bend = 0, vibrato = 0, low = 0, high = 0, band = 0, clicks = 100;
};

struct Instrument {
    std::vector<Layer> layers;
    double loud = 1;
    double room = .1;  // The share of reverb.
    double pan = 0;    // -1 is left, 1 is right.
    double voices = 1; // The number of players in unison.
    double pitch = 0;  // The fixed pitch of a drum, in hertz.
};

/// One note that an instrument plays. The instrument belongs to the recipe.
struct Note {
    const Instrument* instrument;
    double start, length; // Seconds.
    double pitch;         // Hertz.
    double loud;
};

/// Parses a line such as "instrument pot  note C3  room 0.2".
Instrument readInstrument(const Words& words);
bool isLayer(std::string_view firstWord);
/// Parses a line such as "ring 1:1:0.4 2.7:0.5:0.1  loud 0.5  low 3000".
Layer readLayer(const Words& words);

} // namespace sounds
