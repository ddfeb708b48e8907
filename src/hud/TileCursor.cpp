/*
 * Marks a tile with a frame and can suggest one with a hint. suggest() puts the hint on the layer
 * at once and starts a countdown. update() runs that countdown, attaches the frame at its end and
 * from then on moves the hint.
 */
#include "hud/TileCursor.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"

TileCursor::TileCursor(Container& mapLayer)
    : _mapLayer(mapLayer), _frame(std::make_shared<ArtDisplay>(stillOf(artLibrary().cursor()))) {
    _frame->setName("cursor");
    _frame->setPointerMode(PointerMode::None);
}

TileCursor::~TileCursor() {
    // The layer is given shared pointers, so letting go of them here would not take the frame and
    // the hint off the map.
    hide();
    endSuggestion();
}

void TileCursor::place(Point tile) {
    _frame->setPosition(tile.x, tile.y);
    attach();
    endSuggestion();
}

void TileCursor::suggest(Point tile) {
    _frame->setPosition(tile.x, tile.y);
    // A repeated call while there is a hint does not start the wait again.
    if (_hint) return;
    _hint = std::make_shared<HintText>(Hint::PlaceTower);
    _hint->centerAcross(tile.x, _frame->width());
    _hint->setY(tile.y - _hint->height());
    _mapLayer.addChild(_hint);
    restartSuggestion();
}

void TileCursor::restartSuggestion() {
    if (!_hint) return;
    _hint->reset();
    _updatesUntilHint = HintText::WAIT_TIME;
}

void TileCursor::endSuggestion() {
    if (_hint) _hint->removeFromParent();
    _hint = nullptr;
}

void TileCursor::update() {
    if (!_hint) return;
    // At 0 the wait is over. The update that reaches 0 only attaches the frame, and the hint
    // starts to move with the next one.
    if (_updatesUntilHint == 0) {
        _hint->update();
    } else if (--_updatesUntilHint == 0) {
        attach();
    }
}

void TileCursor::attach() {
    // Adding it again would lift it above an open menu.
    if (_frame->parent()) return;
    _frame->redraw(); // The window may have changed while it was off the map.
    _mapLayer.addChild(_frame);
}
