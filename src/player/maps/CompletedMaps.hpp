#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// The maps that the players of this device have completed. Every change goes into the local records.
///
/// The service owns the list of each user's maps. A win that it has not listed yet waits here for its owner, whoever
/// logs in meanwhile. A win without an owner goes to the next user who logs in.
class CompletedMaps {
public:
    using MapIds = std::vector<std::string>;

    /// The maps of the user who is logged in. Without a login, those of the last user and what was won since.
    const MapIds& all() const { return _all; }
    /// Those wins of the present player that the service has not listed, in their order.
    const MapIds& unlisted() const;

    /// Adds a win of the present player. Returns false when it is known already.
    bool add(std::string_view mapId);
    /// Undoes an add() that has returned true.
    void takeBack(std::string_view mapId);

    /// This user has logged in, and has these maps at the service. The wins without an owner are theirs now, but those
    /// of an unknown user wait for the next known one.
    void beginLogin(std::string_view userName, MapIds listed);
    /// The login that the device has stored goes on, with the maps that were stored with it.
    void resumeLogin(std::string_view userName, MapIds stored);
    /// The service has listed the user's maps again.
    void setListed(MapIds mapIds);
    /// What is won from now on has no owner until the next login.
    void forgetOwner();

    /// Reads what is on the device. While storage is off, the maps in memory stay.
    void restore();

private:
    void setOwner(std::string_view userName);
    /// Puts all() together anew, and stores it.
    void combine();
    void store() const;

    /// The user to whom the next win belongs. It is empty while that is whoever logs in next.
    std::string _owner;
    std::map<std::string, MapIds, std::less<>> _unlistedByOwner;
    /// What the present player had before the wins in unlisted().
    MapIds _earlier;
    MapIds _all;
};
