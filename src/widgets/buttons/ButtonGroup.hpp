#pragma once

#include "widgets/UiSounds.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

/// When a tapped button acts.
enum class TapTiming {
    AtOnce,
    /// It acts in the second update after the tap, so that it is seen lit first.
    Delayed,
    /// Like Delayed, but no tap is lost. Of two in the same frame, that on the button which was added later acts first,
    /// and the other one waits even while the group is disabled.
    Queued,
};

struct ButtonOptions {
    TapTiming timing = TapTiming::AtOnce;
    std::string_view clickSound = SOUND_CLICK;
    std::string_view hoverSound = SOUND_HOVER;
};

/// For a button that makes no sound, or whose action decides about it.
inline constexpr ButtonOptions SILENT_BUTTON {.clickSound = NO_SOUND, .hoverSound = NO_SOUND};

/// The buttons of one screen or panel: it gives them their names and sounds, updates them and calls their actions.
///
///     auto& next = _buttons.add(*this, "gameEnd_next", 91, 32, [this] { leave(); });
///
/// A tap counts only while the group is enabled and its button is active. While a tap is waiting, only queued ones
/// count. An action may destroy its button or the group. A button that nobody else holds any more drops out of it.
class ButtonGroup {
public:
    using Action = std::function<void()>;

    /// Adds the captioned button of that id to the parent. With a width of 0 it is as wide as its caption needs.
    SimpleCustomBitmapButton& add(
        Container& parent, std::string_view id, double width, double height, Action action, ButtonOptions options = {});
    /// Adds the captioned button of that id to the parent, so that it fills the area.
    SimpleCustomBitmapButton& add(
        Container& parent, std::string_view id, const Rect& area, Action action, ButtonOptions options = {});
    /// Adds a button that is made of a clip, such as an arrow, to the parent.
    IButton& add(
        Container& parent, std::string_view name, std::shared_ptr<class Clip> art, Action action,
        ButtonOptions options = {});
    /// Takes care of a button that was made, named and placed elsewhere. It must be held by a shared pointer.
    void adopt(IButton& button, Action action, ButtonOptions options = {});

    void update(double offset);
    /// Disabling the group also forgets a delayed tap that is waiting.
    void setEnabled(bool enabled);

private:
    struct Member {
        std::weak_ptr<IButton> button;
        Listening clicks;
    };

    struct Tap {
        /// The place of the button in the order of adding.
        int rank;
        Action action;
        ButtonOptions options;
    };

    void handleTap(const IButton& button, const Tap& tap);
    void actOnWaitingTap();

    std::vector<Member> _members;
    bool _enabled = true;
    int _nextRank = 0;
    /// The taps that have not acted yet, by their rank.
    std::map<int, Tap> _waiting;
    /// Whether an update has passed over a waiting tap. The next waiting tap that an update meets then acts.
    bool _hasWaited = false;
};
