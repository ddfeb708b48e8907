#include "battlefield/effects/Effect.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"

#include <algorithm>
#include <cmath>

using namespace Field;

namespace {

enum class Play {
    Once,
    Loop,
    /// The art has labelled stretches of one length. When one ends, any of them follows.
    Shuffle,
};

/// Art that is played frame by frame over the parts.
enum class Companion { None, SunExplosion, UpgradeBeam };

using MakeClip = std::shared_ptr<Clip> (*)();

} // namespace

struct Effect::Recipe {
    EffectKind kind;
    /// The name in the family of effects, or else `makeClip`.
    std::string_view art;
    MakeClip makeClip = nullptr;
    /// Parts whose names begin with `twins` all show the picture of `twinPicture`.
    std::string_view twins;
    std::string_view twinPicture;
    Play play = Play::Once;
    bool isScaled = false;
    double alpha = 1;
    Companion companion = Companion::None;
};

namespace {

using enum EffectKind;

constexpr Effect::Recipe RECIPES[] {
    {.kind = FireSplash, .art = "splashDamage_fire", .isScaled = true},
    {.kind = IceSplash, .art = "splashDamage_ice", .isScaled = true, .alpha = 0.6},
    {.kind = BalanceSplash,
     .art = "splashDamage_balance",
     .twins = "effect_",
     .twinPicture = "effect_1",
     .isScaled = true},
    {.kind = SunSplash, .art = "splashDamage_sun", .isScaled = true, .companion = Companion::SunExplosion},
    {.kind = DeathSplash,
     .art = "splashDamage_death",
     .twins = "deathCut",
     .twinPicture = "deathCutLeft",
     .isScaled = true},
    {.kind = MonsterDeath, .art = "enemyDeath"},
    {.kind = MoonDeath, .art = "moonDeath", .twins = "sparkle_", .twinPicture = "sparkle_1"},
    {.kind = InstantUpgrade,
     .art = "instantUpgrade",
     .twins = "sparkle_",
     .twinPicture = "sparkle_1",
     .companion = Companion::UpgradeBeam},
    {.kind = MaxLevel, .makeClip = [] { return artLibrary().maxTowerLevelIndicator(); }},
    {.kind = ShotGlow, .makeClip = [] { return artLibrary().shotGlow(); }},
    {.kind = ResistanceGlow, .makeClip = [] { return artLibrary().glowResistance(); }},
    {.kind = VulnerableGlow, .makeClip = [] { return artLibrary().glowVulnerable(); }},
    {.kind = LifeSparkle,
     .makeClip = [] { return artLibrary().lifeEffect(); },
     .twins = "sparkle_",
     .twinPicture = "sparkle_1",
     .play = Play::Shuffle},
    {.kind = MoonMark, .art = "moonEnemy", .twins = "effect_3", .twinPicture = "effect_2", .play = Play::Loop},
    {.kind = CraterHeat, .art = "sunCrater", .play = Play::Loop},
};

std::shared_ptr<Clip> clipOf(const Effect::Recipe& recipe) {
    return recipe.makeClip ? recipe.makeClip() : artLibrary().getEffect(recipe.art);
}

} // namespace

Effect::Effect(SheetStore& sheets, EffectKind kind, double size)
    : _recipe(*std::ranges::find(RECIPES, kind, &Recipe::kind)), _clip(clipOf(_recipe)) {
    if (size > 0) setScale(size / baseWidth());
    _detail = detailFor(scaleX());
    setAlpha(_recipe.alpha);
    addParts(sheets);
    if (_parts.empty()) _flipbook = &add<Sprite>(sheets.get(clipOf(_recipe)));
    addCompanion(sheets);
    show();
}

void Effect::wantArt(SheetStore& sheets) {
    for (const Recipe& recipe : RECIPES) {
        const Effect plain(sheets, recipe.kind);
        if (!recipe.isScaled) continue;
        for (const double detail : DETAILS) const Effect scaled(sheets, recipe.kind, detail * plain.baseWidth());
    }
}

void Effect::addParts(SheetStore& sheets) {
    for (int i = 0; i < _clip->childCount(); ++i) {
        const DisplayObject& model = *_clip->childAt(i);
        if (model.name().empty()) continue;
        const bool isTwin = !_recipe.twins.empty() && model.name().starts_with(_recipe.twins);
        const std::string picture = isTwin ? std::string(_recipe.twinPicture) : model.name();
        _parts.push_back({&model, &add<Sprite>(sheets.get(clipOf(_recipe), _detail, picture))});
    }
}

void Effect::addCompanion(SheetStore& sheets) {
    switch (_recipe.companion) {
    case Companion::None: break;
    case Companion::SunExplosion:
        _flipbook = &add<Sprite>(sheets.get(artLibrary().getEffect("explosion_sun")));
        _flipbook->standOn(baseWidth() / 2, baseHeight() / 2);
        break;
    case Companion::UpgradeBeam:
        // It comes down from above the screen, wherever the guardian stands.
        _flipbook = &add<Sprite>(sheets.get(artLibrary().instantUpgradeBeam()));
        _flipbook->setHeight(ProjectSettings::defaultHeight());
        _flipbook->setY(HALF_TILE - ProjectSettings::defaultHeight());
        break;
    }
}

EffectKind Effect::kind() const {
    return _recipe.kind;
}

void Effect::centreOn(Point centre) {
    setPosition(centre.x - baseWidth() * scaleX() / 2, centre.y - baseHeight() * scaleY() / 2);
}

void Effect::restart() {
    _age = 0;
    show();
}

void Effect::stop() {
    _age = length();
    show();
}

void Effect::update(double step) {
    if (isOver()) return;
    _age += step;
    if (_age >= length() && _recipe.play != Play::Once) {
        _age = std::fmod(_age, length());
        const int stretches = _clip->frameCount() / length();
        _firstIndex = toInt(scatter() * stretches) * length();
    }
    show();
}

bool Effect::isOver() const {
    return _age >= length();
}

int Effect::length() const {
    if (_recipe.play != Play::Shuffle) return _clip->frameCount();
    return _clip->frameCount() / static_cast<int>(_clip->definition().labels.size());
}

void Effect::show() {
    setVisible(!isOver());
    const int index = _firstIndex + toInt(_age);
    if (_flipbook) _flipbook->setIndex(index);
    _clip->goToFrame(index + 1);
    for (const auto& [model, sprite] : _parts) {
        sprite->setMatrix(Matrix::scaling(1 / _detail, 1 / _detail).then(model->matrix()));
        sprite->setAlpha(model->alpha());
    }
}
