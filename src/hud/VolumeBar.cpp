/*
 * Turns taps and drags into one volume and shows it on a pair of buttons and an optional bar. Each
 * change goes through setVolume(), which stores the value, hands it to the sound manager and
 * refreshes the display. A press on the bar starts a drag, which update() follows in each frame
 * until the stage reports a release. After construction, a null _bar is what tells the mobile form
 * from the other.
 */
#include "hud/VolumeBar.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"
#include "framework/sound/SoundManager.hpp"
#include "hud/Placement.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

namespace {

constexpr double FULL_VOLUME = 1.5;
constexpr double BAR_GAP = 3;
/// The rim at each end of the bar, which is no part of its scale.
constexpr double BAR_RIM = 4;
/// It ends where the map begins.
constexpr Point TAP_MARGIN {15, 6};
constexpr double RESTING_ALPHA = 0.5;
constexpr double ALPHA_STEP = 0.05;

} // namespace

VolumeBar::VolumeBar(Form form)
    : _muteButton(add<VectorCopyButton>(*artLibrary().muteButton())),
      _soundButton(add<VectorCopyButton>(*artLibrary().soundButton())),
      _volume(SoundManager::getInstance().backgroundVolume()) {
    setName("volume");
    _muteButton.setName("soundOff");
    _soundButton.setName("soundOn");
    if (form == Form::Bar) {
        addBar();
    } else {
        addTapPad();
    }
    show();

    if (!ProjectSettings::getInstance().isTouchScreen) setAlpha(RESTING_ALPHA);
    _listenings.on(*this, EventType::ENTER, [this] { _isOver = true; });
    _listenings.on(*this, EventType::LEAVE, [this] { _isOver = false; });
}

void VolumeBar::addBar() {
    _bar = &add<FrameDisplay>(artLibrary().volume());
    _bar->setX(_soundButton.width() + BAR_GAP);
    for (IButton* button : {&_muteButton, &_soundButton}) button->setY(centerOffset(_bar->height(), button->height()));
    // The release is heard on the whole stage, because a drag may end with the pointer away from
    // the bar.
    _listenings.on(Device::current().stage(), EventType::RELEASE, [this] { _isDragging = false; });
}

void VolumeBar::addTapPad() {
    const auto pad = std::make_shared<Container>();
    pad->setPointerMode(PointerMode::Button);
    addStretched(
        *pad, std::make_shared<BitmapDisplay>(std::make_shared<Bitmap>(1, 1)),
        {0, 0, _soundButton.width() + TAP_MARGIN.x, _soundButton.height() + TAP_MARGIN.y});
    // At index 0 the pad lies behind the buttons. It starts at their corner and reaches 15 further
    // right and 6 further down, so a button of 40 by 40 gets a pad of 55 by 46.
    addChildAt(pad, 0);
}

double VolumeBar::displayWidth() const {
    // Without a bar, width() would include the tap pad, so the button is measured alone.
    return _bar ? width() : _soundButton.width();
}

double VolumeBar::displayHeight() const {
    return _bar ? height() : _soundButton.height();
}

void VolumeBar::checkClick() {
    const Point pointer = pointerIn(*this);
    // Without a bar every call toggles the sound, wherever the pointer is, so the caller has to
    // make sure that the tap was meant for this display. With a bar, the button's column counts
    // over the full height of the bar, and a press on the rim at either end of the bar does
    // nothing.
    if (!_bar || isInside(pointer, {0, 0, _soundButton.width(), _bar->height()})) {
        toggleMute();
    } else if (isInside(pointer, widened(areaOf(*_bar), -BAR_RIM, 0))) {
        _isDragging = true;
        followPointer();
    }
}

void VolumeBar::update() {
    _muteButton.update(1);
    _soundButton.update(1);
    if (_isDragging) followPointer();
    if (ProjectSettings::getInstance().isTouchScreen) return;
    // The alpha moves by 0.05 a frame towards 1 or 0.5, so a full fade takes about ten frames.
    setAlpha(std::clamp(alpha() + (_isOver ? ALPHA_STEP : -ALPHA_STEP), RESTING_ALPHA, 1.));
}

void VolumeBar::toggleMute() {
    if (_volume > 0) {
        // Only muting by the button remembers a level; dragging the bar to 0 does not. With no
        // level remembered, unmuting sets 0.75.
        _volumeBeforeMute = _volume;
        setVolume(0);
    } else {
        setVolume(_volumeBeforeMute > 0 ? _volumeBeforeMute : FULL_VOLUME / 2);
    }
}

void VolumeBar::followPointer() {
    const Rect scale = widened(areaOf(*_bar), -BAR_RIM, 0);
    // The clamp lets a drag run past either end of the bar and still give silence or full volume.
    const double share = std::clamp((pointerIn(*this).x - scale.x) / scale.width, 0., 1.);
    const int steps = _bar->lastFrame();
    // The volume snaps to the frames of the bar. With a last frame of 20, a pointer in the middle
    // gives step 10 and a volume of 0.75.
    setVolume(FULL_VOLUME * toInt(share * steps) / steps);
}

void VolumeBar::setVolume(double volume) {
    _volume = volume;
    SoundManager::getInstance().setVolume(volume);
    show();
}

void VolumeBar::show() {
    _muteButton.setVisible(_volume == 0);
    _soundButton.setVisible(_volume > 0);
    if (!_bar) return;
    // The sound manager's first volume may lie above the bar's scale, so the share is capped to
    // keep the frame within the last one.
    const double share = std::min(_volume / FULL_VOLUME, 1.);
    _bar->setFrame(pixelsCut(share * _bar->lastFrame()));
}
