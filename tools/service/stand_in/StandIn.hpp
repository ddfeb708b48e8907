#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Clock;
class Random;

namespace standin {

struct Account;

/// Names and values, already decoded.
using Fields = std::vector<std::pair<std::string, std::string>>;

struct Request {
    /// The whole address, or only its path. A query is allowed.
    std::string url;
    bool post = false;
    Fields form;
    Fields headers;
};

struct Response {
    int status = 200;
    std::string contentType;
    std::string body;
    /// Whoever carries the response holds it back for so many milliseconds. Only a fault sets this.
    double delay = 0;
    /// Whoever carries the response never delivers it. Only a fault sets this.
    bool isLost = false;
};

struct LoggedCall {
    /// The name of the call, such as "startMinigame", or of the file or page, such as "snacks.svgz".
    std::string name;
    /// Passwords and session tokens are replaced by asterisks.
    Fields form;
};

/// How hard a stored password is to crack. Normal takes about a tenth of a second for each login; Minimal is for tests.
enum class PasswordCost { Normal, Minimal };

/// Plays the part of the web service: it turns a request into a response. docs/service.md is the manual.
/// It is not thread-safe.
class StandIn {
public:
    struct Options {
        /// Where the game finds the stand-in, without a slash at the end. Links to its pages begin with it.
        std::string address = "https://stand-in.invalid";
        /// The folder of the state file. When it is empty, the state is kept in memory only.
        std::filesystem::path home;
        PasswordCost passwordCost = PasswordCost::Normal;
    };

    /// The clock and the random numbers must outlive the stand-in. Give it a Random of its own, so that its draws do
    /// not change the game's. Throws std::runtime_error, with file and line, when the content is faulty.
    StandIn(const Clock& clock, Random& random, Options options);
    ~StandIn();

    const std::string& address() const;

    /// Answers a call, or a request for a file or a page. Whatever the request holds, it does not throw.
    Response answer(const Request& request);

    /// Carries out one order of a test, given as the words of a line: {"startMinigame", "code", "7100", "once"}.
    /// docs/service.md lists the orders. They are part of the state, so they survive a restart.
    /// Throws std::invalid_argument, with a message for the test's author, when the words are no order.
    void order(const std::vector<std::string>& words);

    /// Returns a copy of this user's account, with the energy of its characters as it is now, or nothing when there is
    /// no such user.
    std::optional<Account> findAccount(std::string_view userName);

    /// Every request since the start or since clearCalls(), oldest first.
    const std::vector<LoggedCall>& calls() const;
    void clearCalls();

    /// Returns, and forgets, one line for each request that a correct game would not have sent: a missing field, a
    /// wrong gameCheck or price, an unknown session, call or file. A test that did not expect them should fail.
    /// Ordered faults and a player's bad luck (wrong password, no energy) are not among them. Trouble with the state
    /// file is.
    std::vector<std::string> takeComplaints();

private:
    class Service;
    std::unique_ptr<Service> _service;
};

} // namespace standin
