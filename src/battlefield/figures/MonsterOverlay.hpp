#pragma once

#include "battlefield/sprites/SheetStore.hpp"
#include "battlefield/sprites/Sprite.hpp"

/// What lies over a monster while something has hold of it: ice round its feet, a flame on its head, or sparks.
class MonsterOverlay : public Sprite {
public:
    enum class Kind { Freeze, Fire, ChainHit };
    /// It starts hidden.
    MonsterOverlay(SheetStore& sheets, Kind kind);

    /// Shows or hides it. One that is shown already goes on where it is.
    void setActive(bool isActive);
    /// Shows it from its beginning. The sparks of a chain hit hide themselves after half a second.
    void restart();
    void update(double step);

private:
    void show();

    Kind _kind;
    double _age = 0;
    /// The ice glints again and again. These count from the start of the last glint.
    double _glintAge = 0;
    int _glintUpdates = 0;
};
