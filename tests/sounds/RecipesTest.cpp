/*
 * Renders the sound recipes in memory and measures them against the table of recordings and fixed
 * limits for level, silence and fading. Recipes go from readRecipe() through record() to measure()
 * or toWav(). Faults land in a list that the caller passes in, so a test has to look at that list
 * before it relies on the recipe; the last test checks the wording and line number of each fault.
 */
#include "sounds/WavFile.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

namespace {

using namespace sounds;

const std::filesystem::path FOLDER = SOUNDS_FOLDER;

struct Row {
    std::string name;
    double seconds = 0;
};

// One row for each recording; a name that shares the recording of an earlier or later one says so in its description.
std::vector<Row> recordings() {
    std::ifstream table(FOLDER / "sounds.tsv");
    std::vector<Row> rows;
    std::string line;
    std::getline(table, line); // The heads of the columns.
    while (std::getline(table, line)) {
        std::istringstream cells(line);
        std::string id, name, data, seconds;
        std::getline(cells, id, '\t');
        std::getline(cells, name, '\t');
        std::getline(cells, data, '\t');
        std::getline(cells, seconds, '\t');
        if (line.find("the same recording as") == line.npos) rows.push_back({name, std::stod(seconds)});
    }
    return rows;
}

// What somebody with good ears would notice at once: see "Checking a sound" in docs/sounds.md.
TEST(Recipes, EverySoundKeepsToTheGuide) {
    const std::set<std::string> swelling {"instantKill", "megabombActive", "shieldActivates"};
    const std::vector<Row> rows = recordings();
    // Guards the loop: with an empty or shortened table it would pass without having checked every
    // sound.
    ASSERT_EQ(rows.size(), 37);
    for (const Row& row : rows) {
        SCOPED_TRACE(row.name);
        std::vector<std::string> faults;
        const Recipe recipe = readRecipe(FOLDER / (row.name + ".txt"), faults);
        for (const std::string& fault : faults) ADD_FAILURE() << fault;
        // A recipe with faults is not measured, but the remaining rows still are.
        if (!faults.empty()) continue;
        const Measurements measured = measure(record(recipe));
        EXPECT_NEAR(measured.seconds, row.seconds, .001);
        EXPECT_LT(measured.peak, -1.5);
        EXPECT_NEAR(measured.loudness, recipe.group.loudness, .5); // A sound that is rounded off too much misses it.
        EXPECT_GE(measured.phone, -6);
        EXPECT_LE(measured.silenceBefore, swelling.contains(row.name) ? .06 : .01);
        // A third of the length, but at least a tenth of a second: a sound of .2 seconds may end
        // in .1 of silence, one of 3 seconds in 1.
        EXPECT_LE(measured.silenceAfter, std::max(.1, row.seconds / 3));
    }
}

TEST(Recipes, SoundsMakeRoomForTheNext) {
    // From the given second on, what is left of a sound must be quieter than the whole by more
    // than the drop.
    constexpr struct {
        std::string_view name;
        double seconds;
        double drop; // LU.
    } CASES[] {
        // They are heard up to ten times a second, over each other.
        {"enemyHit", .2, 20},
        {"dazidiTower", .2, 20},
        {"streamShoot", .2, 20},
        // The earliest medal is shown so long after the fanfare has begun, and has a flourish of its own.
        {"level_complete", 2.9, 8},
    };
    for (const auto& [name, seconds, drop] : CASES) {
        std::vector<std::string> faults;
        Recording sound = record(readRecipe(FOLDER / (std::string(name) + ".txt"), faults));
        const double whole = measure(sound).loudness;
        // Cuts off the beginning. The minimum keeps the end of the range inside the recording when
        // the sound is shorter than the cut, in which case nothing is left.
        sound.frames.erase(
            sound.frames.begin(), sound.frames.begin() + std::min<long>(sound.frames.size(), seconds * RATE));
        EXPECT_LT(measure(sound).loudness, whole - drop) << name;
    }
}

TEST(Recipes, ARecipeAlwaysGivesTheSameBytes) {
    std::vector<std::string> faults;
    // Reads and renders the recipe anew at each call, so the comparison covers the whole way from
    // text to bytes.
    const auto bytes = [&] { return toWav(record(readRecipe(FOLDER / "winMedal.txt", faults)), Packing::Packed); };
    EXPECT_TRUE(bytes() == bytes());
}

TEST(Recipes, EachFaultIsNamedWithItsFileAndLine) {
    struct Case {
        const char *line, *fault;
    };
    // These become the lines of a single file, so their order matters: the "noise last" and "pot
    // |" lines come before any instrument or section is open, while "instrument lamp" opens one
    // for the ring and noise lines after it. A null fault marks a line that is accepted when read.
    constexpr Case CASES[] {
        {"grop event", "unknown: grop"},
        {"group events", "unknown: events"},
        {"length long", "not a number: long"},
        {"length", "says too little: length"},
        {"at 0 pott C4 1", "unknown: pott"},
        {"at 0 pot H4 1", "not a note: H4"},
        {"at 0 pot C 1", "has no octave: C"},
        {"at 0 pot C4", "should read: at SECONDS INSTRUMENT NOTE LOUDNESS"},
        {"at 0 pot C4 1 twice", "unknown: twice"},
        {"noise last 0.1", "belongs under an instrument"},
        {"pot | x . x . |", "belongs under a section"},
        {"instrument lamp", nullptr},
        {"ring 1:1", "should read PITCH:LOUDNESS:SECONDS: 1:1"},
        {"noise low 90000", "too large or too small: 90000"},
        {"noise low 200>300@.2>400@.1", "times must grow: 200>300@.2>400@.1"},
        {"noise low", "has no value: low"},
        {"section verse", nullptr},
        {"chords | Cx |", nullptr}, // Is noticed when it is played.
        {"order verse", nullptr},
    };
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "faulty-recipe";
    std::filesystem::create_directories(folder);
    // Stands in the same folder and defines the instrument pot, so that the lines with pot fail
    // for their notes and wording, and only pott is unknown.
    std::ofstream(folder / "kitchen.txt") << "group event -19\ninstrument pot\n  noise last .1\n";
    const std::string file = (folder / "faulty.txt").string();
    std::vector<std::string> expected, faults;
    std::ofstream out(file);
    for (int line = 1; const Case& one : CASES) {
        out << one.line << '\n';
        if (one.fault) expected.push_back(file + ':' + std::to_string(line) + ": " + one.fault);
        ++line;
    }
    // Brings the buffered lines to the disk before the recipe is read back.
    out.close();
    // Comes after all the others because the chord is looked at only when the verse is played. The
    // 18 is the place of the chords line in CASES and moves when a case is added before it.
    expected.push_back(file + ":18: not a chord: Cx");
    readRecipe(file, faults);
    EXPECT_EQ(faults, expected);

    faults.clear();
    readRecipe(folder / "missing.txt", faults);
    EXPECT_EQ(faults, std::vector {(folder / "missing.txt").string() + ":0: cannot be read"});
}

} // namespace
