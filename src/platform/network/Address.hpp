#pragma once

#include <string>
#include <string_view>

/// A web address, taken apart by the same reader that later connects. Without user names; what is no address has no
/// host.
struct Address {
    explicit Address(std::string_view text);

    std::string text; // As it is sent: blanks are encoded.
    std::string scheme, host, port;

    bool isSafe() const;                            // Encrypted, or on this machine.
    bool hasSameHostAs(const Address& other) const; // The way to it included: scheme and port.
};

/// Joins a base address and a path that came from outside; nothing when the result would lead to another host.
std::string joinAddress(std::string_view base, std::string_view path);
