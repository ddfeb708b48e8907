#include "player/session/AccountSync.hpp"

#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/IPlayerService.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/RecordNames.hpp"

#include <string>
#include <utility>

namespace {

/// The character comes first, since its answer also brings the balance and the items.
constexpr int RELOAD_ORDER[] {AccountPart::CHARACTER, AccountPart::PETS, AccountPart::SNACKS};

/// Every part belongs to the selected character of a login. Without them there is nothing to ask for.
bool canAsk() {
    return LoginInformation::getInstance().loggedIn()
        && SelectedCharacterInformation::getInstance().hasSelectedCharacter();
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
    if (!isOutdated(parts)) return;
    _outdated &= ~parts;
    store();
}

void AccountSync::refresh(int parts, std::function<void()> done) {
    if (!isOutdated(parts) || !canAsk()) {
        done();
        return;
    }
    _callbacks.add(std::move(done));
    const bool isRunning = _wanted != 0;
    _wanted |= parts;
    if (!isRunning) reloadNext();
}

void AccountSync::reloadNext() {
    for (const int part : RELOAD_ORDER) {
        if (!isOutdated(part & _wanted) || !canAsk()) continue;
        SelectedPetInformation& pets = SelectedPetInformation::getInstance();
        IPlayerService::current().reload(part, [this, part, &pets, petId = pets.petId()](const auto& outcome) {
            if (outcome.kind != IPlayerService::Outcome::Kind::Complete) {
                finish();
                return;
            }
            markFresh(part);
            // The service names the pet that has played last. The player may have chosen another one since.
            if (part == AccountPart::PETS && !petId.empty()) pets.selectPetByPetId(petId);
            reloadNext();
        });
        return;
    }
    finish();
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
