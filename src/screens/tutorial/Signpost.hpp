#pragma once

#include "assets/BrackleLibraryProxy.hpp"
#include "platform/display/Container.hpp"

#include <memory>

class GameUI;
class Sprite;

/// What the tutorial can point at.
enum class Landmark { Door, WaveCounter, Bowl, Silver, HelpButton, InstantBomb, GrubShield, InstantUpgrade };

/// A bouncing arrow that points at a landmark, with a callout at its tail. Landmarks of the map lie under the veil, so
/// it covers them with a bright copy; their places are those of the first map. It takes no taps.
class Signpost : public Container {
public:
    /// The callout may be null.
    Signpost(Landmark landmark, ArtGetter callout, const GameUI& ui);

    /// Moves the arrow by one frame.
    void update();

private:
    DisplayObject& addCopy(std::shared_ptr<Clip> art, Point place);
    DisplayObject& addWaveCounter();
    void addArrow(std::shared_ptr<Clip> art);
    void pointLeft(Point tip);
    void pointRight(Point tip);
    void pointUp(Point tip);

    Sprite* _arrow = nullptr;
    DisplayObject* _callout = nullptr;
    int _age = 0;
};
