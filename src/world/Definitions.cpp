#include "world/Definitions.hpp"

#include "base/Files.hpp"
#include "base/XmlFields.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/EnemyLibrary.hpp"
#include "world/MapLibrary.hpp"
#include "world/TowerLibrary.hpp"

#include <initializer_list>
#include <optional>
#include <string>
#include <utility>

namespace {

/// One file of definitions, with all that is wrong with it.
class Document {
public:
    explicit Document(const std::filesystem::path& path) : faults(path.filename().string()) {
        const std::optional<std::string> text = Files::read(path);
        if (!text) {
            _failure = path.string() + ": the file cannot be read";
            return;
        }
        try {
            root = readXml(*text, path.filename().string());
        } catch (const XmlError& error) {
            _failure = error.what();
        }
    }

    std::string report() const { return _failure.empty() ? faults.report() : _failure; }

    XmlNode root;
    XmlFaults faults;

private:
    std::string _failure;
};

void throwIfFaulty(std::initializer_list<const Document*> documents) {
    std::string all;
    for (const Document* document : documents) {
        const std::string report = document->report();
        if (!all.empty() && !report.empty()) all += '\n';
        all += report;
    }
    if (!all.empty()) throw DefinitionError(all);
}

/// Any school may turn up on any map, as a pet or as a purchase, and the menus offer all of its levels.
void checkSchoolsAreComplete(const TowerLibrary& library, Document& towers) {
    constexpr int LEVELS = ProjectSettings::maxGuardianLevel();
    for (const School school : GUARDIAN_SCHOOLS) {
        const TowerDefinition* tower = library.getTowerDefinition(school);
        if (tower && tower->numberOfBuildLevels() >= LEVELS) continue;
        towers.faults.add(
            towers.root,
            std::string(schoolName(school)) + " needs a tower with " + std::to_string(LEVELS) + " build levels");
    }
}

} // namespace

DefinitionFiles DefinitionFiles::ofThisRun() {
    const BuildSwitches& build = ProjectSettings::getInstance().build;
    if (build.testing) return {build.testMapFile, build.testEnemyFile, build.testGuardianFile};
    return {Files::resource("data/maps.xml"), Files::resource("data/enemies.xml"), Files::resource("data/towers.xml")};
}

void loadDefinitions(const DefinitionFiles& files) {
    if (MapLibrary::getInstance().loaded()) return;

    Document maps(files.maps), enemies(files.enemies), towers(files.towers);
    // Without one of the files, the others would be full of faults that are none.
    throwIfFaulty({&maps, &enemies, &towers});

    EnemyLibrary enemyLibrary;
    enemyLibrary.parseXML(enemies.root, enemies.faults);
    TowerLibrary towerLibrary;
    towerLibrary.parseXML(towers.root, towers.faults);
    checkSchoolsAreComplete(towerLibrary, towers);
    MapLibrary mapLibrary;
    mapLibrary.parseXML(maps.root, enemyLibrary, maps.faults);
    throwIfFaulty({&maps, &enemies, &towers});

    // Moving a library leaves its monsters and maps where they are, so the pointers to them stay good.
    EnemyLibrary::getInstance() = std::move(enemyLibrary);
    TowerLibrary::getInstance() = std::move(towerLibrary);
    MapLibrary::getInstance() = std::move(mapLibrary);
}
