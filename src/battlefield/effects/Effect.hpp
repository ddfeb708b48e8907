#pragma once

#include "battlefield/effects/EffectLayer.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "battlefield/sprites/Sprite.hpp"

enum class EffectKind {
    FireSplash,
    IceSplash,
    BalanceSplash,
    SunSplash,
    DeathSplash,
    MonsterDeath,
    MoonDeath,
    InstantUpgrade,
    MaxLevel,
    ShotGlow,
    ResistanceGlow,
    VulnerableGlow,
    LifeSparkle,
    MoonMark,
    CraterHeat,
};

/// A splash, puff, glow or sparkle. The named parts of its art are drawn once and then moved as the art moves them. Art
/// without named parts is played frame by frame.
class Effect : public Transient {
public:
    /// With a size above 0 the effect is scaled to that width. Its top left corner stays at its origin.
    Effect(SheetStore& sheets, EffectKind kind, double size = 0);
    /// Asks for the art of all kinds in all sizes.
    static void wantArt(SheetStore& sheets);

    EffectKind kind() const;
    /// The size of the art before it is scaled.
    double baseWidth() const { return _clip->definition().width; }
    double baseHeight() const { return _clip->definition().height; }
    void centreOn(Point centre);

    void restart();
    /// Hides an effect that plays once, until it is restarted.
    void stop();
    void update(double step) override;
    /// An effect that loops is never over. One that is over is hidden.
    bool isOver() const override;

    struct Recipe;

private:
    struct Part {
        const DisplayObject* model;
        Sprite* sprite;
    };
    void addParts(SheetStore& sheets);
    void addCompanion(SheetStore& sheets);
    int length() const;
    void show();

    const Recipe& _recipe;
    /// The clip is never shown. It only tells where the parts are.
    std::shared_ptr<Clip> _clip;
    double _detail = 1;
    std::vector<Part> _parts;
    Sprite* _flipbook = nullptr;
    int _firstIndex = 0;
    double _age = 0;
};
