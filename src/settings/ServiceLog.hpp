#pragma once

#include <functional>
#include <string_view>
#include <utility>

/// Writes to the web service's log what went wrong on this device; the types are in ServiceCodes. Libraries below the
/// service client can use it too. Messages are dropped until the client has set a sender.
class ServiceLog {
public:
    using Sender = std::function<void(std::string_view type, std::string_view text)>;

    static void setSender(Sender sender) { _sender = std::move(sender); }
    static void logMessage(std::string_view type, std::string_view text) {
        if (_sender) _sender(type, text);
    }

private:
    static inline Sender _sender;
};
