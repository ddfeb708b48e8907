#include "screens/shop/CategoryTab.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"

#include <algorithm>

CategoryTab::CategoryTab(std::string_view category)
    : _category(category), _icon(add<VectorBitmapMatchMover>(
                               *BrackleLibraryProxy::getInstance().tabIconMovement(), "graphic", DrawOptions {},
                               std::vector<AnimationName> {{"selected"}}, Picture {})) {
    setName("tab" + _category);
    setPointerMode(PointerMode::Button);
    redraw();
    _icon.setX(halved(toInt(_plate.width()) - _icon.displayWidth()));
}

void CategoryTab::update(double offset) {
    const double lastFrame = _plates.count() - 1;
    const double before = _frame;
    _frame = std::clamp(_frame + (_selected ? offset : -offset), 0., lastFrame);
    if (_frame == before) return;

    showPlate();
    _icon.restart();
    _icon.moveNextBy(toInt(_frame));
}

void CategoryTab::redraw() {
    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    _plates = drawOnce(*library.tabSelectionStore());
    _icon.setBitmapData(drawOnce(*library.getTabIcon(_category))[0]);
    showPlate();
}

void CategoryTab::showPlate() {
    _plate.setBitmap(_plates[toInt(_frame)]);
}
