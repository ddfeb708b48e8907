#pragma once

#include "service/ServiceCall.hpp"

#include <functional>
#include <memory>

class IServerComReceiver;

/// Counts failed checks of the session, and decides when to give it up.
class SessionStrikes {
public:
    /// A strike is a failure that may pass, such as a lost connection.
    enum class Outcome { Success, Strike, Fatal };

    /// Returns whether the session is given up: for a fatal failure, or the third in a row.
    bool count(Outcome outcome);

private:
    int _strikes = 0;
};

/// Asks the service during play whether the session is still valid. Its strikes outlast a restart of the map.
class SessionCheck {
public:
    explicit SessionCheck(std::function<void(const ServiceError&)> givenUp);

    /// Does nothing while a check is under way, or while nobody is logged in.
    void start();
    /// Withdraws the check that is under way, and no other request.
    void cancel();

private:
    void judge(SessionStrikes::Outcome outcome, const ServiceError& error);

    std::function<void(const ServiceError&)> _givenUp;
    SessionStrikes _strikes;
    ServiceCall _call;
    std::shared_ptr<IServerComReceiver> _receiver;
};
