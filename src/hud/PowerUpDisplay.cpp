/*
 * Stacks the pictures, the cooldown and the badge of one button. The quantity decides which of two
 * icons is visible, the coloured or the grey one, while glow and cooldown are switched
 * independently of it. Frame updates go to the badge and the timer.
 */
#include "hud/PowerUpDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SaturationControl.hpp"
#include "drawing/SharedArt.hpp"
#include "drawing/SharpArt.hpp"
#include "hud/Placement.hpp"
#include "platform/painting/Draw.hpp"
#include "widgets/UiSounds.hpp"

namespace {

constexpr double GLOW_SIZE = 10;

Picture drawGrey(std::string_view type) {
    const auto art = artLibrary().getPowerUpIcon(type);
    art->setFilter(SaturationControl(0).filter());
    return drawSharp(*art);
}

Picture drawGlowing(std::string_view type) {
    const auto art = artLibrary().getPowerUpIcon(type);
    art->setFilter({.glowRgb = 0xFFFF00, .glowBlur = GLOW_SIZE, .glowStrength = 2});
    // The icon moves in by 10 and the canvas grows by 20, which leaves the blur 10 units on each
    // side. An icon of 40 by 40 gives a picture of 60 by 60.
    art->setPosition(GLOW_SIZE, GLOW_SIZE);
    return draw(*art, {.canvasWidth = art->width() + 2 * GLOW_SIZE, .canvasHeight = art->height() + 2 * GLOW_SIZE});
}

} // namespace

// The children are added in the order in which the header declares the members, whatever the order
// of this list, and that decides what lies above what. The type has to stay the first member,
// because the drawing callbacks read it.
PowerUpDisplay::PowerUpDisplay(std::string_view type, int quantity, int maxQuantity, double cooldownSeconds)
    : _type(type), _glow(add<ArtDisplay>([this] { return drawGlowing(_type); })),
      _icon(addArt(*this, artLibrary().getPowerUpIcon(type))),
      _greyIcon(add<ArtDisplay>([this] { return drawGrey(_type); })),
      _timer(add<PowerUpCooldownTimer>(toInt(cooldownSeconds), [] { playSound("cooldownCompletes"); })),
      _badge(add<PowerUpDisplayCounter>(quantity, maxQuantity)) {
    _glow.setName("glow");
    _glow.setPointerMode(PointerMode::None);
    // This makes up for the margin in the glow's picture, so that its icon lies exactly behind the
    // coloured one.
    _glow.setPosition(-GLOW_SIZE, -GLOW_SIZE);
    _glow.setVisible(false);
    _badge.setShowPlusButtonOnEmpty(true);
    // The badge sits across the icon's right edge and is level with its lower edge. With an icon
    // 50 wide and a badge 20 wide it starts at 40.
    _badge.setPosition(_icon.width() - halved(toInt(_badge.width())), _icon.height() - _badge.height());
    centerIn(_timer, areaOf(_icon));
    setQuantity(quantity);
}

void PowerUpDisplay::setQuantity(int quantity) {
    _badge.setQuantity(quantity);
    _icon.setVisible(quantity > 0);
    _greyIcon.setVisible(quantity <= 0);
}

void PowerUpDisplay::update(double offset) {
    _badge.update(offset);
    _timer.update(offset);
}

Rect PowerUpDisplay::ownBounds() const {
    // Half of the badge sticks out on the right, so the icon's area alone would be too narrow.
    return areaOf(_icon).united(areaOf(_badge));
}
