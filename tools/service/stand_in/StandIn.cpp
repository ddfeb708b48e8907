#include "stand_in/StandIn.hpp"

#include "base/Clock.hpp"
#include "base/Files.hpp"
#include "stand_in/Account.hpp"
#include "stand_in/Calls.hpp"
#include "stand_in/Element.hpp"
#include "stand_in/FileShelf.hpp"
#include "stand_in/Pages.hpp"
#include "stand_in/Secrets.hpp"

#include <cmath>
#include <utility>

namespace standin {

namespace {

/// The words with which an order names all calls, or all files.
constexpr std::string_view ALL_CALLS = "calls";
constexpr std::string_view ALL_FILES = "files";

Response plainResponse(int status, const std::string& text) {
    return {.status = status, .contentType = "text/plain; charset=utf-8", .body = text + '\n'};
}

// Works on its own copy of the form, so the request that is still to be answered keeps the real
// values.
Fields withoutSecrets(Fields form) {
    for (auto& [name, value] : form)
        if (name == "password" || name == "sessionToken") value = "********";
    return form;
}

} // namespace

// Keeps two kinds of data apart: _state is saved and rolled back, while calls and complaints live
// in memory and survive a failed action.
class StandIn::Service {
public:
    // Members are initialised in the order of their declaration, not of this list. The content
    // needs _files, and the state file needs options and _content, so those fields must stay
    // declared in that order.
    Service(const Clock& clock, Random& random, Options givenOptions)
        : options(std::move(givenOptions)), _clock(clock), _random(random), _files(Files::resource("service/files")),
          _content(Files::resource("service/content"), _files), _stateFile(options.home, _content) {
        changeState([this] { openSampleAccounts(); });
    }

    Response answer(const Request& request) {
        const std::string path = pathOf(request.url);
        // Takes what follows the last slash. Without a slash, rfind gives npos, npos + 1 is 0, and
        // the whole path is the name.
        const std::string name = path.substr(path.rfind('/') + 1);
        // Logged before anything can fail, so that refused requests appear in the log too.
        calls.push_back({name, withoutSecrets(request.form)});
        try {
            Response response;
            changeState([&] { response = route(path, name, request); });
            return response;
        } catch (const std::exception& error) {
            // By now changeState() has restored the state. The error becomes a complaint and a
            // response with status 500.
            return refuse(500, path, error.what());
        }
    }

    void order(const Words& words) {
        changeState([&] { carryOut(words); });
    }

    std::optional<Account> findAccount(std::string_view userName) {
        changeState([] {}); // Another stand-in may have written the state file.
        const Account* const found = _state.findAccount(userName);
        if (!found) return std::nullopt;
        // The energy is brought up to date in a copy, outside changeState(), so a lookup does not
        // alter the saved state.
        Account account = *found;
        for (Character& character : account.characters) account.changeEnergy(character, 0, now());
        return account;
    }

    const Options options;
    std::vector<LoggedCall> calls;
    std::vector<std::string> complaints;

private:
    // Turns milliseconds into whole seconds, rounding down: 1999 gives 1, so the result does not
    // run ahead of the clock.
    Time now() const { return std::llround(std::floor(_clock.wallTime() / 1000)); }

    /// Runs the action on the newest state and saves what it changed. When either throws, nothing has changed.
    template <class Action> void changeState(Action action) {
        // Reloading happens before the copy is made. A failing action therefore returns to what
        // the file held and not to an older state.
        const auto damage = _stateFile.refresh(_state);
        if (damage) complaints.push_back(*damage);
        const State before = _state;
        try {
            action();
            // Damage forces a save even when nothing has changed, because the damaged file was
            // moved away and a new one has to take its place. If saving throws, the state is
            // rolled back as well.
            if (damage || _state != before) _stateFile.save(_state);
        } catch (...) {
            _state = before;
            throw;
        }
    }

    void openSampleAccounts() {
        for (const SampleAccount& sample : _content.sampleAccounts) {
            // Skipping names that exist keeps the progress of earlier runs, and spares the slow
            // hashing of their passwords.
            if (_state.findAccount(sample.account.name)) continue;
            _state.openAccount(sample.account, hashPassword(sample.password, options.passwordCost), now());
        }
    }

    // Accepts a whole address or a bare path and drops the query: both "/a/b?x=1" and the same
    // with the address in front give "/a/b". If nothing is left, the about page is meant.
    std::string pathOf(std::string_view url) const {
        if (url.starts_with(options.address)) url.remove_prefix(options.address.size());
        const std::string_view path = url.substr(0, url.find('?'));
        return path.empty() ? ABOUT_PATH : std::string(path);
    }

