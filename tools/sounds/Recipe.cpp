/*
 * Reads the shared kitchen file and then a recipe into one Recipe, line by line. Each file gets a
 * Reader of its own, which sends a line to the method for its first word, or to the bars if it
 * contains one. Strokes become notes at once, while bars gather in the tune and become notes after
 * the last line. Faults are thrown by the Reader and collected by readFile, which goes on with the
 * next line.
 */
#include "sounds/Recipe.hpp"

#include "sounds/Chance.hpp"
#include "sounds/Tune.hpp"

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace sounds {
namespace {

// Throws where operator[] would add an empty entry, so a misspelt name does not become a silent
// instrument.
template <typename Container> auto& find(Container& known, std::string_view name) {
    const auto found = known.find(name);
    if (found == known.end()) throw std::runtime_error("unknown: " + std::string(name));
    return found->second;
}

// Adds what one file says to a recipe. Whatever is wrong with a line is thrown as std::runtime_error.
class Reader {
public:
    // The name seeds the random numbers: a file draws the same values each time, and renaming it
    // changes them.
    Reader(const std::string& name, Recipe& recipe) : _recipe(recipe), _chance(name) {}

    void readLine(std::string_view text, int line) {
        const Words words = split(text);
        if (words.empty()) return;
        const std::string_view first = words[0];
        if (text.find('|') != text.npos) {
            readBars(text, line);
        } else if (isLayer(first)) {
            // Comes before the count of words, since a lone "noise" is a complete layer.
            readIngredient(words);
        } else if (words.size() < 2) {
            throw std::runtime_error("says too little: " + std::string(first));
        } else if (first == "instrument") {
            beginInstrument(words);
        } else if (first == "at") {
            readStrokes(words);
        } else if (first == "group") {
            readGroup(words);
        } else if (first == "section") {
            _tune.beginSection(words[1]);
        } else if (first == "order") {
            _tune.setOrder({words.begin() + 1, words.end()});
        } else {
            readSetting(first, words[1]);
        }
    }

    // The line is a reference that goes on to the tune. If play throws, readFile reports whatever
    // number was left there.
    void playTune(int& line) {
        const double seconds = _tune.play(_chance, _recipe.notes, line);
        // A length that was set in the kitchen or the recipe wins over that of the tune.
        if (_recipe.length == 0) _recipe.length = seconds;
    }

private:
    void readSetting(std::string_view name, std::string_view word) {
        struct Setting {
            std::string_view name;
            double &value, low, high;
        };
        // Holds references to the live values, so the number that is read below lands directly in
        // the recipe or the tune.
        const Setting settings[] {
            {"length", _recipe.length, .01, 600}, {"room", _recipe.room, .01, 20}, {"tempo", _tune.tempo, 20, 400},
            {"beats", _tune.beats, 1, 16},        {"swing", _tune.swing, .5, .9},
        };
        const Setting* setting = std::ranges::find(settings, name, &Setting::name);
        if (setting == std::end(settings)) throw std::runtime_error("unknown: " + std::string(name));
        setting->value = readNumber(word, setting->low, setting->high);
    }

    // In the kitchen: "group blast -21". In a recipe: "group blast", or "group blast +2".
    void readGroup(const Words& words) {
        constexpr double LARGEST_DIFFERENCE = 12;
        const double loudness = words.size() > 2 ? readNumber(words[2], -60, LARGEST_DIFFERENCE) : 0;
        // The number alone tells the two uses apart: below -12 it defines a group, and from there
        // up it is a difference.
        if (loudness < -LARGEST_DIFFERENCE) {
            _recipe.groups[std::string(words[1])] = {loudness, words.back() == "stereo"};
        } else {
            // A copy, so the difference leaves the shared group alone: "group blast +2" on a group
            // of -21 gives -19 here.
            _recipe.group = find(_recipe.groups, words[1]);
            _recipe.group.loudness += loudness;
        }
    }

    void beginInstrument(const Words& words) {
        // Set before the line is parsed, so that after a fault the layers below go to this
        // instrument and not to the one before. A map never moves its entries, so this pointer and
        // those in the notes outlast later additions.
        _instrument = &(_recipe.instruments[std::string(words[1])] = {}); // Also when the rest is faulty.
        *_instrument = readInstrument(words);
    }

    void readIngredient(const Words& words) {
        if (!_instrument) throw std::runtime_error("belongs under an instrument");
        _instrument->layers.push_back(readLayer(words));
    }

    // "ocarina C4 0.8 | e5 - c5 . |"; a line that begins with a bar goes on with the part above.
    void readBars(std::string_view text, int line) {
        const std::size_t bar = text.find('|');
        const Words words = split(text.substr(0, bar));
        if (!words.empty() && words[0] == "chords") {
            _tune.beginChords();
        } else if (!words.empty()) {
            double loud = 1, lowest = 60;
            for (std::size_t i = 1; i < words.size(); ++i) {
                // Tells a pitch from a loudness by its first character, so the two may come in
                // either order.
                if (words[i][0] > '9')
                    lowest = readPitch(words[i]);
                else
                    loud = readNumber(words[i], 0, 10);
            }
            _tune.beginPart(find(_recipe.instruments, words[0]), loud, lowest);
        }
        // The text still starts with its bar. A new part must have begun before this, or the bars
        // would go to the one above.
        _tune.addBars(line, text.substr(bar));
    }

    // "at 0..0.3 coin C6,E6,G6 0.4..0.8 x12": ranges and lists are drawn from anew each time.
    void readStrokes(const Words& words) {
        if (words.size() < 5) throw std::runtime_error("should read: at SECONDS INSTRUMENT NOTE LOUDNESS");
        const Instrument& instrument = find(_recipe.instruments, words[2]);
        const auto number = [](std::string_view word) { return readNumber(word, 0, 600); };
        const auto pitch = [](std::string_view word) { return readPitch(word); };
        int times = 1;
        if (words.size() > 5) {
            if (!words[5].starts_with('x')) throw std::runtime_error("unknown: " + std::string(words[5]));
            // A fraction is dropped, and "x0" adds no notes.
            times = static_cast<int>(number(words[5].substr(1)));
        }
        constexpr double UNTIL_IT_ENDS = 100;
        for (; times > 0; --times) {
            // Start, pitch and loudness share one stream of random numbers, so another order of
            // drawing would change the sound. The pitch is drawn in semitones and only then turned
            // into hertz, which spreads it evenly over the scale.
            const double start = draw(words[1], number), semitones = draw(words[3], pitch);
            _recipe.notes.push_back({&instrument, start, UNTIL_IT_ENDS, toHertz(semitones), draw(words[4], number)});
        }
    }

    // First picks one of the choices, then a value within it. For "C6,E6,G6" a draw of 1.7 out of
    // 3 takes E6. A choice without dots has equal limits but still uses up a second number, so
    // turning it into a range does not shift the later draws.
    template <typename Read> double draw(std::string_view word, const Read& read) {
        const Words choices = split(word, ',');
        const double drawn = _chance.between(0, static_cast<double>(choices.size()));
        const std::string_view choice = choices.at(static_cast<std::size_t>(drawn));
        const std::size_t dots = choice.find("..");
        const double low = read(choice.substr(0, dots));
        const double high = dots == choice.npos ? low : read(choice.substr(dots + 2));
        return _chance.between(low, high);
    }

    Recipe& _recipe;
    Chance _chance;
    Tune _tune;
    Instrument* _instrument = nullptr; // The one that is being written.
};

void readFile(const std::filesystem::path& file, Recipe& recipe, std::vector<std::string>& faults) {
    std::ifstream in(file);
    Reader reader(file.stem().string(), recipe);
    int number = 0;
    // Catches the faults of one step, so that a single run lists those of all lines.
    const auto attempt = [&](const auto& work) {
        try {
            work();
        } catch (const std::exception& fault) {
            faults.push_back(file.string() + ':' + std::to_string(number) + ": " + fault.what());
        }
    };
    if (!in) {
        attempt([] { throw std::runtime_error("cannot be read"); });
        return;
    }
    for (std::string line; std::getline(in, line);) {
        ++number;
        // A remark needs a space before its #, which keeps a word such as "C#4" whole.
        const std::size_t remark = line.starts_with('#') ? 0 : line.find(" #");
        attempt([&] { reader.readLine(std::string_view(line).substr(0, remark), number); });
    }
    attempt([&] { reader.playTune(number); });
}

} // namespace

Recipe readRecipe(const std::filesystem::path& file, std::vector<std::string>& faults) {
    Recipe recipe;
    // Comes first, so that the recipe can use its instruments and groups and override its length
    // and room. Tempo, beats and swing belong to the Reader and do not carry over.
    readFile(file.parent_path() / "kitchen.txt", recipe, faults);
    readFile(file, recipe, faults);
    // Checked only without other faults, which may themselves be why notes are lacking.
    if (faults.empty() && (recipe.notes.empty() || recipe.length == 0))
        faults.push_back(file.string() + ": has no notes or no length");
    return recipe;
}

} // namespace sounds
