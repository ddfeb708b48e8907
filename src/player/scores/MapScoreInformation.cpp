/*
 * Keeps the best scores in memory and mirrors them in the local records. Lookups and new scores go
 * through _selected, which shares its list with _loggedOutScores or with an entry of _petScores. A
 * new score for a selected owner is also filed as unsaved, and addPetMapScoreData() later merges
 * it into the service's list or drops it. Unsaved scores are keyed by loggedOutUserName, so that
 * name has to be right before scores are restored, added or set.
 */
#include "player/scores/MapScoreInformation.hpp"

#include "framework/SharedObjectManager.hpp"
#include "player/records/LastIndex.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/RecordNames.hpp"

#include <algorithm>
#include <cstddef>
#include <utility>

namespace {

// Three parallel lists in the player record: the owners, and for each of them the maps and the scores.
constexpr std::string_view OWNERS = "mapScorePetNames";
constexpr std::string_view MAPS_OF_OWNERS = "mapScoreNames";
constexpr std::string_view SCORES_OF_OWNERS = "mapScores";

// Two parallel lists in the logged-out record.
constexpr std::string_view LOGGED_OUT_MAPS = "loggedOutMapScoreNames";
constexpr std::string_view LOGGED_OUT_SCORES = "loggedOutMapScores";

// In the logged-out record: for each user an object with one for each owner, which holds the score of each map.
constexpr std::string_view UNSAVED_SCORES_BY_USER = "unsavedMapScoresByUser";
// Earlier versions of the game kept those of the last user only.
constexpr std::string_view UNSAVED_SCORES = "unsavedMapScores";

// A missing field or a value of another type reads as one shared empty list, so callers can loop
// without a check.
const RecordValue::List& listIn(const RecordValue& value) {
    static const RecordValue::List EMPTY;
    const auto* const list = value.as<RecordValue::List>();
    return list ? *list : EMPTY;
}

const RecordValue::Fields& fieldsIn(const RecordValue& value) {
    static const RecordValue::Fields EMPTY;
    const auto* const fields = value.as<RecordValue::Fields>();
    return fields ? *fields : EMPTY;
}

int scoreIn(const std::vector<MapScoreData>& scores, std::string_view mapId) {
    const int index = lastIndexOf(scores, &MapScoreData::name, mapId);
    return index < 0 ? 0 : scores[index].score;
}

// Overwrites without comparing, so a lower score would replace a higher one. The callers decide
// which is better.
void setScoreIn(std::vector<MapScoreData>& scores, std::string_view mapId, int score) {
    const int index = lastIndexOf(scores, &MapScoreData::name, mapId);
    if (index < 0) {
        scores.push_back({.name = std::string(mapId), .score = score});
    } else {
        scores[index].score = score;
    }
}

/// One member of every entry, from the last entry to the first.
template <class Member> RecordValue column(const std::vector<MapScoreData>& scores, Member member) {
    // Names and scores are both written back to front, so equal positions still belong together:
    // maps a, b with 5, 9 become b, a with 9, 5.
    RecordValue::List list;
    for (auto entry = scores.rbegin(); entry != scores.rend(); ++entry) list.push_back({(*entry).*member});
    return {std::move(list)};
}

/// In a damaged record one list may be shorter than the other.
std::vector<MapScoreData> readScores(const RecordValue& storedMaps, const RecordValue& storedScores) {
    const RecordValue::List& maps = listIn(storedMaps);
    const RecordValue::List& points = listIn(storedScores);
    std::vector<MapScoreData> scores;
    for (std::size_t i = 0; i < std::min(maps.size(), points.size()); ++i) {
        scores.push_back({.name = maps[i].textOr(""), .score = points[i].integerOr(0)});
    }
    return scores;
}

/// The scores of each owner.
using ScoresByOwner = std::map<std::string, std::vector<MapScoreData>, std::less<>>;

// An owner without maps gets no list, because lists[owner] is created only when a score is put in.
// The result is therefore empty unless at least one score was stored, and
// restoreLoggedOutMapScores() relies on that.
ScoresByOwner readScoreLists(const RecordValue& stored) {
    ScoresByOwner lists;
    for (const auto& [owner, scores] : fieldsIn(stored))
        for (const auto& [mapId, score] : fieldsIn(scores)) setScoreIn(lists[owner], mapId, score.integerOr(0));
    return lists;
}

RecordValue convertScoreLists(const ScoresByOwner& lists) {
    RecordValue::Fields owners;
    for (const auto& [owner, scores] : lists) {
        RecordValue::Fields maps;
        for (const MapScoreData& best : scores) maps.emplace(best.name, RecordValue {best.score});
        if (!maps.empty()) owners.emplace(owner, RecordValue {std::move(maps)});
    }
    return {std::move(owners)};
}

} // namespace

MapScoreInformation& MapScoreInformation::getInstance() {
    static auto& instance = *new MapScoreInformation;
    return instance;
}

int MapScoreInformation::getMapScore(std::string_view mapId) const {
    return scoreIn(*_selected, mapId);
}

