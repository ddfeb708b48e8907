#pragma once

#include "battlefield/effects/Effect.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <array>

/// The bar over a monster. It flashes green for a hit that the monster resists and red for one that hurts it more.
class EnemyHealthBar : public Container {
public:
    enum class Flash { Resistant, Vulnerable };
    explicit EnemyHealthBar(SheetStore& sheets);

    double displayHeight() const { return _meter.height(); }
    /// The width of the filled part, in units.
    double barWidth() const { return _bar.width(); }
    /// The share of its health that the monster has left, from 0 to 1.
    void setHealth(double share);

    void flash(Flash flash);
    double flashAlpha(Flash flash) const;
    /// Flashes fade at the same pace at any speed of play.
    void update();

private:
    struct Signal {
        BitmapDisplay* cover;
        Effect* glow;
    };
    Signal addSignal(SheetStore& sheets, unsigned rgb, EffectKind glow);

    Sprite& _meter;
    Sprite& _bar;
    std::array<Signal, 2> _signals; // By Flash.
};
