#pragma once

#include "base/Callbacks.hpp"
#include "player/session/IPlayerService.hpp"

#include <functional>
#include <optional>

/// The parts of the account of which the device keeps a copy. A set of them is written ITEMS | PETS.
namespace AccountPart {

/// The account's crowns and items.
inline constexpr int ITEMS = 1;
/// The energy of a game that has begun. The service takes it even for a game for prizes, which costs none. If no result
/// of a training follows, the service gives it back with the next game or the next list of pets.
inline constexpr int OPEN_GAME = 8;
/// The selected character's pets and energy.
inline constexpr int PETS = 2 | OPEN_GAME;
/// The selected character's snacks.
inline constexpr int SNACKS = 4;

} // namespace AccountPart

/// What somebody needs the account for.
enum class AccountUse {
    /// The old copy will do for a while, so for a minute after a failure the service is not asked again.
    Show,
    /// The player is about to spend crowns or snacks, so the service is always asked.
    Spend,
};

/// Keeps the device's copy of the account in step with the service.
///
/// A call that changes the account is sent once. When its answer is lost, when it is cancelled or when the game is
/// killed meanwhile, nobody knows whether the service has carried it out. Before the request leaves, the device
/// therefore notes what may change, and it removes the note when an answer has brought that. After a refusal the note
/// stays, too: the player would not have asked if the copy had been right. Whoever shows or sells such data calls
/// refresh() first, which asks the service for what is in doubt:
///
///     AccountSync::getInstance().refresh(AccountPart::PETS, AccountUse::Show, whileActive([this] { showPets(); }));
///
/// When no answer comes, whoever only shows the data may go on with the old copy. Whoever sells must not, since the
/// player may have paid already. A screen leaves this to FadingScreen, and names in its ScreenTraits what it needs.
///
/// The receivers of the calls write the notes. The notes belong to the login, and come back with it after a restart.
class AccountSync {
public:
    static AccountSync& getInstance();

    // The outcome of a call.

    /// A request that may change these parts is about to leave. Only one is on the wire at a time.
    void beginChange(int parts);
    /// The copy holds what the request has changed.
    void endChange();
    /// No answer has told what the request has changed.
    void loseChange();

    // What is in doubt.

    void markOutdated(int parts);
    /// The copy was replaced by what the service has, or was dropped.
    void markFresh(int parts);
    /// Whether one of the parts is in doubt. A request on the wire does not count yet, nor does what the present player
    /// does not have: an account while nobody is logged in, or pets and snacks while no character is selected.
    bool isOutdated(int parts) const;
    /// Fetches those of the parts that are in doubt, one after the other, and then calls back. With nothing to ask for,
    /// that is at once. After a failure the copy stays as it is, in doubt, and ErrorTracker holds the reason.
    void refresh(int parts, AccountUse use, std::function<void()> done);

private:
    AccountSync() = default;

    void reloadNext();
    void noteFailure(const IPlayerService::Outcome& outcome);
    /// Whether the last refresh has failed so recently that another one would only keep the player waiting.
    bool hasJustFailed() const;
    void finish();
    void store() const;

    int _outdated = 0;
    /// What the request on the wire may change.
    int _changing = 0;

    /// The parts that the running refresh is to fetch. It is 0 while none runs.
    int _wanted = 0;
    Callbacks<> _callbacks;
    /// The run time of the last failure.
    std::optional<double> _failedAt;
};
