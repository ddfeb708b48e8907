/*
 * Gives service tests a client on a manual clock, with a network whose posts stay open until the
 * test ends them and whose downloads complete at the next step. A test starts the client, lets a
 * sequence send a call, ends it with answer() or fail(), and reads the result from the calls, the
 * outcomes and the player singletons. Changes to the options have to come before start(), which
 * makes the device from them. ServiceTest calls it in its constructor; ServiceTestBase leaves it
 * to the test.
 */
#pragma once

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "platform/device/Device.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/ConnectService.hpp"
#include "service/ServiceCall.hpp"
#include "service/receivers/LoginReceiver.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"

#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <string>
#include <vector>

/// A network whose calls wait until the test ends them. Every download brings the same small package.
class HeldNetwork : public Network {
public:
    // A post is recorded and left open, a request without post data counts as a download and gets
    // its body at once. Each post takes the place of the one before, so only the latest can be
    // answered.
    std::shared_ptr<HttpTransfer> send(HttpRequest request) override {
        auto transfer = std::make_shared<Transfer>();
        if (request.post) {
            calls.push_back(std::move(request));
            _call = transfer;
        } else {
            downloads.push_back(request.url);
            transfer->text = Files::read(Files::resource("sample-snacks.svgz")).value();
            _downloading.push_back(transfer);
        }
        return transfer;
    }
    // Shows up in callNames() but creates no transfer, so it cannot be answered and an open call
    // stays the one that answer() reaches.
    void sendAndForget(HttpRequest request) override { calls.push_back(std::move(request)); }
    void step() override {
        // The list is emptied before the events go out. A handler may start another download,
        // which would otherwise grow the vector during the loop; it now waits for the next step.
        for (const auto& transfer : std::exchange(_downloading, {})) transfer->send(EventType::COMPLETE);
    }

    bool hasOpenCall() const { return !_call.expired(); }
    void answer(const std::string& text) {
        // The lock keeps the transfer alive while its handlers run, even if they let go of their
        // own pointer. Without an open call the test is marked as failed and nothing is sent.
        const auto transfer = _call.lock();
        ASSERT_TRUE(transfer) << "No call is on the wire";
        transfer->text = text;
        transfer->send(EventType::COMPLETE);
    }
    void fail(EventKind<FailureEvent> kind = EventType::IO_ERROR, const std::string& body = "") {
        const auto transfer = _call.lock();
        ASSERT_TRUE(transfer) << "No call is on the wire";
        transfer->send(FailureEvent(kind, "broken", 2032, body));
    }

    /// The last part of each call's address.
    std::vector<std::string> callNames() const {
        std::vector<std::string> names;
        // For an address ending in "/loginMinigame" this gives "loginMinigame". Without a slash,
        // npos + 1 wraps to 0 and the whole address is kept.
        for (const HttpRequest& call : calls) names.push_back(call.url.substr(call.url.rfind('/') + 1));
        return names;
    }

    std::vector<HttpRequest> calls;
    std::vector<std::string> downloads;

private:
    struct Transfer : HttpTransfer {
        const std::string& body() const override { return text; }
        int status() const override { return 200; }
        void close() override {}
        std::string text;
    };

    // Weak, so that the client alone decides how long a call is open: once it drops the transfer,
    // hasOpenCall() turns false without any word from the test.
    std::weak_ptr<Transfer> _call;
    std::vector<std::shared_ptr<Transfer>> _downloading;
};

using Names = std::vector<std::string>;

/// An answer with this status code, whose message for the player is "Sorry".
inline std::string answerWith(int code, const std::string& rest = "<CSID>csid-1</CSID>") {
    return "<Response><Status><Code>" + toText(code) + "</Code><Content>Sorry</Content></Status>" + rest
        + "</Response>";
}

// The values are told apart on purpose in the checks: map A scores 10 for the player but 20 for
// pet p1, and the second pet is an egg at level 0 with time left to hatch.
inline const std::string LOGIN_ANSWER = answerWith(0, R"(
    <SessionId>session-1</SessionId><CSID>csid-1</CSID><SessionToken>ann|token-1</SessionToken>
    <CurrentGameId>game-1</CurrentGameId><MapsCompleted>A</MapsCompleted><MapScores>id=A|score=10</MapScores>
    <Inventory><Crowns>500</Crowns><Item><Sku>SHIELD</Sku><Quantity>3</Quantity></Item></Inventory>
    <CharacterData><CharId>c1</CharId><CharNameId>n1</CharNameId><Energy>5</Energy><MaxEnergy>40</MaxEnergy>
    </CharacterData><LastCharId>c1</LastCharId>
    <PetData><PetId>p1</PetId><PetClass>Fire</PetClass><PetLevel>2</PetLevel><Exp>7</Exp>
    <ArtAsset>greenDragon.svgz</ArtAsset><MapScores>id=A|score=20</MapScores></PetData>
    <PetData><PetId>egg</PetId><PetLevel>0</PetLevel><HatchTime>600</HatchTime></PetData><LastPetId>p1</LastPetId>)");

/// The client on a quiet device. Nothing runs until a test starts it.
struct ServiceTestBase : testing::Test {
    // The switches are set before the device is made, and the service is connected last. A second
    // start() destroys the earlier device before making the new one.
    void start(const BuildSwitches& switches = {.reportServerRequests = false}) {
        ProjectSettings::setSwitches(switches);
        device.emplace(options);
        artLibrary().registerSounds();
        for (const std::string_view category : CACHE_CATEGORIES)
            BitmapCacheManager::getInstance().addCategory(category);
        connectService();
    }

    static LoginInformation& login() { return LoginInformation::getInstance(); }
    // Hands the answer straight to a receiver, so a test is logged in without a call on the
    // network or an entry in its list.
    static void logIn(const std::string& answer = LOGIN_ANSWER) { LoginReceiver().responseComplete(answer); }

    /// Handlers that write each outcome into `outcomes`.
    CallOutcomes noting() {
        return {
            .complete = [this] { outcomes.push_back("complete"); },
            .refused = [this](const ServerComErrorEvent& event) { outcomes.push_back(toText(event.errorCode)); },
            .ioError = [this](const FailureEvent& event) { outcomes.push_back("io " + toText(event.id)); },
            .securityError = [this] { outcomes.push_back("security"); },
        };
    }

    /// Notes every outcome of the source, not only the first.
    void watch(EventSource& source) {
        const CallOutcomes handlers = noting();
        listenings.on(source, EventType::COMPLETE, [this] { outcomes.push_back("complete"); });
        listenings.on(source, ServerComErrorEvent::RESPONSE_COMPLETE_ERROR, handlers.refused);
        listenings.on(source, EventType::IO_ERROR, handlers.ioError);
        listenings.on(source, EventType::SECURITY_ERROR, handlers.securityError);
    }

    std::shared_ptr<HeldNetwork> network = std::make_shared<HeldNetwork>();
    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    // Must stay below network and clock, because members are initialised in the order of their
    // declaration and this one copies both pointers.
    Device::Options options = [this] {
        Device::Options quiet = Device::quiet();
        quiet.network = network;
        quiet.clock = clock;
        return quiet;
    }();
    // Empty until start(). Listenings and call are declared after it and so are destroyed while
    // the device still exists.
    std::optional<Device> device;
    Listenings listenings;
    ServiceCall call;
    Names outcomes;
};

struct ServiceTest : ServiceTestBase {
    ServiceTest() { start(); }
};
