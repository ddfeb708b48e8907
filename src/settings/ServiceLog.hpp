#pragma once

#include <functional>
#include <string_view>
#include <utility>

/// Notes in the web service's log what went wrong on this device: see ServiceCodes. For everybody, also for what the
/// service's own code is built on; that code says how a note is sent. Until then they are lost.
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
