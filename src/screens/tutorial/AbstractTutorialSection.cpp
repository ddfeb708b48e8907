#include "screens/tutorial/AbstractTutorialSection.hpp"

#include "base/PlayArea.hpp"
#include "hud/GameUI.hpp"
#include "platform/device/Device.hpp"
#include "settings/GameEvents.hpp"

namespace {

constexpr double BUTTON_HEIGHT = 32;
constexpr double BUTTON_TOP = PLAY_HEIGHT - BUTTON_HEIGHT - 5;
constexpr double FORWARD_RIGHT = PLAY_WIDTH - 40;
constexpr double BUTTON_GAP = 30;
/// It keeps clear of the forward button of the step before, because quick taps on these buttons all count.
constexpr double LONE_BACK_RIGHT = 438;

} // namespace

AbstractTutorialSection::AbstractTutorialSection(IGameHost& game, std::string_view name, SectionFraming framing)
    : _game(game), _framing(framing) {
    setName(name);
}

void AbstractTutorialSection::display() {
    _isConcluded = false;
    _paused = false;
    _buttons.setEnabled(true);
    // A release comes before its click. So the tap that shows or resumes a section is never also a tap on its map.
    _releases = Device::current().stage().on(EventType::RELEASE, [this](const PointerEvent& release) {
        // A release on the stage itself is beside the play area, or the end of a press that the system has taken away.
        const bool isTap = release.target.get() != &Device::current().stage();
        if (isTap && takesInput()) tapped(toLocal(release.stagePoint));
    });
    build();
}

void AbstractTutorialSection::update() {
    _buttons.update(1);
    step();
}

void AbstractTutorialSection::clear() {
    _releases.end();
    released();
    removeChildren();

    GameUI& ui = _game.gameUI();
    ui.purchaseMenuLockedClosed = false;
    ui.upgradeMenuLockedClosed = false;
}

void AbstractTutorialSection::setPaused(bool paused) {
    if (paused == _paused) return;
    _paused = paused;
    _buttons.setEnabled(takesInput());
    pauseChanged();
}

void AbstractTutorialSection::conclude() {
    _isConcluded = true;
    _buttons.setEnabled(false);
}

IButton& AbstractTutorialSection::addForwardButton(std::string_view id) {
    IButton& button = addButton(id, EVENT_NEXT);
    button.setX(FORWARD_RIGHT - button.width());
    return button;
}

IButton& AbstractTutorialSection::addBackButton(const IButton* forward) {
    IButton& button = addButton("tutorial_back", EVENT_PREVIOUS);
    const double right = forward ? forward->x() - BUTTON_GAP : LONE_BACK_RIGHT;
    button.setX(right - button.width());
    return button;
}

IButton& AbstractTutorialSection::addButton(std::string_view id, EventKind<Event> event) {
    IButton& button =
        _buttons.add(*this, id, 0, BUTTON_HEIGHT, [this, event] { send(event); }, {.clickSound = SOUND_SMALL_CLICK});
    button.setY(BUTTON_TOP);
    button.setTakesEveryTap(true); // Who knows the game turns the pages fast.
    return button;
}

void AbstractTutorialSection::lockMenus() {
    _game.gameUI().purchaseMenuLockedClosed = true;
    _game.gameUI().upgradeMenuLockedClosed = true;
}
