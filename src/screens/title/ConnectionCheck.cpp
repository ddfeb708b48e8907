#include "screens/title/ConnectionCheck.hpp"

#include "screens/common/ScreenView.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/SystemInfoReceiver.hpp"
#include "settings/ProjectSettings.hpp"

#include <utility>

namespace {

/// Without a network the call fails at once. The player still has to see that the game has looked for one.
constexpr double TIME_SEEN = 1000; // Milliseconds.

} // namespace

void checkConnection(ScreenView& view, ServiceCall& call, std::function<void()> online, std::function<void()> offline) {
    const auto goOnline = [online = std::move(online)] {
        ProjectSettings& settings = ProjectSettings::getInstance();
        settings.announcementsShown = false;
        settings.hasWebServerConnection = true;
        online();
    };
    const auto stayOffline = [&view, offline = std::move(offline)] { view.after(TIME_SEEN, offline); };
    BrackleRequester::makeGetSystemInfoCall(
        call.receiver<SystemInfoReceiver>({.complete = goOnline, .failed = stayOffline}));
}
