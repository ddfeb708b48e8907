/*
 * Draws a bar with a rank and up to three gains that a school's next level brings. The constructor
 * adds only gains that are not zero or empty, and each addGain call records its container in
 * _gains. Their number decides the bar's width, so the bar is redrawn and the gains are spread
 * only after the last one has been added.
 */
#include "hud/menus/UpgradeStatRow.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/FrameDisplay.hpp"
#include "hud/Placement.hpp"
#include "hud/menus/MenuArt.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr Point RANK {26, 7};
constexpr double GAIN_Y = 6;
constexpr double GAIN_TEXT_Y = 4;
constexpr double GAIN_TEXT_SIZE = 13;
constexpr double RIGHT_MARGIN = 7;
constexpr double DAMAGE_ICON_SIZE = 1.25;
constexpr double SCHOOL_ICON_SIZE = 1.5;
/// The boot leaves room at its right, into which its text moves.
constexpr double FIRE_RATE_INDENT = -5;

} // namespace

UpgradeStatRow::UpgradeStatRow(const TowerDefinition& school, int level) {
    BrackleLibraryProxy& library = artLibrary();
    ArtDisplay& bar = addArt(*this, [this] { return statBar(barWidth()); });
    auto& rank = add<FrameDisplay>(library.towerRanks());
    rank.setFrame(level);
    rank.setPosition(RANK.x, RANK.y);

    if (const double seconds = school.getFireRateUpgradeAmount(level); seconds != 0)
        addGain(stillOf(library.iconAgility()), fireRateText(seconds), FIRE_RATE_INDENT);
    // The amount is made whole before the test, so a gain that becomes 0 is left out. A negative
    // one brings its own minus sign.
    if (const int damage = toInt(school.getDamageUpgradeAmount(level)); damage != 0)
        addGain(stillOf(library.iconDamage(), DAMAGE_ICON_SIZE), (damage > 0 ? "+" : "") + toText(damage), 0);
    if (const std::string special = school.getTowerStatUpgradeAmount(level); !special.empty())
        addGain(stillOf(library.getPetTowerIcon(school.name()), SCHOOL_ICON_SIZE), special, 0);

    bar.redraw(); // Its width depends on the gains.
    spreadGains(pixelsCut(areaOf(rank).right()));
}

int UpgradeStatRow::barWidth() const {
    return _gains.size() > 1 ? LARGE_STAT_BAR : SMALL_STAT_BAR;
}

std::string UpgradeStatRow::fireRateText(double seconds) {
    return (seconds > 0 ? "+" : "") + toText(toInt(seconds * 100)) + "%";
}

void UpgradeStatRow::addGain(PictureSource icon, const std::string& text, double textIndent) {
    auto& gain = add<Container>();
    const double iconWidth = addArt(gain, std::move(icon)).width();
    // The text starts where the icon ends, moved by the indent: an icon 20 wide with an indent of
    // -5 puts it at 15.
    addArt(gain, [text] { return menuText(text, GAIN_TEXT_SIZE, 0x000000); }, {iconWidth + textIndent, GAIN_TEXT_Y});
    gain.setY(GAIN_Y);
    _gains.push_back(&gain);
}

void UpgradeStatRow::spreadGains(double left) {
    if (_gains.empty()) return;
    if (_gains.size() == 1) {
        // Centres a single gain between the rank and the bar's end: with left at 40, a bar 100
        // wide and a gain 20 wide, x is 60.
        _gains.front()->setX(left + centerOffset(barWidth() - left, _gains.front()->width()));
        return;
    }

    // The last gain ends at the margin, and all gaps are equal. Gains that are too wide for that shrink.
    double needed = 0;
    for (const Container* gain : _gains) needed += gain->width();
    const double room = barWidth() - RIGHT_MARGIN - left;
    const double scale = std::min(room / needed, 1.);
    // With left at 50, a bar 207 wide and gains of 40, 50 and 30, the room is 150 and each gap is
    // 10, so the last gain ends at 200. Gains 200 wide in all would shrink to 0.75 and leave no
    // gaps.
    const double gap = (room - needed * scale) / static_cast<double>(_gains.size());
    for (Container* gain : _gains) {
        // The height before scaling is kept, so that a shrunken gain can be centred where the full
        // one would have stood.
        const double height = gain->height();
        gain->setScale(scale);
        // Only the drawn position is cut to a whole pixel. The running left edge keeps its
        // fraction, so the cuts do not add up.
        gain->setPosition(std::floor(left + gap), GAIN_Y + centerOffset(height, gain->height()));
        left += gap + gain->width();
    }
}
