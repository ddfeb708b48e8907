#pragma once

#include "platform/device/Timer.hpp"
#include "platform/display/Container.hpp"
#include "widgets/buttons/ButtonGroup.hpp"
#include "widgets/dialog/Questions.hpp"

#include <functional>
#include <memory>
#include <vector>

/// Everything that one showing of a screen owns: children, listeners, buttons, timers and the open dialog.
///
/// Screens live for the whole run, so they keep no such thing themselves. Each derives a `View` from this class, with
/// its own children, calls and state as members, and FadingScreen::clear() drops it as a whole. Every showing therefore
/// starts fresh, and a late answer finds no listener.
class ScreenView : public Container {
public:
    Listenings listenings;
    /// The screen updates these, and enables them only while it takes input.
    ButtonGroup buttons;
    Question question;
    /// What the screen shows across its top edge. It is hidden while an overlay lies above, whose own heading would be
    /// printed over it. Null if the screen has none.
    DisplayObject* heading = nullptr;

    /// Calls the action once, after so many milliseconds.
    void after(double milliseconds, std::function<void()> action);

    /// Wraps a callback that is handed to something longer-lived, so that it does nothing once the view has stopped.
    template <class Callback> auto whileActive(Callback callback) const {
        return [token = std::weak_ptr(_token), callback = std::move(callback)](auto&&... arguments) {
            if (!token.expired()) callback(arguments...);
        };
    }

    /// Ends the listenings, timers and wrapped callbacks and closes the dialog. The picture stays for the way out.
    void stop();

private:
    std::vector<std::unique_ptr<Timer>> _timers;
    std::shared_ptr<bool> _token = std::make_shared<bool>();
};
