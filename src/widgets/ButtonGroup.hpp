#pragma once

#include "widgets/SimpleCustomBitmapButton.hpp"
#include "widgets/UiSounds.hpp"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

/// When a tapped button acts. A delayed one acts in the second update after the tap, so that it is seen lit first.
enum class TapTiming { AtOnce, Delayed };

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
/// A tap counts only while the group is enabled, its button is active and no delayed tap is waiting. An action may
/// destroy its button or the group. A button that nobody else holds any more drops out of the group.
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

    void handleTap(const IButton& button, const Action& action, const ButtonOptions& options);

    std::vector<Member> _members;
    bool _enabled = true;
    Action _delayedAction;
    int _updatesToWait = 0;
};