    Response route(const std::string& path, const std::string& name, const Request& request) {
        if (path.find("..") != std::string::npos) return refuse(400, path, "A path must not hold \"..\"");
        if (path.starts_with(FileShelf::PATH_PREFIX)) return answerFile(path, name);

        const Context context {_content, _state, _random, now(), options};
        if (const auto page = answerPage(path, context, request)) return *page;
        if (path == "/favicon.ico") return {.status = 204}; // Browsers ask for it by themselves.

        const CallForm* const form = findCall(name);
        // findCall knows just the last part of the path. Comparing the whole path rejects a known
        // name in the wrong folder.
        if (!form || path != form->path()) return refuse(404, path, "There is no such call or page");
        if (!request.post) return refuse(405, path, "A call must be a POST");
        // Taken after the checks above, so a request that is no proper call does not use up a
        // fault. The fault acts in two places: answerCall receives it, and spoil() then alters the
        // finished response.
        const Fault fault = _state.orders.takeFault(name, ALL_CALLS);
        Response response = answerCall(*form, context, request, fault, complaints);
        fault.spoil(response);
        return response;
    }

    // Looks the file up by its last path part; folders between the prefix and the name make no
    // difference. A missing file returns before a fault is taken.
    Response answerFile(const std::string& path, const std::string& name) {
        const auto bytes = _files.read(name);
        if (!bytes) return refuse(404, path, "There is no such file");
        Response response {.contentType = FileShelf::contentType(name), .body = *bytes};
        _state.orders.takeFault(name, ALL_FILES).spoil(response);
        return response;
    }

    Response refuse(int status, const std::string& path, const std::string& reason) {
        complaints.push_back(path + ": " + reason);
        return plainResponse(status, reason);
    }

    void carryOut(const Words& words) {
        const std::string first = words.empty() ? "" : words[0];
        // Clears the standing orders. Crowns, energy and items set by earlier orders stay as they
        // are.
        if (words == Words {"ok"})
            _state.orders = {};
        else if (first == "crowns" && words.size() == 2)
            setCrowns(readOrderedNumber(words[1], 0, Element::MAX_NUMBER));
        else if (first == "energy" && words.size() == 2)
            setEnergy(readOrderedNumber(words[1], 0, Element::MAX_NUMBER));
        else if (first == "item" && words.size() == 3)
            setItemCount(words[1], readOrderedNumber(words[2], 0, Element::MAX_NUMBER));
        else if (beginsStandingOrder(first))
            _state.orders.add(words, _content);
        else
            throw std::invalid_argument("The stand-in knows no such order, call or file: " + first);
    }

    // Besides the three fixed words, an order may begin with the name of a call or file, or with
    // the word for the whole group. The file is read here just to learn whether it exists.
    bool beginsStandingOrder(const std::string& word) const {
        if (word == "feature" || word == "price" || word == "minimum-version") return true;
        return word == ALL_CALLS || word == ALL_FILES || findCall(word) || _files.read(word);
    }

    void setCrowns(int crowns) {
        for (Account& account : _state.accounts) account.crowns = crowns;
    }

    void setEnergy(int energy) {
        for (Account& account : _state.accounts) {
            account.game.energyPaid = 0;
            for (Character& character : account.characters) {
                character.energy = energy;
                // Set together with the energy, so that the new value counts from this moment.
                character.energyTime = now();
            }
        }
    }

    void setItemCount(const std::string& sku, int count) {
        // changeCount adds a difference: to reach 5 from 2 it gets 3, and to reach 0 from 2 it
        // gets -2.
        for (Account& account : _state.accounts) changeCount(account.items, sku, count - countOf(account.items, sku));
    }

    const Clock& _clock;
    Random& _random;
    const FileShelf _files;
    const Content _content;
    StateFile _stateFile;
    State _state;
};

StandIn::StandIn(const Clock& clock, Random& random, Options options)
    : _service(std::make_unique<Service>(clock, random, std::move(options))) {}

// Defined here because the unique_ptr must see the complete Service to destroy it; in the header
// the class is only declared.
StandIn::~StandIn() = default;

const std::string& StandIn::address() const {
    return _service->options.address;
}

Response StandIn::answer(const Request& request) {
    return _service->answer(request);
}

void StandIn::order(const std::vector<std::string>& words) {
    _service->order(words);
}

std::optional<Account> StandIn::findAccount(std::string_view userName) {
    return _service->findAccount(userName);
}

const std::vector<LoggedCall>& StandIn::calls() const {
    return _service->calls;
}

void StandIn::clearCalls() {
    _service->calls.clear();
}

// Hands over the list and leaves an empty one in its place, so a second call returns just what
// came in between.
std::vector<std::string> StandIn::takeComplaints() {
    return std::exchange(_service->complaints, {});
}

} // namespace standin
