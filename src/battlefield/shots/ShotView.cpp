/*
 * Draws shots, beams and chain lightning. ShotView::of picks a view by the kind of the shot, and
 * each update moves that view's animation on by an age that the view counts itself. Homing shots
 * and the two beams read their place from the shot in each update, while a chain's bolt is aimed
 * once, in its constructor. wantArt asks the store for sheets ahead of play through the same
 * helpers that the views use, so both name a piece in the same way.
 */
#include "battlefield/shots/ShotView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"
#include "battlefield/effects/EffectLayer.hpp"
#include "battlefield/sprites/Sprite.hpp"

#include <algorithm>
#include <cmath>

using namespace Field;

namespace {

/// Where beams leave a guardian, from the corner of its tile.
constexpr Point MUZZLE {HALF_TILE, HALF_TILE / 2};

// The straight distance from origin to aim: 3 units across and 4 down give 5.
double lengthOf(const AbstractProjectile& shot) {
    return std::hypot(shot.aim().x - shot.origin().x, shot.aim().y - shot.origin().y);
}

/// A picture that runs from a point in the direction of a shot, along its own middle line.
class Ray : public Container {
public:
    Ray(SharedSheet sheet, Point muzzle) : sprite(add<Sprite>(std::move(sheet))), _muzzle(muzzle) {}

    void aim(const AbstractProjectile& shot) {
        setPosition(shot.origin().x + _muzzle.x, shot.origin().y + _muzzle.y);
        setRotation(shot.angle());
        // The ray turns about its own origin, so the picture is raised by half its height to put
        // its middle line there. This is done at each aim because a new sheet may have another
        // height.
        sprite.setY(-sprite.height() / 2);
    }

    Sprite& sprite;

private:
    Point _muzzle;
};

SharedSheet shotSheet(SheetStore& sheets, std::string_view name) {
    return sheets.get(artLibrary().getTowerShot(name));
}

/// A fireball, snowball or the like, which spins on the spot.
class HomingShot : public ShotView {
public:
    HomingShot(SheetStore& sheets, School school) : _ball(add<Sprite>(shotSheet(sheets, schoolName(school)))) {}

    void update(const AbstractProjectile& shot, double step, Flow) override {
        _ball.setPosition(shot.position().x, shot.position().y);
        // The age is used before it grows, so the first update shows the first frame of the
        // stretch.
        _ball.showLooped("shot", _age);
        _age += step;
    }

private:
    Sprite& _ball;
    double _age = 0;
};

/// Lightning across the whole map. It is never stretched.
class StormBeam : public ShotView {
public:
    explicit StormBeam(SheetStore& sheets) : _ray(add<Ray>(shotSheet(sheets, "storm"), MUZZLE)) {}

    void update(const AbstractProjectile& shot, double step, Flow) override {
        _ray.aim(shot);
        _ray.sprite.showLooped("shot", _age);
        _age += step;
    }

private:
    Ray& _ray;
    double _age = 0;
};

/// A beam with a glow at each end. It follows its target and grows through four levels.
class StarBeam : public ShotView {
public:
    static constexpr int LEVELS = 4;

    // The target's glow copies its sheet from the origin's glow, so _originGlow must stay declared
    // before _targetGlow: members are initialised in the order of their declaration.
    explicit StarBeam(SheetStore& sheets)
        : _sheets(sheets), _originGlow(add<Sprite>(glowSheet(sheets, 0))),
          _targetGlow(add<Sprite>(_originGlow.sheet())), _ray(add<Ray>(beamSheet(sheets, 0), MUZZLE)) {}

    static SharedSheet beamSheet(SheetStore& sheets, int level) {
        // Levels count from 0 but the names of the art from 1, so level 3 takes "star_4".
        return shotSheet(sheets, "star_" + toText(level + 1));
    }
    static SharedSheet glowSheet(SheetStore& sheets, int level) {
        return sheets.get(artLibrary().getStarShotGlow(level + 1));
    }

    void update(const AbstractProjectile& shot, double step, Flow flow) override {
        // The new sheet must be in place before the ray is aimed and stretched, since aiming reads
        // the height of the sprite. A beam at level 0 swaps nothing, because the constructor has
        // already taken those sheets.
        if (shot.beamLevel() != _level) takeLevel(shot.beamLevel());
        _ray.aim(shot);
        _ray.sprite.setWidth(lengthOf(shot));
        _ray.sprite.showLooped("shot", _age);
        showGlow(_originGlow, shot.origin());
        showGlow(_targetGlow, shot.aim());
        _age += step;

        // Updates are counted at every level, but not while the battle stands still. A beam that
        // reaches the last level after 9 or more of them therefore shakes at once, and then on
        // every ninth running update.
        if (flow == Flow::Running) ++_updatesSinceShake;
        // Worked out anew each time, so a shake is reported for one update only.
        _shakes = _level == LEVELS - 1 && _updatesSinceShake >= UPDATES_BETWEEN_SHAKES;
        if (_shakes) _updatesSinceShake = 0;
    }

    bool shakes() const override { return _shakes; }

private:
    static constexpr int UPDATES_BETWEEN_SHAKES = 9;
    static constexpr double GLOW_LIFT = 7;

    void takeLevel(int level) {
        _level = level;
        _ray.sprite.setSheet(beamSheet(_sheets, level));
        _originGlow.setSheet(glowSheet(_sheets, level));
        _targetGlow.setSheet(_originGlow.sheet());
    }

    void showGlow(Sprite& glow, Spot corner) const {
        glow.setPosition(corner.x, corner.y - GLOW_LIFT);
        glow.showLooped("effect", _age);
    }

