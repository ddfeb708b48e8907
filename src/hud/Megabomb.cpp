/*
 * Shows a charge as a filling gauge, and celebrates once when it reaches 1. While it charges,
 * update() copies the given value; on reaching 1 it calls becomeFull(), which starts the sound,
 * the burst of light and the icon's "appear" animation. From then on the gauge stays full and the
 * callout runs, until reset() empties it for another round.
 */
#include "hud/Megabomb.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "hud/Placement.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/UiSounds.hpp"

#include <utility>

namespace {

constexpr double CALLOUT_Y = 37;
constexpr double CALLOUT_FADE_RATE = 0.1; // For each frame.

// The children of the art that move.
constexpr std::string_view CALLOUT_PART = "calloutText";
constexpr std::string_view LIGHT_PART = "graphic";

SharpMover& addMover(Container& parent, std::shared_ptr<Clip> art, std::string_view child) {
    return parent.add<SharpMover>(std::move(art), child, std::vector<AnimationName> {{"appear"}});
}

} // namespace

Megabomb::Megabomb()
    : _iconAnimator(*artLibrary().megabomb(), {{"idle"}, {"appear"}, {"full", Loop::Yes}}),
      _callout(addMover(*this, artLibrary().megabombCallout(), CALLOUT_PART)),
      _fill(add<FrameDisplay>(artLibrary().megabombFilling())), _icon(add<FrameDisplay>(artLibrary().megabomb())),
      _ring(addMover(*this, artLibrary().megabombAppearRing(), LIGHT_PART)),
      _star(addMover(*this, artLibrary().megabombAppearStar(), LIGHT_PART)) {
    setName("gauge");
    _callout.setName("hint_gauge");
    _callout.setY(CALLOUT_Y);
    const Rect burst = artLibrary().megabombAppearRing()->definition().area();
    for (SharpMover* light : {&_ring, &_star}) {
        // Both lights get the offset of the ring's area, so that they share one centre on the
        // icon. A burst 100 wide on an icon 40 wide begins at -30.
        light->setPosition(centerOffset(_icon.width(), burst.width), centerOffset(_icon.height(), burst.height));
        light->setPointerMode(PointerMode::None);
    }
    // "idle" does not loop either, so the end of an animation alone does not show that "appear" is
    // over. The charge decides.
    _appeared = _iconAnimator.on(FrameRun::ANIMATION_COMPLETE, [this] {
        if (available()) _iconAnimator.setAnimation("full");
    });
    reset();
}

void Megabomb::showFrames() {
    _fill.setProgress(_charge);
    _icon.setFrame(_iconAnimator.bitmapArrayFrame());
}

void Megabomb::update(double offset, double charge) {
    _iconAnimator.moveNextBy(offset);
    if (available()) {
        updateCallout(offset);
    } else {
        // Reached only below 1. Once full, the gauge ignores the charge it is given, so
        // becomeFull() runs once between two resets.
        _charge = charge;
        if (available()) becomeFull();
    }
    showFrames();
    updateBurst(offset);
}

void Megabomb::becomeFull() {
    playSound("megabombActive");
    _callout.setAlpha(1);
    _ring.setVisible(true);
    _star.setVisible(true);
    _iconAnimator.setAnimation("appear");
    _iconAnimator.moveNext();
}

void Megabomb::updateCallout(double offset) {
    if (!_callout.visible()) return;
    _callout.moveNextBy(offset);
    // Counts calls, whatever the offset, while the animation and the fade scale with it. At an
    // offset of 2 the fade takes about five updates instead of ten. Only reset() clears the count.
    if (_calloutUpdates < ProjectSettings::megabombCalloutTextDuration()) {
        ++_calloutUpdates;
    } else if (_callout.alpha() > 0) {
        _callout.setAlpha(_callout.alpha() - CALLOUT_FADE_RATE * offset);
    } else {
        deactivateCalloutText();
    }
}

void Megabomb::updateBurst(double offset) {
    // The ring stands for both lights, as they are shown and hidden together. With a final frame
    // of 12 and an offset of 1, the twelfth update hides them.
    if (!_ring.visible()) return;
    _burstFrames += offset;
    for (SharpMover* light : {&_ring, &_star}) {
        light->moveNextBy(offset);
        light->setVisible(_burstFrames < _ring.finalFrame());
    }
}

// Also true for a gauge that is still charging, so the caller has to ask available() as well.
bool Megabomb::checkClicked(Point point) const {
    const Point own {point.x - x(), point.y - y()};
    return visible() && (isTapped(_icon, own) || isTapped(_callout, own));
}

Rect Megabomb::calloutArea() const {
    if (!available() || !_callout.visible()) return {};
    const Rect own = areaOf(_callout);
    return {x() + own.x, y() + own.y, own.width, own.height};
}

void Megabomb::reset() {
    _charge = 0;
    _burstFrames = 0;
    _calloutUpdates = 0;
    _iconAnimator.setAnimation("idle");
    _iconAnimator.restart();
    showFrames();
    for (SharpMover* light : {&_ring, &_star}) {
        light->restart();
        light->setVisible(false);
    }
    deactivateCalloutText();
}

// While the gauge charges, the callout is visible but fully transparent, and stands still because
// update() does not move it yet. becomeFull() then makes it opaque.
void Megabomb::activateCalloutText() {
    // Its first pose is a speck, which would look like dirt under the charging gauge.
    _callout.setAlpha(available() ? 1 : 0);
    _callout.setVisible(true);
}

void Megabomb::deactivateCalloutText() {
    // Rewinds, so that the next activation begins with the first pose.
    _callout.restart();
    _callout.setVisible(false);
}
