#pragma once

#include "sounds/Chance.hpp"
#include "sounds/Instrument.hpp"

#include <map>
#include <string>
#include <vector>

namespace sounds {

/// Sections of bars, and the order in which they are played. Times inside are counted in beats.
class Tune {
public:
    double tempo = 110, beats = 4; // Beats a minute, and in a bar.
    double swing = .5;             // Where in a beat its second half begins.

    /// "theme+drums": sections that sound together, as long as the first of them.
    void setOrder(const Words& order);
    void beginSection(std::string_view name);
    void beginPart(const Instrument& instrument, double loud, double lowest);
    void beginChords();
    void addBars(int line, std::string_view text); // "| c4 - e g | a . . . |" for the last part that began.

    /// Adds its notes to `notes` and gives its length in seconds. `line` follows the recipe's line that is being
    /// played.
    double play(Chance& chance, std::vector<Note>& notes, int& line) const;

private:
    struct Step {
        int line;
        std::string word;
        double beat, length;
    };
    struct Part {
        const Instrument* instrument; // None: chords.
        double loud, lowest;          // The lowest note for chords, in semitones.
        double bars = 0;
        std::vector<Step> steps = {};
    };
    struct Chord {
        double beat, bass;
        std::vector<double> tones;
    };
    using Section = std::vector<Part>;

    static Chord readChord(std::string_view word, double beat);
    static void share(Part& part, int line, std::string_view text, double from, double length);
    static void strike(
        const Part& part, const Step& step, const std::vector<Chord>& chords, char& octave, std::vector<Note>& notes);
    std::vector<Note> playPart(const Part& part, double bars, std::vector<Chord>& chords, int& line) const;
    double seconds(double beat) const; // Since the section's begin.
    Part& lastPart();

    std::map<std::string, Section, std::less<>> _sections;
    std::vector<std::string> _order;
    Section* _section = nullptr; // The one that is being written.
};

} // namespace sounds
