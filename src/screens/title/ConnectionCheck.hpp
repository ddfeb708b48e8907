#pragma once

#include <functional>

class ScreenView;
class ServiceCall;

/// Asks whether the service can be reached, and then calls one of the two. Before `online`, the game is told that it
/// has a connection again. Call this after the view shows that it waits.
void checkConnection(ScreenView& view, ServiceCall& call, std::function<void()> online, std::function<void()> offline);
