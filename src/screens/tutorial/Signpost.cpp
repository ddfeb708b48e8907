#include "screens/tutorial/Signpost.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/map/WaveCounter.hpp"
#include "battlefield/sprites/Sprite.hpp"
#include "drawing/ArtDisplay.hpp"
#include "hud/GameUI.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

// The top left corners of the art on the first map.
constexpr Point DOOR {59, 154};
constexpr Point WAVE_COUNTER {80, 129};
constexpr Point BOWL {510, 229};
constexpr int WAVE_COUNT = 6;

// Where an arrow's tip stands, seen from the top left corner of a piece of the heads-up display.
constexpr Point AT_SILVER {100, 28}; // Any higher, and the screen's edge would cut the arrow.
constexpr Point AT_HELP_BUTTON {0, 19};

// The middles of the power-up buttons, and the line below them.
constexpr double INSTANT_BOMB_X = 79;
constexpr double GRUB_SHIELD_X = 142;
constexpr double INSTANT_UPGRADE_X = 208;
constexpr double POWER_UPS_BOTTOM = 45;

// How far a callout reaches under its arrow.
constexpr double OVERLAP_POINTING_SIDEWAYS = 5;
constexpr double OVERLAP_POINTING_UP = 9;
/// The middle of the callout lies this far below the tip of an arrow that points up.
constexpr double CALLOUT_DROP = 100;

Point moved(Point point, Point by) {
    return {point.x + by.x, point.y + by.y};
}

Point leftEdgeOf(const DisplayObject& object) {
    return {object.x(), middleOf(object).y};
}

Point rightEdgeOf(const DisplayObject& object) {
    return {rightOf(object), middleOf(object).y};
}

} // namespace

Signpost::Signpost(Landmark landmark, ArtGetter callout, const GameUI& ui) {
    setPointerMode(PointerMode::None);
    if (callout) _callout = &add<ArtDisplay>((artLibrary().*callout)());

    switch (landmark) {
    case Landmark::Door: pointLeft(rightEdgeOf(addCopy(artLibrary().enemyDoor(), DOOR))); break;
    case Landmark::WaveCounter: pointLeft(rightEdgeOf(addWaveCounter())); break;
    case Landmark::Bowl: pointRight(leftEdgeOf(addCopy(artLibrary().foodBowl(), BOWL))); break;
    case Landmark::Silver: pointLeft(moved(ui.silverFieldPosition(), AT_SILVER)); break;
    case Landmark::HelpButton: pointRight(moved(ui.helpButtonPosition(), AT_HELP_BUTTON)); break;
    case Landmark::InstantBomb: pointUp({INSTANT_BOMB_X, POWER_UPS_BOTTOM}); break;
    case Landmark::GrubShield: pointUp({GRUB_SHIELD_X, POWER_UPS_BOTTOM}); break;
    case Landmark::InstantUpgrade: pointUp({INSTANT_UPGRADE_X, POWER_UPS_BOTTOM}); break;
    }
}

void Signpost::update() {
    _arrow->showLooped("bounce", _age++);
}

DisplayObject& Signpost::addCopy(std::shared_ptr<Clip> art, Point place) {
    auto& copy = add<ArtDisplay>(std::move(art));
    copy.setPosition(place.x, place.y);
    return copy;
}

DisplayObject& Signpost::addWaveCounter() {
    auto& counter = add<WaveCounter>(WAVE_COUNT);
    counter.setPosition(WAVE_COUNTER.x, WAVE_COUNTER.y);
    return counter;
}

void Signpost::addArrow(std::shared_ptr<Clip> art) {
    _arrow = &add<Sprite>(std::make_shared<Sheet>(std::move(art)));
    _arrow->setName("arrow");
}

void Signpost::pointLeft(Point tip) {
    addArrow(artLibrary().arrowBounceLeft());
    _arrow->setX(tip.x);
    centerY(*_arrow, tip.y);
    if (!_callout) return;
    _callout->setX(rightOf(*_arrow) - OVERLAP_POINTING_SIDEWAYS);
    centerY(*_callout, tip.y);
}

void Signpost::pointRight(Point tip) {
    addArrow(artLibrary().arrowBounceRight());
    _arrow->setX(tip.x - _arrow->width());
    centerY(*_arrow, tip.y);
    if (!_callout) return;
    _callout->setX(_arrow->x() + OVERLAP_POINTING_SIDEWAYS - _callout->width());
    centerY(*_callout, tip.y);
}

void Signpost::pointUp(Point tip) {
    addArrow(artLibrary().arrowBounceUp());
    centerX(*_arrow, tip.x);
    _arrow->setY(tip.y);
    if (!_callout) return;
    _callout->setX(rightOf(*_arrow) - OVERLAP_POINTING_UP);
    centerY(*_callout, tip.y + CALLOUT_DROP);
}
