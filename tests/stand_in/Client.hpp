#pragma once

#include "base/Clock.hpp"
#include "base/Random.hpp"
#include "base/TemporaryFolder.hpp"
#include "base/Xml.hpp"
#include "stand_in/StandIn.hpp"

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <optional>

/// Changes to a correct form. A field without a value is left out.
using Changes = std::map<std::string, std::optional<std::string>>;

inline const std::string CALLS = "/rest/external/minigame/MinigameClientService/";
inline const std::string SHIELD = "MW-ITEM-GRUB-SHIELD";

/// The text at a path such as "Inventory/Crowns".
std::string textAt(const XmlNode& root, std::string_view path);
int numberAt(const XmlNode& root, std::string_view path);
/// The first child of this name whose field has this value, or no element.
XmlNode recordOf(const XmlNode& parent, std::string_view name, std::string_view field, std::string_view value);

/// Speaks to the stand-in as the game does, but with none of the game's code.
class Client {
public:
    using Transport = std::function<standin::Response(const standin::Request&)>;

    explicit Client(Transport transport) : _transport(std::move(transport)) {}

    /// A correct request for this call, with the changes. Every score gets a new guid and a fitting gameCheck.
    standin::Request request(const std::string& name, const Changes& changes = {});
    standin::Response send(const standin::Request& request) const { return _transport(request); }
    XmlNode call(const std::string& name, const Changes& changes = {});
    /// Remembers the session, and the character and pet that the answer selects.
    XmlNode logIn(const Changes& credentials = {{"username", "demo"}, {"password", "biscuits"}});
    /// The fields with which the catalogue offers this product.
    Changes offerOf(const std::string& sku);
    /// The fields with which the price list offers the elixir or a snack pack.
    Changes quickOfferOf(const std::string& templateId);
    int crowns();

    std::string sessionId, csid, charId, charNameId, petId;

private:
    Transport _transport;
    int _scoreCount = 0;
};

/// A stand-in in memory, with the sample account logged in. A complaint that the test has not taken fails it.
class StandInTest : public testing::Test {
protected:
    StandInTest();
    ~StandInTest() override;
    void restart();
    void order(std::string_view line);
    void waitSeconds(double seconds) { clock.advance(seconds * 1000); }
    std::filesystem::path stateFile() const { return home.path() / "state.xml"; }

    TemporaryFolder home;
    ManualClock clock;
    Random random {1};
    std::optional<standin::StandIn> standIn;
    Client client {[this](const standin::Request& request) { return standIn->answer(request); }};
    XmlNode login;
};

Changes operator+(Changes one, const Changes& other);
