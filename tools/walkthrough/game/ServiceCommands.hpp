#pragma once

#include "base/Random.hpp"
#include "platform/device/Device.hpp"
#include "settings/BuildSwitches.hpp"
#include "stand_in/StandIn.hpp"
#include "walkthrough/Command.hpp"

#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Who answers the game's calls in a walkthrough, with the lines that choose it, give it orders and ask what it was
/// sent.
class ServiceCommands {
public:
    /// The commands refer to this object.
    WalkthroughCommands commands();
    /// Leads the game that is about to start to the chosen service.
    void connect(Device::Options& options, BuildSwitches& switches);
    /// Throws when the stand-in has refused a request and the walkthrough has not allowed that.
    void checkRefusals();

    bool usesStandIn() const { return _answerer == Answerer::StandIn; }
    /// Makes the stand-in when it is first needed. Throws when somebody else answers.
    standin::StandIn& standIn(const Device::Options& options);

private:
    enum class Answerer { StandIn, Samples, Nobody, Address };

    WalkthroughCommands choices();
    WalkthroughCommands questions();
    std::string findCall(WalkthroughPlayer& player, const WalkthroughStep& step);
    std::string findAccountDrift(WalkthroughPlayer& player);

    Answerer _answerer = Answerer::StandIn;
    std::string _address;
    std::vector<std::string> _allowedRefusals;

    std::shared_ptr<const Clock> _clock;
    std::optional<Random> _random;
    std::optional<standin::StandIn> _standIn;
};