void MapScoreInformation::setMapScore(std::string_view mapId, int score) {
    setScoreIn(*_selected, mapId, score);
    // Without an id the logged-out list is selected, which no list from the service replaces, so
    // its scores need no unsaved copy.
    if (!_selectedId.empty()) {
        setScoreIn(unsavedScores()[_selectedId], mapId, score);
        storeUnsavedScores();
    }
    updateStoredScores();
}

void MapScoreInformation::addPetMapScoreData(std::string_view scoreId, std::vector<MapScoreData> scores) {
    ScoreLists& allUnsaved = unsavedScores();
    if (const auto found = allUnsaved.find(scoreId); found != allUnsaved.end()) {
        Scores& unsaved = found->second;
        // This has to come before the merge below, which makes the scores equal and would so cause
        // every entry to be erased. With 900 unsaved, a 700 from the service keeps the entry and a
        // 900 drops it. A map that the service does not list counts as 0.
        std::erase_if(unsaved, [&](const MapScoreData& best) { return best.score <= scoreIn(scores, best.name); });
        for (const MapScoreData& best : unsaved) setScoreIn(scores, best.name, best.score);
        storeUnsavedScores();
    }
    _petScores.insert_or_assign(std::string(scoreId), std::make_shared<Scores>(std::move(scores)));
}

void MapScoreInformation::setSelectedPet(std::string_view scoreId) {
    const auto found = _petScores.find(scoreId);
    if (found == _petScores.end()) return;
    _selected = found->second;
    _selectedId = scoreId;
    updateStoredScores();
}

MapScoreInformation::ScoreLists& MapScoreInformation::unsavedScores() {
    return _unsavedScoresByUser[LoginInformation::getInstance().loggedOutUserName];
}

void MapScoreInformation::restoreLoggedOutMapScores() {
    if (const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA)) {
        *_loggedOutScores = readScores(record->get(LOGGED_OUT_MAPS), record->get(LOGGED_OUT_SCORES));
        // column() stored them back to front, so this brings back their earlier order.
        std::ranges::reverse(*_loggedOutScores);
        for (const auto& [user, lists] : fieldsIn(record->get(UNSAVED_SCORES_BY_USER)))
            _unsavedScoresByUser[user] = readScoreLists(lists);
        if (ScoreLists earlier = readScoreLists(record->get(UNSAVED_SCORES)); !earlier.empty()) {
            // Takes the place of what the loop above read for this user. Storing then removes the
            // old field, so the next start does not repeat this.
            unsavedScores() = std::move(earlier);
            // They are stored under their user's name now, because the next login may be somebody else's.
            storeUnsavedScores();
        }
    }
    _selected = _loggedOutScores;
    _selectedId.clear();
}

void MapScoreInformation::restorePetMapScores(const LocalRecord& playerRecord) {
    const RecordValue::List& owners = listIn(playerRecord.get(OWNERS));
    const RecordValue::List& maps = listIn(playerRecord.get(MAPS_OF_OWNERS));
    const RecordValue::List& scores = listIn(playerRecord.get(SCORES_OF_OWNERS));
    // Runs from the last owner to the first, so of two entries for one owner the first wins. The
    // shortest list sets the count, and a count of 0 ends the loop before the unsigned index is
    // used.
    for (std::size_t i = std::min({owners.size(), maps.size(), scores.size()}); i-- > 0;) {
        _petScores[owners[i].textOr("")] = std::make_shared<Scores>(readScores(maps[i], scores[i]));
    }
}

void MapScoreInformation::updateStoredScores() const {
    // The login decides which record is written, not the selection: a logged-out list that is
    // still selected after a login is not stored here.
    if (LoginInformation::getInstance().loggedIn()) {
        storePetScores();
    } else {
        storeLoggedOutScores();
    }
}

void MapScoreInformation::storePetScores() const {
    const auto record = openRecord(SHARED_OBJECT_PLAYER_INFO);
    // With no lists in memory, as after clearPetMapScoreData(), the record keeps those it has
    // instead of getting empty ones.
    if (!record || _petScores.empty()) return;
    RecordValue::List owners;
    RecordValue::List maps;
    RecordValue::List points;
    for (const auto& [owner, scores] : _petScores) {
        owners.push_back({owner});
        maps.push_back(column(*scores, &MapScoreData::name));
        points.push_back(column(*scores, &MapScoreData::score));
    }
    record->set(OWNERS, {std::move(owners)});
    record->set(MAPS_OF_OWNERS, {std::move(maps)});
    record->set(SCORES_OF_OWNERS, {std::move(points)});
}

void MapScoreInformation::storeLoggedOutScores() const {
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    record->set(LOGGED_OUT_MAPS, column(*_loggedOutScores, &MapScoreData::name));
    record->set(LOGGED_OUT_SCORES, column(*_loggedOutScores, &MapScoreData::score));
}

void MapScoreInformation::storeUnsavedScores() const {
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    RecordValue::Fields users;
    for (const auto& [user, lists] : _unsavedScoresByUser) users.emplace(user, convertScoreLists(lists));
    record->set(UNSAVED_SCORES_BY_USER, {std::move(users)});
    // If it stayed, the next restore would put these old scores in place of the user's newer ones.
    record->remove(UNSAVED_SCORES);
}
