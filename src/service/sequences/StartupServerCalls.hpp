#pragma once

#include "base/Event.hpp"
#include "service/ServiceCall.hpp"

#include <cstddef>
#include <functional>
#include <memory>
#include <string_view>

/// What the game does behind the second splash screen: it fetches the system information, takes up a stored session,
/// loads the art of pet and purchases and the shop's catalogue, and reports the first launch.
///
/// It always ends with one EventType::COMPLETE, which may come before `makeCalls` returns. Without a connection it
/// clears `hasWebServerConnection` of the settings and ends at once. Destroying it stops it.
class StartupServerCalls : public EventSource {
public:
    /// Starts at the first step, also when an earlier run has not ended.
    void makeCalls();

    /// What the running step does, for the player. It is empty before the first step.
    std::string_view loadingText() const { return _loadingText; }

private:
    /// A callback that goes on with the next step, unless the run has been restarted or destroyed since.
    std::function<void()> nextStep();
    void checkNextCall();

    // The steps, in their order.
    void fetchSystemInfo();
    void checkStoredSession();
    void loadPetArt();
    void loadTestInventory();
    void loadCatalogue();
    void reportFirstRun();
    void finish();

    void takeUpStoredSession();

    /// How many steps of this run have begun. Callbacks hold it weakly, which tells them whether their run goes on.
    std::shared_ptr<std::size_t> _callCounter;
    std::string_view _loadingText;
    ServiceCall _call;
};
