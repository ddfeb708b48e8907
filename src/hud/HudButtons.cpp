/*
 * Creates the buttons, the volume control and the ring with the map's name, and places them once
 * in the constructor. After that the methods here switch visibility, step the animations and tell
 * which child lies under a point. Visibility is divided: showCorner() handles the top row,
 * showPaused() handles what a pause reveals, and go starts hidden and is left to the owner.
 */
#include "hud/HudButtons.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/PlayArea.hpp"
#include "drawing/SharedArt.hpp"
#include "framework/sound/SoundManager.hpp"
#include "hud/Placement.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

#include <string>

namespace {

constexpr double GAP = 5;
constexpr double SIDE_MARGIN = 10;
constexpr Rect EXIT_SIZE {.width = 91, .height = 32};

// Where the icons lie on their buttons.
constexpr Point REPLAY_ICON {7, 7};
constexpr Point SPEED_UP_ICON {11, 9};
constexpr Point PAUSE_ICON {8, 11};
constexpr Point PLAY_ICON {13, 9};

// How far from a button the mouse lights it up. Taps count only on the button itself.
constexpr double CORNER_HOVER_MARGIN = 15;
constexpr double EXIT_HOVER_MARGIN = 30;

} // namespace

// Members are initialised in the order in which the header declares them. The two icons become
// children of pause, so pause must stay declared before _pauseIcon and _playIcon.
HudButtons::HudButtons(std::string_view mapName)
    : volume(add<VolumeBar>(VolumeBar::Form::Mobile)), replay(addButton("replay", artLibrary().pauseButton())),
      speedUp(addButton("speedUp", artLibrary().pauseButton())), pause(addButton("pause", artLibrary().pauseButton())),
      help(addButton("help", artLibrary().helpButton())), go(addButton("go", artLibrary().buttonGo())),
      exit(add<SimpleCustomBitmapButton>("gameUI_exit", EXIT_SIZE.width, EXIT_SIZE.height)),
      mapNameRing(add<TextRing>()), _pauseIcon(addArt(pause, artLibrary().pauseButtonIcon(), PAUSE_ICON)),
      _playIcon(addArt(pause, artLibrary().pausePlayIcon(), PLAY_ICON)) {
    addArt(replay, artLibrary().replayIcon(), REPLAY_ICON);
    addArt(speedUp, artLibrary().speedUpIcon(), SPEED_UP_ICON);
    go.setOverSound(SoundManager::getInstance().getSoundIDByName(SOUND_HOVER));
    exit.setName("exit");
    mapNameRing.setName("mapName");
    // The text has to be set before layOutBottom(), which measures the ring to place it.
    mapNameRing.setText(mapName);
    layOutCorner();
    layOutBottom();
    go.setVisible(false);
    showPaused(false);
}

IButton& HudButtons::addButton(std::string_view name, const std::shared_ptr<Clip>& art) {
    auto& button = add<VectorCopyButton>(*art);
    button.setName(name);
    return button;
}

void HudButtons::layOutCorner() {
    double right = PLAY_WIDTH - SIDE_MARGIN;
    // Works from the right edge inwards, with "right" as the edge that the next button must not
    // pass. If the first edge were 600 and the buttons 40 wide, pause would stand at 560, speedUp
    // at 515 and replay at 470.
    for (IButton* button : {&pause, &speedUp, &replay}) {
        button->setPosition(right - button->width(), GAP);
        button->expandHitArea(0, CORNER_HOVER_MARGIN);
        right = button->x() - GAP;
    }
    // Continues the row to the left of replay, centred on the height of a button: a bar 20 high
    // beside a button 40 high gets y = 5 + 10. This and the next line need the buttons in place.
    volume.setPosition(right - volume.displayWidth(), GAP + centerOffset(speedUp.height(), volume.displayHeight()));
    help.setPosition(pause.x(), bottomOf(pause) + GAP);
}

void HudButtons::layOutBottom() {
    constexpr double BOTTOM = PLAY_HEIGHT - GAP;
    go.setPosition(PLAY_WIDTH - GAP - go.width(), BOTTOM - go.height());
    exit.setPosition(SIDE_MARGIN, BOTTOM - exit.height());
    exit.expandHitArea(EXIT_HOVER_MARGIN, EXIT_HOVER_MARGIN);
    centerX(mapNameRing);
    mapNameRing.setY(BOTTOM - mapNameRing.height());
}

// The point is in this container's own units. Hidden buttons are passed over, and where areas
// overlap the first in the list wins.
DisplayObject* HudButtons::buttonAt(Point point) const {
    // The volume comes last, because its margin reaches under the replay button.
    for (DisplayObject* button :
         std::initializer_list<DisplayObject*> {&pause, &speedUp, &replay, &help, &exit, &go, &volume}) {
        if (isTapped(*button, point)) return button;
    }
    return nullptr;
}

void HudButtons::showCorner(bool show) {
    volume.setVisible(show);
    for (IButton* button : {&replay, &speedUp, &pause}) button->setVisible(show);
}

// Both icons stay on the pause button, and exactly one of them is visible after each call.
void HudButtons::showPaused(bool paused) {
    _pauseIcon.setVisible(!paused);
    _playIcon.setVisible(paused);
    exit.setVisible(paused);
    help.setVisible(paused);
    mapNameRing.setVisible(paused);
}

void HudButtons::update() {
    for (IButton* button : {&pause, &speedUp, &replay, &help, &exit, &go}) button->update(1);
    volume.update();
}
