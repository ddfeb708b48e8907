/*
 * Draws the health as a sprite that is squeezed from the right, with one coloured cover and one
 * glow for each kind of flash. A flash sets its cover to full alpha and restarts its glow, and the
 * updates then fade the cover away. The two signals are independent, so both can be fading at
 * once.
 */
#include "battlefield/figures/EnemyHealthBar.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

#include <algorithm>

using namespace Field;

namespace {

constexpr double BAR_INSET = 3;
constexpr double FADE = 0.025; // Alpha an update.
constexpr unsigned OPAQUE = 0xFF000000;

} // namespace

// The signals must be made after the meter and the bar, because addSignal measures both.
EnemyHealthBar::EnemyHealthBar(SheetStore& sheets)
    : _meter(add<Sprite>(sheets.get(artLibrary().healthMeter()))),
      _bar(add<Sprite>(sheets.get(artLibrary().healthBar()))),
      _signals {
          addSignal(sheets, ProjectSettings::enemyResistanceColor(), EffectKind::ResistanceGlow),
          addSignal(sheets, ProjectSettings::enemyVulnerableColor(), EffectKind::VulnerableGlow)} {
    _bar.setPosition(BAR_INSET, BAR_INSET);
}

EnemyHealthBar::Signal EnemyHealthBar::addSignal(SheetStore& sheets, unsigned rgb, EffectKind glowKind) {
    // A single opaque pixel is stretched over the bar. It takes the full width, before any health
    // is lost, so a flash covers the empty part too.
    auto& cover = add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, OPAQUE | rgb));
    cover.setPosition(BAR_INSET, BAR_INSET);
    cover.setWidth(_bar.width());
    cover.setHeight(_bar.height());
    cover.setAlpha(0);

    // The glow lies behind the meter, so that the health can still be read.
    const auto glow = std::make_shared<Effect>(sheets, glowKind);
    addChildAt(glow, 0);
    glow->centreOn({_meter.width() / 2, _meter.height() / 2});
    glow->stop();
    return {&cover, glow.get()};
}

void EnemyHealthBar::setHealth(double share) {
    // The clamp keeps the bar inside the meter, and a share below 0 cannot mirror it.
    _bar.setScaleX(std::clamp(share, 0., 1.));
}

void EnemyHealthBar::flash(Flash flash) {
    const Signal& signal = _signals[static_cast<std::size_t>(flash)];
    signal.cover->setAlpha(1);
    signal.glow->restart();
}

double EnemyHealthBar::flashAlpha(Flash flash) const {
    return _signals[static_cast<std::size_t>(flash)].cover->alpha();
}

void EnemyHealthBar::update() {
    for (const auto& [cover, glow] : _signals) {
        // A full flash is gone after 40 updates.
        cover->setAlpha(std::max(0., cover->alpha() - FADE));
        glow->update(1);
    }
}
