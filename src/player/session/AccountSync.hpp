#pragma once

#include "base/Callbacks.hpp"

#include <functional>

/// The parts of the account of which the device keeps a copy. A set of them is written CHARACTER | PETS.
namespace AccountPart {

/// The selected character with its energy, and the account's crowns and items.
inline constexpr int CHARACTER = 1;
/// The selected character's pets.
inline constexpr int PETS = 2;
/// The selected character's snacks.
inline constexpr int SNACKS = 4;

} // namespace AccountPart

/// Keeps the device's copy of the account in step with the service.
///
/// A call that changes the account is sent once. When its answer is lost, when it is cancelled or when the game is
/// killed meanwhile, nobody knows whether the service has carried it out. Before the request leaves, the device
/// therefore notes what may change, and it removes the note when the outcome is known. Whoever shows or sells such data
/// calls refresh() first, which asks the service for what is in doubt:
///
///     AccountSync::getInstance().refresh(AccountPart::PETS, whileActive([this] { showPets(); }));
///
/// The receivers of the calls write the notes. The notes belong to the login, and come back with it after a restart.
class AccountSync {
public:
    static AccountSync& getInstance();

    // The outcome of a call.

    /// A request that may change these parts is about to leave. Only one is on the wire at a time.
    void beginChange(int parts);
    /// The copy holds what the request has changed, or the service has refused it.
    void endChange();
    /// Nobody will learn what became of the request.
    void loseChange();

    // What is in doubt.

    void markOutdated(int parts);
    /// The copy was replaced by what the service has, or was dropped.
    void markFresh(int parts);
    /// A request on the wire does not count yet.
    bool isOutdated(int parts) const { return (_outdated & parts) != 0; }
    /// Fetches those of the parts that are in doubt, one after the other, and then calls back. With nothing in doubt,
    /// or nobody logged in, that is at once. After a failure the copy stays as it is, in doubt.
    void refresh(int parts, std::function<void()> done);

private:
    AccountSync() = default;

    void reloadNext();
    void finish();
    void store() const;

    int _outdated = 0;
    /// What the request on the wire may change.
    int _changing = 0;

    /// The parts that the running refresh is to fetch. It is 0 while none runs.
    int _wanted = 0;
    Callbacks<> _callbacks;
};