    SheetStore& _sheets;
    Sprite& _originGlow;
    Sprite& _targetGlow;
    Ray& _ray;
    int _level = 0;
    double _age = 0;
    int _updatesSinceShake = 0;
    bool _shakes = false;
};

/// The ring of sparks that shows how far a hop of chain lightning reaches. The origin is its centre.
class LightningRing : public Transient {
public:
    // The sheet is chosen by how much the art must be scaled to reach the diameter.
    LightningRing(SheetStore& sheets, double diameter)
        : _ring(add<Sprite>(sheet(sheets, diameter / artLibrary().dazidiShotRadius()->width()))) {
        // The sprite is not scaled yet, so its width is that of the sheet. With art 100 wide and a
        // diameter of 150, the scale of 1.5 picks the sheet drawn at 2, which is 200 wide and is
        // then shown at 0.75. Centring has to wait until the scale is set.
        _ring.setScale(diameter / _ring.width());
        _ring.centreOn({});
        setAlpha(ALPHA);
    }

    /// The widest rings are twice as large as their art.
    static constexpr double WIDE = 2;

    static SharedSheet sheet(SheetStore& sheets, double scale) {
        return sheets.get(artLibrary().dazidiShotRadius(), scale > 1 ? WIDE : detailFor(scale));
    }

    void update(double step) override {
        _age += step;
        // The picture follows the number of calls and the life follows the steps. An update with a
        // step of 0 thus still moves the sparks.
        _ring.showLooped(++_updates);
    }
    bool isOver() const override { return _age >= LIFE; }

private:
    static constexpr double ALPHA = 0.8;
    static constexpr double LIFE = 8; // Frames.

    Sprite& _ring;
    double _age = 0;
    int _updates = 0;
};

/// A bolt from the guardian to the first monster, and the rings of the hops that follow.
class ChainLightning : public ShotView {
public:
    static constexpr std::string_view SHORT = "dazidiSmall";
    static constexpr std::string_view MEDIUM = "dazidiMedium";
    static constexpr std::string_view LONG = "dazidiLarge";

    ChainLightning(SheetStore& sheets, const AbstractProjectile& shot)
        : _sheets(sheets), _bolt(add<Ray>(boltSheet(sheets, lengthOf(shot)), Point {HALF_TILE, HALF_TILE})),
          _rings(add<EffectLayer>()), _boltLife(shotSheet(sheets, LONG)->frameCount()) {
        _bolt.aim(shot);
        // A target very close to the guardian would shrink the bolt to almost nothing, so it is
        // kept at least half a tile long.
        _bolt.sprite.setWidth(std::max(lengthOf(shot), HALF_TILE));
    }

    void update(const AbstractProjectile&, double step, Flow flow) override {
        // While the battle stands still, the rings crackle on and grow no older.
        const double played = flow == Flow::Running ? step : 0;
        _rings.update(played);
        _age += played;
        // The index is not looped: a bolt plays once and is then hidden, while its rings may go
        // on.
        _bolt.sprite.setIndex(toInt(_age));
        _bolt.setVisible(_age < _boltLife);
    }

    void showHop(Spot corner, int radius) override {
        // Half a tile each way leads from the corner of the box to its centre. The ring takes a
        // diameter, so a radius of 60 becomes 120.
        _rings.start<LightningRing>({corner.x + HALF_TILE, corner.y + HALF_TILE}, _sheets, 2 * radius);
    }

private:
    static constexpr double LONGEST_SHORT_BOLT = 48;

    /// The bolt that has to be stretched least.
    static SharedSheet boltSheet(SheetStore& sheets, double length) {
        // The limit lies midway between the two widths. If they were 200 and 100, it would be 150,
        // and a bolt of 160 would take the long art and shrink by 40 instead of growing by 60.
        const double longestMedium = (shotSheet(sheets, LONG)->width() + shotSheet(sheets, MEDIUM)->width()) / 2;
        if (length > longestMedium) return shotSheet(sheets, LONG);
        return shotSheet(sheets, length > LONGEST_SHORT_BOLT ? MEDIUM : SHORT);
    }

    SheetStore& _sheets;
    Ray& _bolt;
    EffectLayer& _rings;
    // Taken from the long sheet for bolts of every length. A sheet with fewer frames holds its
    // last one until the time is up.
    int _boltLife; // Frames.
    double _age = 0;
};

} // namespace

std::shared_ptr<ShotView> ShotView::of(SheetStore& sheets, const AbstractProjectile& shot) {
    switch (shot.kind()) {
    case ShotKind::StormBeam: return std::make_shared<StormBeam>(sheets);
    case ShotKind::StarBeam: return std::make_shared<StarBeam>(sheets);
    case ShotKind::ChainLightning: return std::make_shared<ChainLightning>(sheets, shot);
    case ShotKind::Homing: break;
    }
    // Homing shots leave the switch and end here. Their school picks the art.
    return std::make_shared<HomingShot>(sheets, shot.type());
}

void ShotView::wantArt(SheetStore& sheets, School school) {
    if (school == School::Star) {
        for (int level = 0; level < StarBeam::LEVELS; ++level) {
            StarBeam::beamSheet(sheets, level);
            StarBeam::glowSheet(sheets, level);
        }
    } else if (school == School::Dazidi) {
        for (const auto name : {ChainLightning::SHORT, ChainLightning::MEDIUM, ChainLightning::LONG})
            shotSheet(sheets, name);
        // Each detail passed as a scale comes back unchanged from detailFor. Together with the
        // wide sheet below, this covers every factor that a ring can ask for.
        for (const double detail : DETAILS) LightningRing::sheet(sheets, detail);
        LightningRing::sheet(sheets, LightningRing::WIDE);
    } else if (school != School::Moon && school != School::Life) {
        shotSheet(sheets, schoolName(school));
    }
}
