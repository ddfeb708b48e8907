/*
 * Carries out the requests for the player's data through BrackleRequester and installs that
 * service at the start. A method with a callback passes it to a PlayerCall, which supplies the
 * receiver for the request and turns its events into an Outcome. Calls of different kinds have
 * their own PlayerCall, so they can wait side by side.
 */
#include "service/ConnectService.hpp"

#include "base/ErrorReporter.hpp"
#include "downloads/DLCLoader.hpp"
#include "player/session/IPlayerService.hpp"
#include "service/ContentLoad.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/transport/ServerCommunicationManager.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceLog.hpp"

#include <memory>
#include <string>
#include <vector>

namespace {

using Outcome = IPlayerService::Outcome;

/// One kind of call that the player's data make. Its first outcome goes to the latest callback.
template <class Receiver> class PlayerCall {
public:
    // The receiver is reused. If a second call starts while the first is open, the first answer to
    // arrive goes to the newer callback, and the later answer finds no listener.
    ReceiverPointer await(const IPlayerService::Done& done) {
        const auto refuse = [done](const ServerComErrorEvent& refusal) {
            done({Outcome::Kind::Refused, refusal.errorCode, refusal.errorMessage});
        };
        const auto fail = [done](const FailureEvent& failure) {
            done({Outcome::Kind::NoConnection, failure.id, std::string(ErrorCodes::SERVER_CONNECTION_MESSAGE)});
        };
        _call.listenTo(
            *_receiver, {.complete = [done] { done({}); }, .refused = refuse, .ioError = fail, .securityError = fail});
        return _receiver;
    }

    // An outcome is what ends the waiting, so a request dropped without one would seem under way
    // for good. The manager must therefore still hold a request for this receiver.
    bool isUnderWay() const {
        return _call.isWaiting() && ServerCommunicationManager::getInstance().hasRequestFor(*_receiver);
    }

private:
    std::shared_ptr<Receiver> _receiver = std::make_shared<Receiver>();
    ServiceCall _call;
};

class PlayerService : public IPlayerService {
public:
    void logout() override { BrackleRequester::makeLogoutCall(); }

    void checkSession(Done done) override { BrackleRequester::makeIsValidCall("", "", _sessionCheck.await(done)); }

    void uploadUsedItems(const std::vector<ConsumeItemInformation>& uses, Done done) override {
        BrackleRequester::makeConsumeInventoryItemCall(uses, _upload.await(done));
    }

    void refreshInventory(Done done) override {
        BrackleRequester::makeUpdateCharacterCall(AccountOnly::Yes, _refresh.await(done));
    }

    // An inventory refresh counts as part of the upload. The account call that reload() makes goes
    // through _items and does not count.
    bool isUploadingUsedItems() const override { return _upload.isUnderWay() || _refresh.isUnderWay(); }

    void reload(int part, Done done) override {
        switch (part) {
        case AccountPart::PETS: BrackleRequester::retrievePetList(_pets.await(done)); break;
        case AccountPart::SNACKS: BrackleRequester::makeGetSnacksCall(_snacks.await(done)); break;
        // Any part other than pets and snacks is reloaded with the whole account.
        default: BrackleRequester::makeUpdateCharacterCall(AccountOnly::Yes, _items.await(withArt(done)));
        }
    }

    void loadPrices(Done done) override { BrackleRequester::makeGetCrownsPricesCall(_prices.await(done)); }

private:
    /// The account may have items that the device has not seen, and their art must be there before they are shown.
    static Done withArt(const Done& done) {
        // A failure is passed on at once, as there is no new art to fetch. The outcome is copied,
        // because the load may end after this callback has returned.
        return [done](const Outcome& outcome) {
            if (outcome.kind == Outcome::Kind::Complete) {
                loadContent(&DLCLoader::loadAll, [done, outcome] { done(outcome); });
            } else {
                done(outcome);
            }
        };
    }

    PlayerCall<ValidLoginReceiver> _sessionCheck;
    PlayerCall<ConsumeInventoryItemReceiver> _upload;
    PlayerCall<UpdateCharacterReceiver> _refresh;
    PlayerCall<UpdateCharacterReceiver> _items;
    PlayerCall<PetListReceiver> _pets;
    PlayerCall<BuySnackReceiver> _snacks;
    PlayerCall<CrownsPricesReceiver> _prices;
};

} // namespace

void connectService() {
    // It is never deleted, so the pointer given to setCurrent() stays valid until the program
    // ends.
    static auto& playerService = *new PlayerService;
    IPlayerService::setCurrent(&playerService);
    ServiceLog::setSender(BrackleRequester::logMessage);

    BrackleRequester::activateMobileTimeout();
    if (ProjectSettings::getInstance().build.reportServerRequests) {
        ServerCommunicationManager::getInstance().setReportRequests(true);
        ErrorReporter::getInstance().reportWarning("reporting server requests");
    }
}
