#pragma once

#include <string>
#include <string_view>

/// A web address, parsed by the same library that later connects to it. An invalid address, or one with a user name,
/// has an empty host.
struct Address {
    explicit Address(std::string_view text);

    /// The address as it is sent, with spaces encoded.
    std::string text;
    std::string scheme, host, port;

    /// True for https, and for http on this machine.
    bool isSafe() const;
    /// The scheme and the port must be the same too.
    bool hasSameHostAs(const Address& other) const;
};

/// Joins a base address and a path that came from outside. Returns an empty text when the result would lead to another
/// host.
std::string joinAddress(std::string_view base, std::string_view path);
