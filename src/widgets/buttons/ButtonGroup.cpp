/*
 * Turns clicks into actions, at once or through a map of waiting taps that update works off. Each
 * button's listener carries a copy of its action, options and rank; handleTap decides whether the
 * tap counts, and actOnWaitingTap runs at most one waiting tap per update.
 */
#include "widgets/buttons/ButtonGroup.hpp"

#include "framework/sound/SoundManager.hpp"
#include "platform/display/Clip.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

#include <utility>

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
    // The options hold the sound names as views, so the characters of the click sound must outlive
    // the button's listener.
    const Tap tap {.rank = _nextRank++, .action = std::move(action), .options = options};
    Listening clicks = button.on(EventType::CLICK, [this, &button, tap] { handleTap(button, tap); });
    _members.push_back({std::static_pointer_cast<IButton>(button.shared_from_this()), std::move(clicks)});
}

void ButtonGroup::handleTap(const IButton& button, const Tap& tap) {
    if (!_enabled || !button.active()) return;
    if (!_waiting.empty() && tap.options.timing != TapTiming::Queued) return;
    playSound(tap.options.clickSound);
    if (tap.options.timing == TapTiming::AtOnce) {
        tap.action();
    } else {
        // A second tap on a button that is already waiting adds nothing, as its rank is taken.
        _waiting.emplace(tap.rank, tap);
    }
}

void ButtonGroup::update(double offset) {
    std::erase_if(_members, [](const Member& member) { return member.button.expired(); });
    for (const Member& member : _members) member.button.lock()->update(offset);
    if (_enabled) actOnWaitingTap();
}

void ButtonGroup::actOnWaitingTap() {
    // The first update after a tap skips it. With two taps waiting, that update runs the second one.
    auto due = _waiting.begin();
    // With ranks 2 and 5 tapped in one frame, the first update runs 5, the second passes over 2
    // and the third runs it.
    if (due != _waiting.end() && !std::exchange(_hasWaited, true)) ++due;
    if (due == _waiting.end()) return;

    _hasWaited = false;
    // The copy is local, so it outlives a group that its own action destroys.
    const Action action = _waiting.extract(due).mapped().action;
    // The action may destroy this group, so nothing may follow it.
    action();
}

void ButtonGroup::setEnabled(bool enabled) {
    _enabled = enabled;
    if (enabled) return;
    std::erase_if(_waiting, [](const auto& entry) { return entry.second.options.timing != TapTiming::Queued; });
    // A queued tap that is left starts its wait anew once the group is enabled again.
    _hasWaited = false;
}
