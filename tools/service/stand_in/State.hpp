#pragma once

#include "stand_in/Account.hpp"
#include "stand_in/Orders.hpp"

#include <filesystem>

namespace standin {

class Content;

/// All that the stand-in remembers.
struct State {
    std::vector<Account> accounts;
    Orders orders;
    /// How many ids have been given out.
    std::int64_t idCount = 0;

    /// Upper and lower case count as the same. Returns null when there is no such account.
    Account* findAccount(std::string_view name);
    /// Adds a copy of an account of the content, with ids of its own and with its times counted from now.
    Account& openAccount(Account account, std::string passwordHash, Time now);
    std::string newId();

    bool operator==(const State&) const = default;
};

/// Keeps the state in one file, which is always replaced whole.
class StateFile {
public:
    /// With an empty folder nothing is read or written.
    StateFile(const std::filesystem::path& folder, const Content& content);

    /// Reads the file, unless it is still as this object last saw it. Thus two stand-ins can share a folder.
    /// A damaged file is renamed and leaves the state as it is; the message about it is returned.
    std::optional<std::string> refresh(State& state);
    /// Throws std::runtime_error when the file cannot be written.
    void save(const State& state);

private:
    State read(const std::string& text) const;
    std::string putAside(const std::string& fault) const;

    std::filesystem::path _path;
    const Content& _content;
    std::optional<std::string> _lastSeen;
};

} // namespace standin
