#include "service/sequences/StartupServerCalls.hpp"

#include "downloads/DLCLoader.hpp"
#include "framework/SharedObjectManager.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/ContentLoad.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/receivers/SystemInfoReceiver.hpp"
#include "service/sequences/StoredSession.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

namespace {

constexpr std::string_view CONNECTING = "Connecting To Server...";
constexpr std::string_view LOADING_CONTENT = "Loading Content...";
constexpr std::string_view VERIFYING_LOGIN = "Verifying Log In...";

void noteFirstRunReported() {
    storeField(SHARED_OBJECT_SYSTEM_INFO, StoredField::HAS_RUN_BEFORE, {true});
}

} // namespace

void StartupServerCalls::makeCalls() {
    _callCounter = std::make_shared<std::size_t>(0);
    checkNextCall();
}

std::function<void()> StartupServerCalls::nextStep() {
    return [this, run = std::weak_ptr(_callCounter)] {
        if (!run.expired()) checkNextCall();
    };
}

void StartupServerCalls::checkNextCall() {
    static constexpr void (StartupServerCalls::*STEPS[])() {
        &StartupServerCalls::fetchSystemInfo, &StartupServerCalls::checkStoredSession,
        &StartupServerCalls::loadPetArt,      &StartupServerCalls::loadTestInventory,
        &StartupServerCalls::loadCatalogue,   &StartupServerCalls::reportFirstRun,
        &StartupServerCalls::finish,
    };
    const auto step = STEPS[(*_callCounter)++];
    (this->*step)();
}

void StartupServerCalls::fetchSystemInfo() {
    _loadingText = CONNECTING;
    const auto goOffline = [this] {
        ProjectSettings::getInstance().hasWebServerConnection = false;
        finish();
    };
    BrackleRequester::makeGetSystemInfoCall(_call.receiver<SystemInfoReceiver>({
        .complete = nextStep(),
        .ioError = goOffline,
        .failed = [this] { finish(); },
    }));
}

void StartupServerCalls::checkStoredSession() {
    const std::optional<LoginData> stored = StoredSession::findReusable();
    if (!stored) {
        SharedObjectManager::getInstance().clearObject(SHARED_OBJECT_PLAYER_INFO);
        _loadingText = LOADING_CONTENT;
        loadContent(&DLCLoader::restoreOfflineGraphics, nextStep());
        return;
    }
    const auto logOut = [this] {
        LoginInformation::getInstance().clearLogin();
        checkNextCall();
    };
    const auto receiver = _call.receiver<ValidLoginReceiver>({
        .complete = [this] { takeUpStoredSession(); },
        .refused = logOut,
        .failed = nextStep(),
    });
    BrackleRequester::makeIsValidCall(stored->sessionId, stored->clientSessionId, receiver);
}

void StartupServerCalls::takeUpStoredSession() {
    if (StoredSession::restorePlayer()) {
        loadContent(&DLCLoader::loadAll, nextStep());
    } else {
        checkNextCall();
    }
}

void StartupServerCalls::loadPetArt() {
    _loadingText = LOADING_CONTENT;
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    if (pet.hasPet()) {
        pet.loadSelectedPetGraphics(nextStep());
    } else {
        checkNextCall();
    }
}

void StartupServerCalls::loadTestInventory() {
    LoginInformation& login = LoginInformation::getInstance();
    if (!login.testInventory) {
        checkNextCall();
        return;
    }
    login.forceInventory(*login.testInventory);
    loadContent(&DLCLoader::loadAll, nextStep());
}

void StartupServerCalls::loadCatalogue() {
    if (!LoginInformation::getInstance().loggedIn()) {
        checkNextCall();
        return;
    }
    _loadingText = VERIFYING_LOGIN;
    CrownShopManager& shop = CrownShopManager::getInstance();
    _call.listenTo(shop, {.complete = nextStep(), .failed = nextStep()});
    shop.loadInventory(CROWN_SHOP_ID);
}

void StartupServerCalls::reportFirstRun() {
    const auto record = openRecord(SHARED_OBJECT_SYSTEM_INFO);
    if (record && !record->get(StoredField::HAS_RUN_BEFORE).flagOr(false)) {
        // Nobody waits for this answer. It comes when the splash screen, and this object with it, has gone.
        static auto& notice = *new ServiceCall;
        BrackleRequester::makeFirstRunCall(notice.receiver<FirstRunReceiver>({.complete = noteFirstRunReported}));
    }
    checkNextCall();
}

void StartupServerCalls::finish() {
    _callCounter = nullptr;
    send(EventType::COMPLETE);
}
