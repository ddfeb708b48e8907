#include "screens/snacks/cards/SnackStats.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharedArt.hpp"
#include "screens/snacks/cards/SnackCardRules.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <iterator>

namespace {

constexpr double ICON_SIZE = 0.75;
constexpr TextStyle NUMBER_STYLE {.size = 15, .align = Align::Right};
constexpr double MAX_NUMBER_WIDTH = 30;
constexpr int COLUMN_GAP = 10;
constexpr int ROW_GAP = 5;

struct Stat {
    std::string_view type;
    int AttributeGainData::*gain;
    ArtGetter icon;
};

constexpr Stat STATS[] {
    {"agility", &AttributeGainData::agility, &BrackleLibraryProxy::iconAgility},
    {"intellect", &AttributeGainData::intellect, &BrackleLibraryProxy::iconIntellect},
    {"power", &AttributeGainData::power, &BrackleLibraryProxy::iconPower},
    {"strength", &AttributeGainData::strength, &BrackleLibraryProxy::iconStrength},
    {"will", &AttributeGainData::will, &BrackleLibraryProxy::iconWill},
};

} // namespace

SnackStats::SnackStats(std::shared_ptr<Clip> icon, std::string_view type)
    : _number(addLabel(*this, "11", NUMBER_STYLE)) {
    setName(type);
    const auto& iconDisplay = addArt(*this, stillOf(std::move(icon), ICON_SIZE));
    _number.setX(iconDisplay.width());
}

void SnackStats::setGain(int gain) {
    _number.setText(toText(gain));
    shrinkToFit(_number, MAX_NUMBER_WIDTH, height());
}

SnackStatBlock::SnackStatBlock() {
    BrackleLibraryProxy& library = artLibrary();
    for (const Stat& stat : STATS) _entries.push_back(&add<SnackStats>((library.*stat.icon)(), stat.type));
}

void SnackStatBlock::show(const AttributeGainData& gains) {
    std::vector<SnackStats*> shown;
    for (std::size_t i = 0; i < std::size(STATS); ++i) {
        const int gain = gains.*STATS[i].gain;
        _entries[i]->setVisible(gain > 0);
        if (gain <= 0) continue;
        _entries[i]->setGain(gain);
        shown.push_back(_entries[i]);
    }

    // The first entry is the measure of the grid, whether it is shown or not.
    const int columnPitch = toInt(_entries.front()->width()) + COLUMN_GAP;
    const int rowPitch = toInt(_entries.front()->height()) + ROW_GAP;
    const int count = static_cast<int>(shown.size());
    double blockWidth = 0;
    for (int i = 0; i < count; ++i) {
        const Point place = statPlace(i, count, columnPitch, rowPitch);
        shown[i]->setPosition(place.x, place.y);
        blockWidth = std::max(blockWidth, rightOf(*shown[i]));
    }
    for (SnackStats* entry : shown) entry->setX(entry->x() - halved(toInt(blockWidth)));
}

std::string_view SnackStatBlock::statAt(Point stagePoint) const {
    for (const SnackStats* entry : _entries)
        if (entry->visible() && entry->ownBounds().contains(entry->toLocal(stagePoint))) return entry->name();
    return {};
}
