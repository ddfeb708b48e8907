/*
 * Turns the text of a plan into a Plan, and checks it by acting it out. Plan::read() loads a file
 * and hands its text to Plan::parse(), which feeds one PlanReader line by line. The first word of
 * a line picks a handler, which takes its further words from the same stream. Pet, builds and
 * upgrades are carried out on a trial battle, so a line is judged against the board that the
 * earlier lines left. Errors start without a place, and parse() puts the file and the line in
 * front.
 */
#include "replay/Plan.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/Random.hpp"
#include "base/Strings.hpp"
#include "battle/Battle.hpp"
#include "world/MapLibrary.hpp"

#include <sstream>
#include <string>

namespace {

/// Reads a plan line by line, and tries each line on a battle in which silver and time do not count.
class PlanReader {
public:
    /// Throws a PlanError that does not name the place yet.
    void readLine(const std::string& line) {
        // Without a # find() gives npos, and substr() then keeps the whole line. The new stream
        // also drops the end-of-input state of the line before, which would stop all further
        // reading.
        _words = std::istringstream(line.substr(0, line.find('#')));
        std::string command;
        if (!(_words >> command)) return;

        if (command == "map") {
            readMap();
        } else if (!_trial) {
            // This test stands before the other commands, so their handlers can use _trial and
            // _plan.map without asking whether they exist.
            throw PlanError("a plan begins with its map");
        } else if (command == "pet") {
            readPet();
        } else if (command == "super") {
            _plan.superAttackSteps = number();
        } else if (command == "build") {
            readBuild();
        } else if (command == "upgrade") {
            readUpgrade();
        } else {
            throw PlanError("no line begins with \"" + command + '"');
        }
        // The handler has taken its own words by now, so "upgrade 3 4 5" complains about the 5.
        if (std::string rest; _words >> rest) throw PlanError('"' + rest + "\" is a word too many");
    }

    const Plan& plan() const { return _plan; }

private:
    void readMap() {
        if (_trial) throw PlanError("a plan has only one map");
        const std::string name = word();
        _plan.map = MapLibrary::getInstance().getMap(name);
        if (!_plan.map) throw PlanError("no map is called \"" + name + '"');
        _trial.emplace(*_plan.map, _random);
    }

    void readPet() {
        // A braced list is evaluated from left to right, so the school is read before the tile, as
        // the words stand in the line.
        _plan.pet = {.school = school(), .tile = &tile()};
        if (!_trial->placePet({.school = _plan.pet->school}, *_plan.pet->tile)) {
            throw PlanError("the pet cannot be placed there");
        }
    }

    void readBuild() {
        const Plan::Step step {.kind = Plan::Step::Kind::Build, .school = school(), .tile = &tile()};
        if (!_trial->placeTower(step.school, *step.tile)) throw PlanError("that tile is not free");
        _plan.steps.push_back(step);
    }

    void readUpgrade() {
        const AbstractMapTile& place = tile();
        const Tower* tower = _trial->towerAt(place);
        if (!tower || tower->isPetTower()) throw PlanError("no guardian stands there");
        if (tower->isAtTopLevel()) throw PlanError("that guardian is at its top level");
        // The trial guardian has to rise too, or the level test above would not count the upgrades
        // of earlier lines.
        _trial->instantUpgrade(place);
        _plan.steps.push_back({.kind = Plan::Step::Kind::Upgrade, .school = tower->school(), .tile = &place});
    }

    std::string word() {
        std::string text;
        if (!(_words >> text)) throw PlanError("a word is missing");
        return text;
    }

    int number() {
        const std::string text = word();
        const int value = parseInt(text);
        // Writing the number back must give the same text. This refuses "07", "+7" and "7x", and
        // also a number too large for an int.
        if (value < 0 || toText(value) != text) throw PlanError('"' + text + "\" is no whole number from 0");
        return value;
    }

    School school() {
        const std::string name = word();
        const std::optional<School> found = findSchool(name);
        if (!found) throw PlanError("no school is called \"" + name + '"');
        return *found;
    }

    const AbstractMapTile& tile() {
        // Two statements fix the order, column first. As arguments of one call the two could be
        // read in either order.
        const int column = number();
        const int row = number();
        const AbstractMapTile* found = _plan.map->getGridSpot(column, row);
        if (!found) throw PlanError("that tile is not on the map");
        return *found;
    }

    Plan _plan;
    std::istringstream _words;
    Random _random {0};
    std::optional<Battle> _trial;
};

} // namespace

Plan Plan::parse(std::string_view text, std::string_view fileName) {
    PlanReader reader;
    int lineNumber = 0;
    for (const std::string& line : split(text, "\n")) {
        ++lineNumber;
        try {
            reader.readLine(line);
        } catch (const PlanError& error) {
            throw PlanError(std::string(fileName) + ':' + toText(lineNumber) + ": " + error.what());
        }
    }
    // A text of nothing but comments passes the loop without an error, so the missing map is only
    // noticed here.
    if (!reader.plan().map) throw PlanError(std::string(fileName) + ": it names no map");
    return reader.plan();
}

Plan Plan::read(const std::filesystem::path& file) {
    const std::optional<std::string> text = Files::read(file);
    if (!text) throw PlanError(file.string() + ": it cannot be read");
    return parse(*text, file.string());
}
