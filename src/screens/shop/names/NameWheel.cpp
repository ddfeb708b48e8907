/*
 * Shows seven rows of names on a drum and places them as NameWheelRun dictates. An arrow or
 * selectRandom starts a motion in the run; update then advances it by one frame, and showRows
 * derives the name, height and size of each row from its state. The selected name follows the
 * run's position, so during a step it is already the new one while the middle row still shows the
 * old.
 */
#include "screens/shop/names/NameWheel.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "platform/device/Device.hpp"
#include "widgets/Layout.hpp"

#include <cmath>
#include <utility>

namespace {

constexpr Rect DRUM {0, 26, 137, 161};
constexpr double MIDDLE_X = DRUM.width / 2;
constexpr double ARROW_GAP = 2;
constexpr double ARROW_MARGIN = 14;
constexpr double ROW_WIDTH = 125;
constexpr double ROW_HEIGHT = 35;
/// A smaller row would only be a speck on the drum.
constexpr double MIN_ROW_SIZE = 0.1;

/// The top of a row below the drum's top, and its size.
struct RowPlace {
    double top;
    double size;
};

/// The homes of the seven rows, between the two places to which the outer ones move.
constexpr RowPlace ROW_PLACES[] {
    {2, 0.05}, {5, 0.05}, {12, 0.6}, {32, 0.8}, {63, 1}, {104, 0.8}, {127, 0.6}, {153, 0.05}, {155, 0.05},
};
constexpr int MIDDLE_ROW = 3;

NameWheelRun startAtRandom(std::size_t nameCount) {
    const int count = static_cast<int>(nameCount);
    return {count, Device::current().random().below(count)};
}

} // namespace

NameWheelText::NameWheelText() : _label(addLabel(*this, "", {.size = 18, .bold = true})) {}

void NameWheelText::setText(const std::string& name) {
    // This is called for each row in every moving frame, so an unchanged name is not fitted again.
    if (name == _label.text()) return;
    _label.setText(name);
    // The box is centred on the row's own x of 0, so the name stays in the middle of the drum when
    // place changes the row's scale.
    scaleInto(_label, {-ROW_WIDTH / 2, 0, ROW_WIDTH, ROW_HEIGHT});
}

void NameWheelText::place(double top, double size) {
    setPosition(MIDDLE_X, DRUM.y + top);
    setScale(size);
    setVisible(size >= MIN_ROW_SIZE);
}

NameWheel::NameWheel(ButtonGroup& buttons, std::vector<std::string> names, std::vector<int> indexes)
    : _names(std::move(names)), _indexes(std::move(indexes)), _run(startAtRandom(_names.size())) {
    BrackleLibraryProxy& library = artLibrary();
    center(addArt(*this, library.namePickerBack()), {MIDDLE_X, DRUM.y + DRUM.height / 2});
    for (NameWheelText*& row : _rows) row = &add<NameWheelText>();
    _rows[MIDDLE_ROW]->setName("chosen");
    // Added after the rows, the border lies over them.
    addArt(*this, library.namePickerBackBorder()).setY(DRUM.y);
    addArrow(buttons, NameWheelRun::Direction::Up);
    addArrow(buttons, NameWheelRun::Direction::Down);
    showRows();
}

void NameWheel::addArrow(ButtonGroup& buttons, NameWheelRun::Direction direction) {
    BrackleLibraryProxy& library = artLibrary();
    const bool isUp = direction == NameWheelRun::Direction::Up;
    // The button's own click sound is off, because a click while the wheel moves is refused and
    // should stay silent.
    const auto step = [this, direction] {
        if (_run.step(direction)) playSound(SOUND_SMALL_CLICK);
    };
    IButton& arrow = buttons.add(
        *this, isUp ? "up" : "down", isUp ? library.arrowUp() : library.arrowDown(), step, {.clickSound = NO_SOUND});
    centerX(arrow, MIDDLE_X);
    arrow.setY(isUp ? 0 : DRUM.bottom() + ARROW_GAP);
    arrow.expandHitArea(2 * ARROW_MARGIN, ARROW_MARGIN);
}

void NameWheel::selectRandom() {
    _run.spin(Device::current().random());
}

bool NameWheel::update() {
    if (!_run.isMoving()) return false;
    const bool hasStopped = _run.update();
    // The rows are also placed in the frame in which the wheel stops. The shift is 0 then, which
    // puts them exactly on their homes.
    showRows();
    return hasStopped;
}

void NameWheel::showRows() {
    const int shift = _run.shift();
    // The share is the part of the way to the neighbouring place. With a shift of 2 out of 6 it is
    // a third, so the middle row stands at 63 + 41 / 3, about 76.7, and its size has gone from 1
    // to about 0.93.
    const double share = std::abs(shift) / static_cast<double>(NameWheelRun::PARTS_PER_ROW);
    for (std::size_t row = 0; row < _rows.size(); ++row) {
        // The table has one more place at each end than there are rows, hence the 1. The targets
        // of the outer rows are then its first and last entries.
        const RowPlace& home = ROW_PLACES[row + 1];
        const RowPlace& target = ROW_PLACES[shift > 0 ? row + 2 : row];
        const int position = _run.positionOnRow(static_cast<int>(row) - MIDDLE_ROW);
        _rows[row]->setText(_names.at(static_cast<std::size_t>(position)));
        _rows[row]->place(std::lerp(home.top, target.top, share), std::lerp(home.size, target.size, share));
    }
}
