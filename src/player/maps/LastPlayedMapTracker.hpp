#pragma once

#include <string>

/// The world and the map on which map selection opens for one user. The device keeps them for every user name.
///
/// Without a record, or with one whose map no longer exists, the place is the first map. While storage is off nothing
/// is kept.
class LastPlayedMapTracker {
public:
    /// Reads the user's record. The map library must be loaded.
    explicit LastPlayedMapTracker(std::string userName);

    int lastPlayedWorld() const { return _world; }
    /// The place of the map within its world, 0 to 3.
    int lastPlayedMap() const { return _map; }
    /// Writes the place to the device at once.
    void setLastPlayed(int world, int map);

private:
    std::string _userName;
    int _world = 0;
    int _map = 0;
};
