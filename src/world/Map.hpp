#pragma once

#include "world/EnemyWave.hpp"
#include "world/MapLayout.hpp"
#include "world/School.hpp"

#include <span>
#include <string>
#include <string_view>
#include <vector>

/// What is written down about a map. See docs/maps.md for the meaning of each value.
struct MapDefinition {
    std::string mapName {};
    std::string debugName {};
    std::string captionText {};
    std::string worldName {};
    std::string tileset {};
    int challenge = 1;
    int startEnemyChallenge = 0;
    int endEnemyChallenge = 0;
    int startingSilver = 0;
    int superCooldownSeconds = 0;
    int goldScore = 0;
    int silverScore = 0;
    int bronzeScore = 0;
    int consolationScore = 0;
    std::vector<School> towerList {};
    std::vector<std::string> requirementList {};
    std::vector<EnemyWave> waveList {};
    std::string layout {};
    bool hasTutorial = false;
};

/// One playable map: its tiles, waves, guardians and medals. It never changes, so any number of battles can share it.
class Map : public MapLayout {
public:
    /// Throws a LayoutError when the layout cannot be played.
    explicit Map(MapDefinition definition);

    const MapDefinition& definition() const { return _definition; }
    const std::string& mapName() const { return _definition.mapName; }
    /// The key of the map in requirements, scores and records.
    const std::string& debugName() const { return _definition.debugName; }
    const std::string& captionText() const { return _definition.captionText; }
    const std::string& worldName() const { return _definition.worldName; }
    const std::string& tileset() const { return _definition.tileset; }
    bool hasTutorial() const { return _definition.hasTutorial; }

    /// The difficulty, 1 to 7.
    int challenge() const { return _definition.challenge; }
    std::string_view challengeText() const;
    int startingSilver() const { return _definition.startingSilver; }
    /// The frames in which the super attack charges.
    int superCooldown() const;
    /// The schools that are on sale here.
    const std::vector<School>& towerList() const { return _definition.towerList; }

    const std::vector<EnemyWave>& waveList() const { return _definition.waveList; }
    int waveCount() const { return static_cast<int>(waveList().size()); }
    int startEnemyChallenge() const { return _definition.startEnemyChallenge; }
    int endEnemyChallenge() const { return _definition.endEnemyChallenge; }
    /// Each kind of monster that the waves hold, in the order of first appearance.
    std::vector<const EnemyDefinition*> enemyList() const;

    int goldScore() const { return _definition.goldScore; }
    int silverScore() const { return _definition.silverScore; }
    int bronzeScore() const { return _definition.bronzeScore; }
    /// Returns "gold", "silver", "bronze" or an empty text.
    std::string_view findMedal(int score) const;
    /// The score of the next better medal. From gold on it stays the score of gold.
    int findNextMedalScore(int score) const;
    bool hasConsolationPrize(int score) const;

    /// The keys of the maps that must be completed first.
    const std::vector<std::string>& requirementList() const { return _definition.requirementList; }
    /// Returns true when the map is unlocked for a player who has completed the maps with these keys.
    bool checkLockStatus(std::span<const std::string> completedMaps) const;

private:
    MapDefinition _definition;
};
