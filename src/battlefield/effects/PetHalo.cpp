/*
 * Stacks the glow, the ring and the layer of sparks around one centre and moves all three from a
 * single update. The ring and the sparks follow the step, while the pulse counts calls. Each spark
 * draws its own size, life and speed when it is made, and then ages by itself in the layer.
 */
#include "battlefield/effects/PetHalo.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"

using namespace Field;

namespace {

constexpr double HALO_FACTOR = 0.67;
constexpr double SPARK_FACTOR = 0.15;
constexpr double TURN = 0.5;      // Degrees a frame.
constexpr double SPARK_PAUSE = 4; // Frames.
/// Sparks start at least this far from the right edge of the ring.
constexpr double SPARK_MARGIN = 10;

double between(double low, double high) {
    return low + (high - low) * scatter();
}

/// A spark that rises and fades.
class GlowParticle : public Transient {
public:
    explicit GlowParticle(SharedSheet sheet) { add<Sprite>(std::move(sheet)).setScale(between(0.8, 1.2)); }

    void update(double step) override {
        _age += step;
        setY(y() - _speed * step);
        setAlpha(1 - _age / _life);
    }
    bool isOver() const override { return _age >= _life; }

private:
    int _life = toInt(between(30, 60)); // Frames.
    double _speed = between(0.5, 3);    // Units a frame.
    double _age = 0;
};

} // namespace

PetHalo::PetHalo(SheetStore& sheets, Sparks sparks)
    : _glow(add<Sprite>(sheets.get(artLibrary().petPoweredUpInnerGlow(), HALO_FACTOR))), _wheel(add<Container>()),
      _sparks(add<EffectLayer>()) {
    _glow.centreOn({});
    _wheel.add<Sprite>(sheets.get(artLibrary().petPoweredUpCircle(), HALO_FACTOR)).centreOn({});
    if (sparks == Sparks::Yes) _spark = sheets.get(artLibrary().petPoweredUpInnerGlow(), SPARK_FACTOR);
}

void PetHalo::update(double step) {
    _wheel.setRotation(_wheel.rotation() + TURN * step);
    pulse();
    _sinceSpark += step;
    // The count restarts at each spark, so a call starts one at most: steps of 1 give a spark
    // every fifth update, steps of 2 every third.
    if (_spark && _sinceSpark > SPARK_PAUSE) startSpark();
    _sparks.update(step);
}

// The glow eases out at both ends and rests there for one update.
void PetHalo::pulse() {
    if (_isDimming ? _level <= 0 : _level >= 100) {
        _level = _isDimming ? 0 : 100;
        _isDimming = !_isDimming;
    } else if (_isDimming) {
        // From 100 this goes to 94, then 88.3. Without the extra 1 the level would only come
        // nearer to its end and never turn round.
        _level = _level * 0.95 - 1;
    } else {
        _level += (100 - _level) * 0.05 + 1;
    }
    _glow.setAlpha(_level / 100);
}

void PetHalo::startSpark() {
    _sinceSpark = 0;
    const Rect ring = _wheel.ownBounds();
    // The ring is centred on the origin, so heights from its top to 0 keep the start in its upper
    // half.
    _sparks.start<GlowParticle>({between(ring.x, ring.right() - SPARK_MARGIN), between(ring.y, 0)}, _spark);
}
