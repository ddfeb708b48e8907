// Plays the game's sounds from their recipes, measures them and writes them into files. docs/sounds.md is the manual.
#include "sounds/WavFile.hpp"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <future>
#include <iostream>
#include <optional>

using namespace sounds;
using Path = std::filesystem::path;

static const char* const USAGE = R"(sounds play NAME...            plays sounds of the folder sounds/
sounds write FOLDER [NAME...]  writes them as plain WAV files with a list of their notes, and prints measurements
sounds pack FILE RECIPE        writes one sound as the game reads it
)";

// "rain" means sounds/rain.txt, seen from the current folder; a name with the ending is taken as a
// path.
static Path recipeOf(const std::string& name) {
    return name.ends_with(".txt") ? Path(name) : Path("sounds") / (name + ".txt");
}

static std::vector<std::string> allNames() {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator("sounds"))
        if (entry.path().extension() == ".txt" && entry.path().stem() != "kitchen")
            names.push_back(entry.path().stem());
    // A folder lists its files in no certain order.
    std::ranges::sort(names);
    return names;
}

static bool writeFile(const Path& file, const std::string& bytes) {
    std::ofstream out(file, std::ios::binary);
    out << bytes;
    // Closing writes out what is still buffered, so a full disk shows only after it. That is why
    // the test comes last.
    out.close();
    if (out) return true;
    std::cerr << file.string() + ": cannot be written\n";
    return false;
}

// None when the recipe has faults; they are printed.
static std::optional<Recipe> load(const Path& file) {
    // Faults are gathered rather than thrown one by one, so a single run can show several. Even
    // one of them means no recipe.
    std::vector<std::string> faults;
    Recipe recipe = readRecipe(file, faults);
    for (const std::string& fault : faults) std::cerr << fault + '\n';
    if (!faults.empty()) return {};
    return recipe;
}

static bool playSound(const std::string& name) {
    const std::optional<Recipe> recipe = load(recipeOf(name));
    if (!recipe) return false;
    const std::string wav = toWav(record(*recipe), Packing::Plain);
    std::FILE* const player = popen("aplay -q -", "w"); // From Debian's alsa-utils.
    if (!player) return false;
    std::fwrite(wav.data(), 1, wav.size(), player);
    // Waits until the player has ended, so several names sound one after another. A player that
    // cannot be started also ends with something other than 0.
    return pclose(player) == 0;
}

static bool packSound(const Path& file, const Path& recipeFile) {
    constexpr double LONG = 10; // Seconds. Only the map's music is.
    const std::optional<Recipe> recipe = load(recipeFile);
    // A recipe of exactly 10 seconds is still written plain. With faults in the recipe no file is
    // touched.
    return recipe && writeFile(file, toWav(record(*recipe), recipe->length > LONG ? Packing::Packed : Packing::Plain));
}

// For sheet.py: who plays, from when, how long, how high, how loud.
static std::string notesOf(const Recipe& recipe) {
    std::string text;
    for (const auto& [name, instrument] : recipe.instruments) {
        for (const Note& note : recipe.notes) {
            // Notes are matched by the address of their instrument, so they must point into this
            // very recipe. Those of a copy would still point at the first one's instruments and
            // give no lines. The lines come out grouped by instrument, each with its name and four
            // numbers.
            if (note.instrument != &instrument) continue;
            text += name;
            for (const double value : {note.start, note.length, note.pitch, note.loud})
                text += ' ' + std::to_string(value);
            text += '\n';
        }
    }
    return text;
}

// Gives the sound's line of the table; an empty one when something went wrong.
static std::string writeSound(const Path& folder, const std::string& name) {
    const std::optional<Recipe> recipe = load(recipeOf(name));
    if (!recipe) return "";
    // Only the bare name is kept: sounds/rain.txt goes to rain.wav and rain.notes in the folder.
    // Two recipes of the same name from different places would share these files.
    const Path file = folder / recipeOf(name).stem();
    const Recording recording = record(*recipe);
    if (!writeFile(file.string() + ".wav", toWav(recording, Packing::Plain))) return "";
    if (!writeFile(file.string() + ".notes", notesOf(*recipe))) return "";
    const Measurements measured = measure(recording);
    char line[200];
    // A line that is too long is cut at the buffer's size. Longer names push the columns to the
    // right.
    std::snprintf(
        line, sizeof line, "%-24s %7.2f %6.1f %9.1f %6.1f %14.3f %6.3f\n", file.stem().c_str(), measured.seconds,
        measured.peak, measured.loudness, measured.phone, measured.silenceBefore, measured.silenceAfter);
    return line;
}

static bool writeSounds(const Path& folder, const std::vector<std::string>& names) {
    // Must come before the threads start, as they write into this folder.
    std::filesystem::create_directories(folder);
    std::vector<std::future<std::string>> lines;
    // Each sound gets a thread of its own, with its own copies of folder and name.
    for (const std::string& name : names) lines.push_back(std::async(std::launch::async, writeSound, folder, name));
    std::printf("%-24s seconds   peak  loudness  phone  silence before, after\n", "");
    bool isWhole = true;
    for (auto& line : lines) {
        // Waits for this sound, so the table follows the order of the names, whichever is done
        // first. An exception from the thread comes out here and travels on to main.
        const std::string text = line.get();
        std::fputs(text.c_str(), stdout);
        // One failure does not end the loop; the lines of the other sounds are still printed.
        isWhole = isWhole && !text.empty();
    }
    return isWhole;
}

// Ends with 0 when all went well, 1 when a sound or file failed and 2 when the words made no
// sense.
int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const std::string verb = words.empty() ? "" : words[0];
    try {
        // Stops at the first sound that fails.
        if (verb == "play" && words.size() > 1) return std::all_of(words.begin() + 1, words.end(), playSound) ? 0 : 1;
        if (verb == "write" && words.size() == 2) return writeSounds(words[1], allNames()) ? 0 : 1;
        if (verb == "write" && words.size() > 2) return writeSounds(words[1], {words.begin() + 2, words.end()}) ? 0 : 1;
        if (verb == "pack" && words.size() == 3) return packSound(words[1], words[2]) ? 0 : 1;
    } catch (const std::filesystem::filesystem_error& fault) {
        std::cerr << fault.what() << '\n';
        return 1;
    }
    // Reached by an unknown verb as well as by a known one with the wrong number of words.
    std::cerr << USAGE;
    return 2;
}
