#include "sounds/Tune.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace sounds {

void Tune::setOrder(const Words& order) {
    _order.assign(order.begin(), order.end());
}

void Tune::beginSection(std::string_view name) {
    _section = &_sections[std::string(name)];
}

void Tune::beginPart(const Instrument& instrument, double loud, double lowest) {
    if (!_section) throw std::runtime_error("belongs under a section");
    _section->push_back({&instrument, loud, lowest});
}

void Tune::beginChords() {
    if (!_section) throw std::runtime_error("belongs under a section");
    _section->push_back({nullptr, 0, 0});
}

void Tune::addBars(int line, std::string_view text) {
    if (!_section || _section->empty()) throw std::runtime_error("belongs under an instrument of a section");
    Part& part = _section->back();
    for (const std::string_view bar : split(text, '|'))
        if (bar.find_first_not_of(' ') != bar.npos) share(part, line, bar, part.bars++ * beats, beats);
}

// The words of a bar share its time evenly, and those of a "(a b)" the time of one word.
void Tune::share(Part& part, int line, std::string_view text, double from, double length) {
    Words words;
    for (std::size_t at = text.find_first_not_of(' '); at < text.size(); at = text.find_first_not_of(' ', at)) {
        const bool isGroup = text[at] == '(';
        const std::size_t end = std::min(text.find(isGroup ? ')' : ' ', at), text.size());
        words.push_back(text.substr(at, end - at));
        at = isGroup ? end + 1 : end;
    }
    length /= static_cast<double>(words.size());
    for (const std::string_view word : words) {
        if (word[0] == '(')
            share(part, line, word.substr(1), from, length);
        else
            part.steps.push_back({line, std::string(word), from, length});
        from += length;
    }
}

Tune::Chord Tune::readChord(std::string_view word, double beat) {
    static const std::map<std::string_view, std::vector<double>> KINDS {
        {"", {0, 4, 7}},       {"m", {0, 3, 7}},     {"7", {0, 4, 7, 10}},    {"m7", {0, 3, 7, 10}},
        {"6", {0, 4, 7, 9}},   {"m6", {0, 3, 7, 9}}, {"sus", {0, 5, 7}},      {"7sus", {0, 5, 7, 10}},
        {"dim", {0, 3, 6, 9}}, {"aug", {0, 4, 8}},   {"maj7", {0, 4, 7, 11}}, {"add9", {0, 4, 7, 14}},
    };
    const std::size_t slash = std::min(word.find('/'), word.size());
    const std::size_t name = word.size() > 1 && (word[1] == '#' || word[1] == 'b') ? 2 : 1;
    const auto kind = name <= slash ? KINDS.find(word.substr(name, slash - name)) : KINDS.end();
    if (kind == KINDS.end()) throw std::runtime_error("not a chord: " + std::string(word));
    const double root = readPitch(word.substr(0, name), 0);
    Chord chord {beat, slash < word.size() ? readPitch(word.substr(slash + 1), 0) : root, kind->second};
    for (double& tone : chord.tones) tone += root;
    return chord;
}

// Takes the marks off the end of a word. They make its note louder, softer or shorter.
static std::string_view readMarks(std::string_view word, Note& note) {
    for (; !word.empty(); word.remove_suffix(1)) {
        if (word.back() == '!')
            note.loud *= 1.3;
        else if (word.back() == '?')
            note.loud *= .65;
        else if (word.back() == '\'')
            note.length *= .45;
        else
            break;
    }
    return word;
}

static bool isNumber(std::string_view word) {
    return word.size() == 1 && word[0] >= '1' && word[0] <= '9';
}

// The tones of a word such as "c4+e+g". A name without an octave has that of the name before it.
static std::vector<double> readTones(std::string_view word, char& octave) {
    std::vector<double> tones;
    for (const std::string_view name : split(word, '+')) {
        tones.push_back(readPitch(name, octave - '0'));
        if (name.back() >= '0' && name.back() <= '9') octave = name.back();
    }
    return tones;
}

const Tune::Chord& Tune::chordAt(const Step& step, const std::vector<Chord>& chords) {
    const auto chord =
        std::find_if(chords.rbegin(), chords.rend(), [&](const Chord& c) { return c.beat <= step.beat; });
    if (chord == chords.rend()) throw std::runtime_error("has no chord: " + step.word);
    return *chord;
}

