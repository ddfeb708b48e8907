/*
 * Works out the title split, the starburst and the places of the gains, without touching the
 * display.
 */
#include "screens/snacks/cards/SnackCardRules.hpp"

#include "base/Numbers.hpp"

namespace {

constexpr int MEGA_SNACK_VALUE = 25;
constexpr int MAX_STAT_ROWS = 3;

} // namespace

std::array<std::string, 2> splitSnackName(std::string_view name) {
    const std::size_t lastSpace = name.rfind(' ');
    // A single word stays whole on the first row. "Big Red Apple" gives "Big Red" and "Apple".
    if (lastSpace == std::string_view::npos) return {std::string(name), ""};
    return {std::string(name.substr(0, lastSpace)), std::string(name.substr(lastSpace + 1))};
}

bool isMegaSnack(const SnackData& snack) {
    return snack.attributeGains.totalValue() >= MEGA_SNACK_VALUE;
}

Point statPlace(int index, int count, int columnPitch, int rowPitch) {
    const int row = index / 2;
    const int column = index % 2;
    const int rowCount = (count + 1) / 2;
    const bool isAloneInLowerRow = row > 0 && column == 0 && index == count - 1;
    const int x = isAloneInLowerRow ? halved(columnPitch) : column * columnPitch;
    // Fewer rows are centred in the height of three. With 3 gains and a row pitch of 20, the rows
    // stand at 10 and 30.
    const int y = halved((MAX_STAT_ROWS - rowCount) * rowPitch) + row * rowPitch;
    return {1. * x, 1. * y};
}
