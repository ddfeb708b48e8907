/*
 * Keeps the completed maps as two parts: what the player had before, in _earlier, and each owner's
 * unlisted wins. Wins and logins change one of the parts and then go through combine(), which
 * builds _all from both and stores it. An empty owner marks wins that nobody has claimed, and
 * setOwner() hands these to the next known user. A service list replaces _earlier and strikes the
 * wins it contains from the owner's list.
 */
#include "player/maps/CompletedMaps.hpp"

#include "framework/SharedObjectManager.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "settings/RecordNames.hpp"
#include "settings/ServiceCodes.hpp"

#include <algorithm>
#include <set>
#include <utility>

namespace {

using MapIds = CompletedMaps::MapIds;

constexpr std::string_view NOBODY = "";

// In the logged-out record. Earlier versions of the game did not write these fields.
constexpr std::string_view WIN_OWNER = "winOwner";
constexpr std::string_view UNLISTED_WINS = "unlistedWins"; // A list for each owner.

bool contains(const MapIds& mapIds, std::string_view mapId) {
    return std::ranges::find(mapIds, mapId) != mapIds.end();
}

/// The service's lists can be very long, so this must not compare each map with every other.
void removeAll(MapIds& mapIds, const MapIds& removed) {
    // Building the set and looking maps up in it costs n log n steps. The order of mapIds
    // survives, because the set merely decides which entries stay.
    std::set<std::string, std::less<>> kept(mapIds.begin(), mapIds.end());
    for (const std::string& mapId : removed) kept.erase(mapId);
    std::erase_if(mapIds, [&](const std::string& mapId) { return !kept.contains(mapId); });
}

void append(MapIds& mapIds, MapIds added) {
    // Maps that the target already holds are dropped first, so appending B and C to A and B gives
    // A, B, C.
    removeAll(added, mapIds);
    mapIds.insert(mapIds.end(), added.begin(), added.end());
}

} // namespace

const MapIds& CompletedMaps::unlisted() const {
    static const MapIds NONE;
    const auto found = _unlistedByOwner.find(_owner);
    return found == _unlistedByOwner.end() ? NONE : found->second;
}

bool CompletedMaps::add(std::string_view mapId) {
    // That the last user has won the map says nothing about whoever logs in next.
    const bool isListed = _owner != NOBODY && contains(_earlier, mapId);
    // While nobody owns the wins, _earlier is ignored. If the last user had map A and it is won
    // again after the logout, this returns true and A waits for the next user, though all() still
    // shows it once.
    if (isListed || contains(unlisted(), mapId)) return false;
    _unlistedByOwner[_owner].emplace_back(mapId);
    combine();
    return true;
}

void CompletedMaps::takeBack(std::string_view mapId) {
    // This searches the present owner's wins, so the owner must be the same as at the add(). A map
    // that is also in _earlier stays in all().
    std::erase(_unlistedByOwner[_owner], mapId);
    combine();
}

void CompletedMaps::beginLogin(std::string_view userName, MapIds listed) {
    // The owner comes first, because setListed() strikes listed maps from the wins of whoever is
    // the owner then.
    setOwner(userName);
    setListed(std::move(listed));
}

void CompletedMaps::resumeLogin(std::string_view userName, MapIds stored) {
    setOwner(userName);
    // The stored maps can include wins that the service has not listed, since store() writes all
    // of them. So they join _earlier, and the owner's unlisted wins are left as they are.
    append(_earlier, std::move(stored));
    combine();
}

void CompletedMaps::setOwner(std::string_view userName) {
    // The ownerless wins are taken out before the owner changes. For an unknown user the last step
    // puts them back under the same empty name.
    const MapIds withoutOwner = std::exchange(_unlistedByOwner[std::string(NOBODY)], {});
    _owner = isKnownUser(userName) ? userName : NOBODY;
    append(_unlistedByOwner[_owner], withoutOwner);
}

void CompletedMaps::setListed(MapIds mapIds) {
    _earlier = std::move(mapIds);
    removeAll(_unlistedByOwner[_owner], _earlier);
    combine();
}

void CompletedMaps::forgetOwner() {
    _owner = NOBODY;
    // The shown maps stay the same after the logout, while the unlisted wins remain under their
    // owner's name for that user's next login.
    _earlier = _all;
    store();
}

void CompletedMaps::combine() {
    _all = _earlier;
    append(_all, unlisted());
    store();
}

void CompletedMaps::restore() {
    using namespace SharedObjectReader;
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    _all = getMapsCompletedList(*record).value_or(MapIds {});
    _earlier = _all;

    const std::string lastUser = record->get(StoredField::LOGGED_OUT_USER_NAME).textOr("");
    _owner = record->get(WIN_OWNER).textOr(isKnownUser(lastUser) ? lastUser : NOBODY);
    _unlistedByOwner.clear();
    if (const auto* const owners = record->get(UNLISTED_WINS).as<RecordValue::Fields>()) {
        for (const auto& [owner, mapIds] : *owners) _unlistedByOwner[owner] = getTexts(mapIds).value_or(MapIds {});
    } else {
        // Nobody knows which of these maps the service has.
        _unlistedByOwner[_owner] = _all;
    }
}

void CompletedMaps::store() const {
    using SharedObjectReader::convertTexts;
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::MAPS_COMPLETED, convertTexts(_all));
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    record->set(StoredField::MAPS_COMPLETED, convertTexts(_all));
    record->set(WIN_OWNER, {_owner});
    RecordValue::Fields owners;
    for (const auto& [owner, mapIds] : _unlistedByOwner)
        if (!mapIds.empty()) owners.emplace(owner, convertTexts(mapIds));
    // The field is set even without any wins, because restore() takes a missing one to mean that
    // all maps are unlisted.
    record->set(UNLISTED_WINS, {std::move(owners)});
}
