#include "screens/shop/CategoryTab.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"

#include <algorithm>

CategoryTab::CategoryTab(std::string_view category)
    : _category(category), _plate(add<FrameDisplay>(artLibrary().tabSelectionStore())),
      _icon(add<VectorBitmapMatchMover>(
          *artLibrary().tabIconMovement(), "graphic", DrawOptions {}, std::vector<AnimationName> {{"selected"}},
          Picture {})) {
    setName("tab" + _category);
    setPointerMode(PointerMode::Button);
    redraw();
    _icon.setX(halved(toInt(_plate.width()) - _icon.displayWidth()));
}

void CategoryTab::update(double offset) {
    const double lastFrame = _plate.lastFrame();
    const double before = _frame;
    _frame = std::clamp(_frame + (_selected ? offset : -offset), 0., lastFrame);
    if (_frame == before) return;

    _plate.setFrame(toInt(_frame));
    _icon.restart();
    _icon.moveNextBy(toInt(_frame));
}

void CategoryTab::redraw() {
    _icon.setBitmapData(pictureOf(artLibrary().getTabIcon(_category)));
}
