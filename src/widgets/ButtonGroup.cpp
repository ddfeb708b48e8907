/*
 * Puts buttons into a parent and passes their taps through one gate before an action is called.
 * The add overloads all end in adopt, which listens for clicks and holds the button only weakly,
 * so that its other holders decide how long it lives. A click reaches handleTap, which acts at
 * once or stores the action for update to call, so delayed taps need update to run regularly.
 */
#include "widgets/ButtonGroup.hpp"

#include "framework/sound/SoundManager.hpp"
#include "platform/display/Clip.hpp"
#include "widgets/VectorCopyButton.hpp"

#include <utility>

namespace {

constexpr int TAP_DELAY = 2; // Updates.

} // namespace

SimpleCustomBitmapButton& ButtonGroup::add(
    Container& parent, std::string_view id, double width, double height, Action action, ButtonOptions options) {
    auto& button = parent.add<SimpleCustomBitmapButton>(id, width, height);
    adopt(button, std::move(action), options);
    return button;
}

SimpleCustomBitmapButton& ButtonGroup::add(
    Container& parent, std::string_view id, const Rect& area, Action action, ButtonOptions options) {
    auto& button = add(parent, id, area.width, area.height, std::move(action), options);
    button.setPosition(area.x, area.y);
    return button;
}

IButton& ButtonGroup::add(
    Container& parent, std::string_view name, std::shared_ptr<Clip> art, Action action, ButtonOptions options) {
    auto& button = parent.add<VectorCopyButton>(*art);
    button.setName(name);
    adopt(button, std::move(action), options);
    return button;
}

void ButtonGroup::adopt(IButton& button, Action action, ButtonOptions options) {
    if (!options.hoverSound.empty())
        button.setOverSound(SoundManager::getInstance().getSoundIDByName(options.hoverSound));
    // The lambda keeps the group's address and views of the sound names, so the names' characters
    // must live as long as the button can be clicked.
    Listening clicks = button.on(
        EventType::CLICK, [this, &button, action = std::move(action), options] { handleTap(button, action, options); });
    _members.push_back({std::static_pointer_cast<IButton>(button.shared_from_this()), std::move(clicks)});
}

void ButtonGroup::handleTap(const IButton& button, const Action& action, const ButtonOptions& options) {
    if (!_enabled || !button.active() || _delayedAction) return;
    playSound(options.clickSound);
    if (options.timing == TapTiming::AtOnce) {
        action();
        return;
    }
    _delayedAction = action;
    _updatesToWait = TAP_DELAY;
}

void ButtonGroup::update(double offset) {
    // Must come first: the loop below uses lock() without a check for null.
    std::erase_if(_members, [](const Member& member) { return member.button.expired(); });
    for (const Member& member : _members) member.button.lock()->update(offset);

    // With a delay of 2, the first update leaves 1 and returns, the second reaches 0 and goes on.
    if (!_delayedAction || --_updatesToWait > 0) return;
    // The action may destroy this group, so nothing may follow it.
    const Action action = std::exchange(_delayedAction, nullptr);
    action();
}

void ButtonGroup::setEnabled(bool enabled) {
    _enabled = enabled;
    if (!enabled) _delayedAction = nullptr;
}
