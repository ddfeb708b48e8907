#include "player/session/AccountSync.hpp"

#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/RecordNames.hpp"

#include <utility>

namespace {

constexpr int RELOAD_ORDER[] {AccountPart::ITEMS, AccountPart::PETS, AccountPart::SNACKS};

/// After a failure, a screen that only shows the account does not ask again for so long.
constexpr double PAUSE_AFTER_FAILURE = 60'000; // Milliseconds.

/// What the present player has. The crowns and items are there without a character, too.
int existingParts() {
    if (!LoginInformation::getInstance().loggedIn()) return 0;
    if (!SelectedCharacterInformation::getInstance().hasSelectedCharacter()) return AccountPart::ITEMS;
    return AccountPart::ITEMS | AccountPart::PETS | AccountPart::SNACKS;
}

} // namespace

AccountSync& AccountSync::getInstance() {
    static auto& instance = *new AccountSync;
    return instance;
}

void AccountSync::beginChange(int parts) {
    if (parts == 0) return;
    _changing = parts;
    store();
    // The note is on the disk before the request leaves, since the game may be killed while it waits.
    Device::current().records().flushAll();
}

void AccountSync::endChange() {
    if (std::exchange(_changing, 0) != 0) store();
}

void AccountSync::loseChange() {
    _outdated |= std::exchange(_changing, 0);
}

void AccountSync::markOutdated(int parts) {
    _outdated |= parts;
    store();
}

void AccountSync::markFresh(int parts) {
    if ((_outdated & parts) == 0) return;
    _outdated &= ~parts;
    store();
}

bool AccountSync::isOutdated(int parts) const {
    return (_outdated & parts & existingParts()) != 0;
}

void AccountSync::refresh(int parts, AccountUse use, std::function<void()> done) {
    const bool isRunning = _wanted != 0;
    const bool isTooSoon = !isRunning && use == AccountUse::Show && hasJustFailed();
    if (!isOutdated(parts) || isTooSoon) {
        done();
        return;
    }
    _callbacks.add(std::move(done));
    _wanted |= parts;
    if (!isRunning) reloadNext();
}

void AccountSync::reloadNext() {
    for (const int part : RELOAD_ORDER) {
        if (!isOutdated(part & _wanted)) continue;
        IPlayerService::current().reload(part, [this, part](const IPlayerService::Outcome& outcome) {
            if (outcome.kind == IPlayerService::Outcome::Kind::Complete) {
                markFresh(part);
                reloadNext();
            } else {
                noteFailure(outcome);
                finish();
            }
        });
        return;
    }
    finish();
}

void AccountSync::noteFailure(const IPlayerService::Outcome& outcome) {
    _failedAt = Device::current().clock().runTime();
    // The reason for a refusal has been recorded by the receiver.
    if (outcome.kind == IPlayerService::Outcome::Kind::NoConnection)
        ErrorTracker::getInstance().setError(ErrorCodes::SERVER_CONNECTION, outcome.message);
}

bool AccountSync::hasJustFailed() const {
    return _failedAt && Device::current().clock().runTime() - *_failedAt < PAUSE_AFTER_FAILURE;
}

void AccountSync::finish() {
    _wanted = 0;
    // A new list of pets has dropped their art.
    SelectedPetInformation::getInstance().loadSelectedPetGraphics(
        [callbacks = std::exchange(_callbacks, {})]() mutable { callbacks.callAll(); });
}

void AccountSync::store() const {
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::OUTDATED_PARTS, {_outdated | _changing});
}
