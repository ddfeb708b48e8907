#pragma once

#include "base/Clock.hpp"
#include "platform/network/Http.hpp"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// A network without sockets: a function answers, and the answers arrive by the given clock.
class MemoryNetwork : public Network {
public:
    struct Answer {
        /// With 0 the connection fails.
        int status = 0;
        std::string body {};
        /// Milliseconds on top of the usual latency. Infinity is for an answer that never comes.
        double delay = 0;
    };
    using Server = std::function<Answer(const HttpRequest& request)>;

    MemoryNetwork(std::shared_ptr<const Clock> clock, Server server);

    std::shared_ptr<HttpTransfer> send(HttpRequest request) override;
    void sendAndForget(HttpRequest request) override;
    void step() override;
    /// Whether an answer is still to come.
    bool isWaiting() const { return !_transfers.empty(); }

private:
    class Transfer;
    std::shared_ptr<const Clock> _clock;
    Server _server;
    std::vector<std::weak_ptr<Transfer>> _transfers;
};
