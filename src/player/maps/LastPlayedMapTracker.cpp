/*
 * Keeps one entry for each user name in a single text of the local record. The constructor looks
 * for the user's entry and takes over its place as far as that exists in the map library. A change
 * rewrites the text without the user's old entry and puts the new one at the end. Names are
 * encoded on writing and decoded for comparison, so that they cannot break the separators.
 */
#include "player/maps/LastPlayedMapTracker.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "framework/SharedObjectManager.hpp"
#include "settings/RecordNames.hpp"
#include "world/MapLibrary.hpp"

#include <iterator>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

namespace {

/// Its text holds "name|map|world," for each user, the one written last at the end.
constexpr std::string_view KEY = "lastPlayedMaps";

std::string encodeName(std::string_view name) {
    // The percent sign must go first, or the signs that the other two steps insert would be
    // encoded again.
    return replaceAll(replaceAll(replaceAll(name, "%", "%25"), "|", "%7C"), ",", "%2C");
}

// Any other "%" stays, so a name that was stored without encoding is still found.
std::string decodeName(std::string_view field) {
    // The percent sign comes last here. The name "a%2C" is stored as "a%252C", and decoding "%25"
    // first would turn it into "a,".
    return replaceAll(replaceAll(replaceAll(field, "%2C", ","), "%7C", "|"), "%25", "%");
}

bool belongsTo(std::string_view entry, std::string_view userName) {
    return decodeName(entry.substr(0, entry.find('|'))) == userName;
}

std::vector<std::string> entriesOf(const LocalRecord& record) {
    std::vector<std::string> entries = split(record.get(KEY).textOr(""), ",");
    std::erase(entries, "");
    return entries;
}

bool exists(int world, int map) {
    return world >= 0 && world < std::ssize(MapLibrary::getInstance().worlds()) && map >= 0 && map < MAPS_PER_WORLD;
}

} // namespace

LastPlayedMapTracker::LastPlayedMapTracker(std::string userName) : _userName(std::move(userName)) {
    const std::shared_ptr<LocalRecord> record = openRecord(SHARED_OBJECT_LAST_PLAYED_MAP);
    if (!record) return;
    std::vector<std::string> fields;
    for (const std::string& entry : entriesOf(*record)) {
        // A later entry of the same user overrides an earlier one.
        if (belongsTo(entry, _userName)) fields = split(entry, "|");
    }
    if (fields.size() < 3) return;

    const int map = parseInt(fields[1]);
    const int world = parseInt(fields[2]);
    // World and map are checked separately. With five worlds, "Ann|2|9" names a world that does
    // not exist, so the world stays 0 and map 2 is then checked within world 0.
    if (exists(world, 0)) _world = world;
    if (exists(_world, map)) _map = map;
}

void LastPlayedMapTracker::setLastPlayed(int world, int map) {
    _world = world;
    _map = map;
    const std::shared_ptr<LocalRecord> record = openRecord(SHARED_OBJECT_LAST_PLAYED_MAP);
    if (!record) return;
    std::string text;
    for (const std::string& entry : entriesOf(*record)) {
        if (!belongsTo(entry, _userName)) text += entry + ",";
    }
    // The map stands before the world, as the constructor reads it. From "Ann|0|0,Bob|3|1,", world
    // 1 and map 2 for Ann give "Bob|3|1,Ann|2|1,".
    text += encodeName(_userName) + "|" + toText(map) + "|" + toText(world) + ",";
    record->set(KEY, {text});
}
