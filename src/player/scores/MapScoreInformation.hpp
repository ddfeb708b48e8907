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
///
/// The service's lists replace the device's. A best score that never reached the service would be lost that way, so it
/// waits on the device for its user, whoever logs in meanwhile, until a list from the service is as good.
class MapScoreInformation {
public:
    static MapScoreInformation& getInstance();

    /// It is 0 for a map without a score.
    int getMapScore(std::string_view mapId) const;
    /// Sets and stores the score. The caller has checked that it is a new best.
    void setMapScore(std::string_view mapId, int score);

    /// Gives a pet, or NO_PETS_SCORE_ID, its list from the service. The new list counts only once it is selected.
    void addPetMapScoreData(std::string_view scoreId, std::vector<MapScoreData> scores);
    /// Selects this list and stores all lists. An id without a list changes nothing.
    void setSelectedPet(std::string_view scoreId);
    /// Stores all lists. Call it after adding some, because the selection may follow much later: a player who has
    /// borrowed a pet for the running map keeps it until the map ends.
    void updateStoredScores() const;
    /// Drops the lists of the logged-in player. The selection stays.
    void clearPetMapScoreData() { _petScores.clear(); }

    /// Reads the logged-out list and the unsaved scores from the device, and selects that list.
    void restoreLoggedOutMapScores();
    /// Adds the lists that the player record holds. The selection stays.
    void restorePetMapScores(const LocalRecord& playerRecord);

private:
    using Scores = std::vector<MapScoreData>;
    /// By the id of a pet, or NO_PETS_SCORE_ID.
    using ScoreLists = std::map<std::string, Scores, std::less<>>;

    MapScoreInformation() = default;
    void storePetScores() const;
    void storeLoggedOutScores() const;
    /// The best scores of the user who logged in last that the service has not confirmed.
    ScoreLists& unsavedScores();
    void storeUnsavedScores() const;

    std::map<std::string, std::shared_ptr<Scores>, std::less<>> _petScores;
    std::shared_ptr<Scores> _loggedOutScores = std::make_shared<Scores>();
    /// It is never null. It keeps a list alive that has been replaced since it was selected.
    std::shared_ptr<Scores> _selected = _loggedOutScores;
    /// It is empty while the logged-out list is selected.
    std::string _selectedId;
    std::map<std::string, ScoreLists> _unsavedScoresByUser;
};
