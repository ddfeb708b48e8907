#pragma once

#include "platform/storage/LocalRecord.hpp"
#include "player/records/MapScoreData.hpp"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// The best score on each map. A logged-in player has one list for each pet and one under NO_PETS_SCORE_ID. Play
/// without a login has a list of its own. Lookups and new scores go to the selected list.
class MapScoreInformation {
public:
    static MapScoreInformation& getInstance();

    /// It is 0 for a map without a score.
    int getMapScore(std::string_view mapId) const;
    /// Sets and stores the score. The caller has checked that it is a new best.
    void setMapScore(std::string_view mapId, int score);

    /// Gives a pet, or NO_PETS_SCORE_ID, its list. The new list counts only once it is selected.
    void addPetMapScoreData(std::string_view scoreId, std::vector<MapScoreData> scores);
    /// Selects this list and stores all lists. An id without a list changes nothing.
    void setSelectedPet(std::string_view scoreId);
    /// Drops the lists of the logged-in player. The selection stays.
    void clearPetMapScoreData() { _petScores.clear(); }

    /// Reads the logged-out list from the device and selects it.
    void restoreLoggedOutMapScores();
    /// Adds the lists that the player record holds. The selection stays.
    void restorePetMapScores(const LocalRecord& playerRecord);

private:
    using Scores = std::vector<MapScoreData>;

    MapScoreInformation() = default;
    void updateStoredScores() const;
    void storePetScores() const;
    void storeLoggedOutScores() const;

    std::map<std::string, std::shared_ptr<Scores>, std::less<>> _petScores;
    std::shared_ptr<Scores> _loggedOutScores = std::make_shared<Scores>();
    /// It is never null. It keeps a list alive that has been replaced since it was selected.
    std::shared_ptr<Scores> _selected = _loggedOutScores;
};
