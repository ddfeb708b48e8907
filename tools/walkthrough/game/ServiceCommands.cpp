#include "walkthrough/game/ServiceCommands.hpp"

#include "base/Strings.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ErrorCodes.hpp"
#include "walkthrough/MemoryNetwork.hpp"
#include "walkthrough/Player.hpp"
#include "walkthrough/game/AccountDrift.hpp"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <stdexcept>

namespace {

using Kind = WalkthroughCommand::Kind;

constexpr double CALL_WAIT_SECONDS = 60;

/// Does what the session timer does when it finds that the session has ended. With its checks a minute apart, a
/// walkthrough would hardly ever see that at a given moment.
void endSession(WalkthroughPlayer& player, const WalkthroughStep&) {
    player.device(); // The game starts, if this is the first line that needs it.
    IBrackleGameState* const screen = LoginInformation::getInstance().sessionTimer().activeGameSession();
    if (!screen) return; // The timer would tell nobody, either.
    screen->handleGameSessionExpired(ErrorCodes::SESSION_EXPIRED, std::string(ErrorCodes::SESSION_EXPIRED_MESSAGE));
    player.passFrame();
}

std::vector<std::string> wordsOf(std::string_view text) {
    std::vector<std::string> words = split(text, " ");
    std::erase(words, "");
    return words;
}

/// The name of the call, then each of its fields as NAME=VALUE.
std::vector<std::string> wordsOf(const standin::LoggedCall& call) {
    std::vector<std::string> words {call.name};
    for (const auto& [name, value] : call.form) words.emplace_back(name).append("=").append(value);
    return words;
}

MemoryNetwork::Answer ask(standin::StandIn& standIn, const HttpRequest& request) {
    standin::Response response = standIn.answer({request.url, request.post, request.form, request.headers});
    return {response.status, std::move(response.body), response.isLost ? HUGE_VAL : response.delay};
}

} // namespace

WalkthroughCommands ServiceCommands::commands() {
    const auto order = [this](WalkthroughPlayer& player, const WalkthroughStep& step) {
        standIn(player.options()).order(wordsOf(step.words.empty() ? "ok" : step.words[0] + " " + step.words[1]));
    };
    const auto allow = [this](WalkthroughPlayer&, const WalkthroughStep& step) {
        _allowedRefusals.push_back(step.words[0]);
    };
    WalkthroughCommands all {
        {"service W T", order},
        {"service ok", order},
        {"allow refusal T", allow, Kind::Setup},
        {"end session", endSession}};
    std::ranges::copy(choices(), std::back_inserter(all));
    std::ranges::copy(questions(), std::back_inserter(all));
    return all;
}

WalkthroughCommands ServiceCommands::choices() {
    const auto choose = [this](Answerer answerer) {
        return [this, answerer](WalkthroughPlayer& player, const WalkthroughStep& step) {
            player.requireNotStarted();
            _answerer = answerer;
            if (answerer != Answerer::Address) return;
            _address = step.words[0];
            if (Address(_address).host.empty()) throw std::runtime_error(_address + " is no address");
        };
    };
    return {
        {"service stand-in", choose(Answerer::StandIn), Kind::Setup},
        {"service samples", choose(Answerer::Samples), Kind::Setup},
        {"service none", choose(Answerer::Nobody), Kind::Setup},
        {"service W", choose(Answerer::Address), Kind::Setup},
    };
}

WalkthroughCommands ServiceCommands::questions() {
    const auto within = [this](double seconds) {
        return [this, seconds](WalkthroughPlayer& player, const WalkthroughStep& step) {
            player.waitUntil(seconds, [&] { return findCall(player, step); });
        };
    };
    const auto holdAccount = [this](double seconds) {
        return [this, seconds](WalkthroughPlayer& player, const WalkthroughStep&) {
            player.waitUntil(seconds, [&] { return findAccountDrift(player); });
        };
    };
    const auto expectNone = [this](WalkthroughPlayer& player, const WalkthroughStep& step) {
        if (findCall(player, step).empty()) throw std::runtime_error("the service was sent " + step.words[0]);
    };
    const auto forget = [this](WalkthroughPlayer& player, const WalkthroughStep&) {
        standIn(player.options()).clearCalls();
    };
    return {
        {"expect call T", within(0)},
        {"wait for call T", within(CALL_WAIT_SECONDS)},
        {"expect no call T", expectNone},
        {"forget calls", forget},
        {"expect account up to date", holdAccount(0)},
        {"wait for account up to date", holdAccount(CALL_WAIT_SECONDS)},
    };
}

// Returns nothing when the call was made, and otherwise what was sent instead.
std::string ServiceCommands::findCall(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const std::vector<std::string> wanted = wordsOf(step.words[0]);
    std::string others;
    for (const standin::LoggedCall& call : standIn(player.options()).calls()) {
        const std::vector<std::string> sent = wordsOf(call);
        const auto wasSent = [&](const std::string& word) { return std::ranges::find(sent, word) != sent.end(); };
        if (std::ranges::all_of(wanted, wasSent)) return "";
        if (call.name != wanted.front()) {
            others += " " + call.name + ";";
            continue;
        }
        for (const std::string& word : sent) others += " " + word;
        others += ";";
    }
    return "the service was not sent " + step.words[0] + "\n  calls:  " + (others.empty() ? " none" : others);
}

std::string ServiceCommands::findAccountDrift(WalkthroughPlayer& player) {
    standin::StandIn& service = standIn(player.options());
    player.device(); // The game starts, if this is the first line that needs it.
    const LoginInformation& login = LoginInformation::getInstance();
    if (!login.loggedIn()) return "nobody is logged in";
    const auto account = service.findAccount(login.userName());
    return account ? describeAccountDrift(*account) : "the service knows no " + login.userName();
}

standin::StandIn& ServiceCommands::standIn(const Device::Options& options) {
    if (!usesStandIn()) throw std::runtime_error("this line needs the stand-in service");
    if (!_standIn) {
        _clock = options.clock;
        // With the time in the seed, a stand-in made after a restart does not hand out the same sessions again.
        _random.emplace(options.seed + static_cast<std::uint64_t>(_clock->wallTime()));
        standin::StandIn::Options standInOptions {.home = options.home / "stand-in"};
        standInOptions.passwordCost = standin::PasswordCost::Minimal;
        _standIn.emplace(*_clock, *_random, standInOptions);
    }
    return *_standIn;
}

void ServiceCommands::connect(Device::Options& options, BuildSwitches& switches) {
    MemoryNetwork::Server server = [](const HttpRequest&) { return MemoryNetwork::Answer {}; };
    switch (_answerer) {
    case Answerer::Address: switches.serviceAddress = _address; return;
    case Answerer::Nobody: break;
    case Answerer::Samples: switches.serverTesting = true; break;
    case Answerer::StandIn:
        switches.serviceAddress = standIn(options).address();
        server = [this](const HttpRequest& request) { return ask(*_standIn, request); };
        break;
    }
    options.network = std::make_shared<MemoryNetwork>(options.clock, std::move(server));
}

void ServiceCommands::checkRefusals() {
    if (!_standIn) return;
    for (const std::string& complaint : _standIn->takeComplaints()) {
        const auto allows = [&](const std::string& words) { return complaint.find(words) != complaint.npos; };
        if (std::ranges::none_of(_allowedRefusals, allows))
            throw std::runtime_error("the stand-in service refused a request: " + complaint);
    }
}