// The tones of the chord that a word asks for, in the octave above the lowest: "R" is the bass, "V" the fifth, a number
// counts from below, and "x" is all of them.
std::vector<double> Tune::pickTones(const Chord& chord, std::string_view word, double lowest) {
    const auto above = [&](double tone) { return lowest + std::fmod(tone - lowest + 1200, 12); };
    if (word == "R") return {above(chord.bass)};
    if (word == "V") return {above(chord.tones[2])};
    std::vector<double> tones = chord.tones;
    for (double& tone : tones) tone = above(tone);
    std::ranges::sort(tones);
    if (!isNumber(word)) return tones;
    const auto nth = static_cast<std::size_t>(word[0] - '1');
    return {tones[nth % tones.size()] + 12 * static_cast<double>(nth / tones.size())};
}

// Adds the notes of one word; their times are beats still.
void Tune::strike(
    const Part& part, const Step& step, const std::vector<Chord>& chords, char& octave, std::vector<Note>& notes) {
    Note note {part.instrument, step.beat, step.length, part.instrument->pitch, part.loud};
    const std::string_view word = readMarks(step.word, note);
    if (word == ".") return;
    const bool isDrum = note.pitch > 0;
    if (word == "x" && isDrum) {
        notes.push_back(note);
        return;
    }

    const bool isOfChord = word == "x" || word == "R" || word == "V" || isNumber(word);
    const double brush = word == "x" ? .02 : 0; // A hand needs its time to brush across the strings.
    for (const double tone :
         isOfChord ? pickTones(chordAt(step, chords), word, part.lowest) : readTones(word, octave)) {
        note.pitch = toHertz(tone);
        notes.push_back(note);
        note.start += brush;
    }
}

double Tune::seconds(double beat) const {
    const double whole = std::floor(beat), part = beat - whole;
    const double swung = part < .5 ? part * 2 * swing : swing + (part - .5) * 2 * (1 - swing);
    return (whole + swung) * 60 / tempo;
}

// A part's notes with their times in beats. It comes round again until the section is over. Chords give no notes.
std::vector<Note> Tune::playPart(const Part& part, double bars, std::vector<Chord>& chords, int& line) const {
    std::vector<Note> notes;
    std::size_t sounding = 0; // The first note that a "-" prolongs.
    char octave = '4';
    for (double first = 0; part.bars > 0 && first < bars; first += part.bars) {
        for (Step step : part.steps) {
            step.beat += first * beats;
            if (step.beat >= bars * beats) break;
            line = step.line;
            if (step.word == "-") {
                for (std::size_t i = sounding; i < notes.size(); ++i)
                    notes[i].length = step.beat + step.length - notes[i].start;
                continue;
            }
            sounding = notes.size();
            if (part.instrument)
                strike(part, step, chords, octave, notes);
            else
                chords.push_back(readChord(step.word, step.beat));
        }
    }
    return notes;
}

double Tune::play(Chance& chance, std::vector<Note>& notes, int& line) const {
    double start = 0;
    for (const std::string& place : _order) {
        Section parts;
        double bars = 0; // As many as the first section has.
        for (const std::string_view name : split(place, '+')) {
            const auto section = _sections.find(name);
            if (section == _sections.end()) throw std::runtime_error("no section " + std::string(name));
            if (parts.empty())
                for (const Part& part : section->second) bars = std::max(bars, part.bars);
            parts.insert(parts.end(), section->second.begin(), section->second.end());
        }
        std::vector<Chord> chords;
        for (const Part& part : parts) {
            // Nobody plays like a machine: beats weigh more, phrases of four bars swell, hands err.
            for (Note note : playPart(part, bars, chords, line)) {
                const double beat = note.start, begin = seconds(beat), phrase = std::fmod(beat / beats / 4, 1);
                note.loud *= beat == std::floor(beat) ? 1 : .86;
                note.loud *= (.94 + .1 * std::sin(TURN / 2 * phrase)) * chance.between(.94, 1.04);
                note.length = seconds(beat + note.length) - begin;
                note.start = std::max(0., start + begin + chance.between(-.004, .006));
                notes.push_back(note);
            }
        }
        start += bars * beats * 60 / tempo;
    }
    return start;
}

} // namespace sounds
