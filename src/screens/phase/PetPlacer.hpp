#pragma once

#include "battle/Tower.hpp"
#include "platform/display/Container.hpp"
#include "widgets/Pulse.hpp"

class FrameDisplay;
class IGameHost;

/// Lets the player put the selected pet on the map. A block of two by two tiles follows the pointer; a tap on a free
/// block selects it and shows the pet's range, and a second tap on it places the pet.
///
/// It must lie at the origin of the map's layer. It takes no taps itself: its owner hands in the releases.
class PetPlacer : public Container {
public:
    enum class Callout { Hidden, Shown };
    enum class Tap { Refused, Selected, Placed };

    PetPlacer(IGameHost& game, const PetChoice& pet, Callout callout);

    /// Follows the pointer and lets the pet pulse. Call it once a frame.
    void update();
    /// Shows the pet's range even though no block is selected yet.
    void showRange();
    /// Handles a release at a point of the map, with its sound. Once the pet is placed, the placer is hidden and must
    /// get no more taps.
    Tap tap(Point point);

private:
    /// Moves the block to the pointer, unless it is selected and the pointer is still in it.
    void follow(Point pointer);
    void moveTo(Point point);
    void placeCallout();
    bool isInBlock(Point point) const;

    IGameHost& _game;
    PetChoice _pet;
    /// The top left tile of the block.
    const AbstractMapTile* _tile = nullptr;
    bool _isSelected = false;
    Container& _block;
    DisplayObject& _range;
    DisplayObject& _preview;
    /// It has two frames: one that hangs under the pet, and one that stands above it.
    FrameDisplay& _callout;
    Pulse _pulse;
};
