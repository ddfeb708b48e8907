#include "service/sequences/LoginHandler.hpp"

#include "base/Strings.hpp"
#include "downloads/DLCLoader.hpp"
#include "framework/SharedObjectManager.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/ContentLoad.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/LoginReceiver.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/RecordNames.hpp"

#include <functional>
#include <ranges>
#include <set>
#include <string>

namespace {

/// All completed maps of the user, the latest first. A service may take them for the whole list.
std::string getMapsCompletedString() {
    const auto& mapIds = LoginInformation::getInstance().mapsCompleted();
    std::string joined;
    for (const std::string& mapId : mapIds | std::views::reverse) {
        if (&mapId != &mapIds.back()) joined += ',';
        joined += mapId;
    }
    return joined;
}

} // namespace

/// One attempt. Each step starts the next one when it ends.
class LoginHandler::Sequence : public std::enable_shared_from_this<Sequence> {
public:
    explicit Sequence(LoginHandler& handler) : _handler(&handler) {}

    /// Returns the receiver for the login call of this user. The sequence is kept alive from now until stop().
    ReceiverPointer start(std::string_view userName) {
        running().insert(shared_from_this());
        const auto fail = [this](auto failure) { end(failure); };
        const auto receiver = _call.receiver<LoginReceiver>({
            .complete =
                [this, next = step(&Sequence::sendCompletedMaps)] {
                    _clientSessionId = LoginInformation::getInstance().clientSessionId();
                    next();
                },
            .refused = fail,
            .ioError = fail,
            .securityError = fail,
        });
        receiver->userName = userName;
        return receiver;
    }

    void cancel() {
        _call.cancel();
        stop();
    }

    /// Whatever is still under way finds nobody to call back.
    void stop() {
        _call.forget();
        running().erase(shared_from_this());
    }

    void forgetHandler() { _handler = nullptr; }

private:
    static std::set<std::shared_ptr<Sequence>>& running() {
        static auto& all = *new std::set<std::shared_ptr<Sequence>>;
        return all;
    }

    /// False once the sequence has been stopped. It stops now if its screen has gone and its login has ended.
    static bool goesOn(const std::shared_ptr<Sequence>& sequence) {
        if (!running().contains(sequence)) return false;
        const bool isItsLogin = LoginInformation::getInstance().validateClientSessionId(sequence->_clientSessionId);
        if (sequence->_handler || isItsLogin) return true;
        sequence->stop();
        return false;
    }

    /// A callback that runs this step, unless the sequence has been stopped by then.
    std::function<void()> step(void (Sequence::*next)()) {
        return [weak = weak_from_this(), next] {
            const auto self = weak.lock();
            if (goesOn(self)) ((*self).*next)();
        };
    }

    void sendCompletedMaps() {
        storeField(SHARED_OBJECT_SYSTEM_INFO, StoredField::HAS_LOGGED_IN_BEFORE, {true});
        setStatus("Loading Maps...");
        const auto next = step(&Sequence::sendUsedItems);
        const auto reportAndGoOn = [this, next](auto failure) {
            if (_handler) _handler->send(failure);
            next();
        };
        const auto receiver = _call.receiver<MapsCompletedReceiver>({
            .complete = next,
            .refused = reportAndGoOn,
            .ioError = reportAndGoOn,
            .securityError = reportAndGoOn,
        });
        BrackleRequester::makeMapsCompletedCall(getMapsCompletedString(), receiver);
    }

    void sendUsedItems() {
        LoginInformation& login = LoginInformation::getInstance();
        if (login.hasConsumedInventoryItems()) setStatus("Using consumable items...");
        login.processConsumedItemList([weak = weak_from_this()](bool success, int code, const std::string& message) {
            const auto self = weak.lock();
            if (!goesOn(self)) return;
            // Without a screen nobody could tell the player of a logout, and the uses can wait for the next report.
            if (success || !self->_handler) {
                self->loadPetArt();
            } else {
                self->logOut(ServerComErrorEvent(code, message));
            }
        });
    }

    void logOut(ServerComErrorEvent reason) {
        LoginInformation& login = LoginInformation::getInstance();
        login.logOut();
        login.clearWebSession();
        end(reason);
    }

    void loadPetArt() {
        SelectedPetInformation& pet = SelectedPetInformation::getInstance();
        if (!pet.hasPet() || pet.usingNonPlayerPet()) {
            loadPurchasedArt();
            return;
        }
        setStatus("Loading Pets...");
        pet.loadSelectedPetGraphics(step(&Sequence::loadPurchasedArt));
    }

    void loadPurchasedArt() {
        if (!LoginInformation::getInstance().inventory().empty()) setStatus("Loading Paid Content...");
        loadContent(&DLCLoader::loadAll, step(&Sequence::loadCatalogue));
    }

    void loadCatalogue() {
        if (_handler && _handler->_crownShopInventoryLoaded) {
            finish();
            return;
        }
        CrownShopManager& shop = CrownShopManager::getInstance();
        _call.listenTo(shop, {.complete = step(&Sequence::finish), .failed = step(&Sequence::finish)});
        shop.loadInventory(CROWN_SHOP_ID);
    }

    void finish() {
        if (_handler) _handler->_crownShopInventoryLoaded = true;
        ServerComEvent complete;
        end(complete);
    }

    void end(Event& outcome) {
        const auto keptAlive = shared_from_this();
        stop();
        if (_handler) _handler->send(outcome);
    }

    void setStatus(std::string_view text) {
        if (_handler) _handler->_loadingStatusText = text;
    }

    /// It is null once the handler has been destroyed or has started another attempt.
    LoginHandler* _handler;
    ServiceCall _call;
    /// The login that this sequence has made.
    std::string _clientSessionId;
};

LoginHandler::~LoginHandler() {
    if (const auto sequence = _sequence.lock()) sequence->forgetHandler();
}

void LoginHandler::login(std::string_view userName, std::string_view password) {
    BrackleRequester::makeLoginCall(userName, password, replaceSequence()->start(trim(userName)));
}

void LoginHandler::loginWithSessionToken(std::string_view token) {
    // The stored token belongs to the last user. Any other one comes from the sign-up page, for a new user.
    const std::string lastUser = storedField(SHARED_OBJECT_SESSION_DATA, StoredField::SESSION_USER).textOr("");
    BrackleRequester::makeLoginWithSessionTokenCall(replaceSequence()->start(token.empty() ? lastUser : ""), token);
}

void LoginHandler::cancelLogin() {
    if (const auto sequence = _sequence.lock()) sequence->cancel();
}

std::shared_ptr<LoginHandler::Sequence> LoginHandler::replaceSequence() {
    if (const auto earlier = _sequence.lock()) {
        earlier->forgetHandler();
        earlier->stop();
    }
    auto sequence = std::make_shared<Sequence>(*this);
    _sequence = sequence;
    return sequence;
}
