/*
 * Places the two boxes outward from the screen's middle: beside a column 200 wide, each begins 100
 * + 10 = 110 units from it.
 */
#include "screens/title/BoxPair.hpp"

#include "widgets/Layout.hpp"

namespace {

constexpr double BOXES_TOP = 168;
constexpr double GAP_BESIDE_COLUMN = 10;

} // namespace

BoxPair::BoxPair(double columnWidth) {
    const double fromMiddle = columnWidth / 2 + GAP_BESIDE_COLUMN;
    player.setPosition(SCREEN_CENTER.x - fromMiddle - player.width(), BOXES_TOP);
    pet.setPosition(SCREEN_CENTER.x + fromMiddle, BOXES_TOP);
}
