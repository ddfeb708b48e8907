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
    double tempo = 110; // Beats per minute.
    double beats = 4;   // Beats per bar.
    double swing = .5;  // Where in a beat its second half begins.

    /// A word such as "theme+drums" names sections that play together, for as long as the first of them.
    void setOrder(const Words& order);
    void beginSection(std::string_view name);
    void beginPart(const Instrument& instrument, double loud, double lowest);
    void beginChords();
    /// Adds bars such as "| c4 - e g | a . . . |" to the part that was begun last.
    void addBars(int line, std::string_view text);

    /// Appends the tune's notes to `notes` and returns its length in seconds. `line` is kept at the recipe's line that
    /// is being played, for error messages.
    double play(Chance& chance, std::vector<Note>& notes, int& line) const;

private:
    struct Step {
        int line;
        std::string word;
        double beat, length;
    };
    struct Part {
        const Instrument* instrument; // Null for the part that has the chords.
        double loud;
        double lowest; // The lowest note for chords, in semitones.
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
    static const Chord& chordAt(const Step& step, const std::vector<Chord>& chords);
    static std::vector<double> pickTones(const Chord& chord, std::string_view word, double lowest);
    static void strike(
        const Part& part, const Step& step, const std::vector<Chord>& chords, char& octave, std::vector<Note>& notes);
    std::vector<Note> playPart(const Part& part, double bars, std::vector<Chord>& chords, int& line) const;
    /// Converts a beat to the seconds since the start of its section.
    double seconds(double beat) const;

    std::map<std::string, Section, std::less<>> _sections;
    std::vector<std::string> _order;
    Section* _section = nullptr; // The section that is being read.
};

} // namespace sounds
