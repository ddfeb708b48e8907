/*
 * Shows one school at a time. The constructor makes the lasting parts: the backing, the level
 * buttons and the description. showSchool() stores the definition, renews the portraits and the
 * text, and goes on to showLevel(), which clears the figures and builds them anew from the texts
 * of GuideFigures. A tap on a level button also leads to showLevel(), so a school must have been
 * shown before that.
 */
#include "screens/help/SchoolPage.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "screens/help/GuideFigures.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"
#include "world/TowerDefinition.hpp"

#include <cstddef>
#include <memory>
#include <string>

namespace {

constexpr double LEVEL_COLUMNS[] {18, 106};
constexpr double LEVEL_TOP = 9;
constexpr double LEVEL_STEP = 49;
constexpr double PORTRAIT_SCALE = 1.5;

constexpr Rect DESCRIPTION {208, 7, 336, 83};
// It shares its middle with the description: 208 + 336 / 2 = 376.
constexpr Point TITLE_MIDDLE {376, 111};
constexpr TextStyle VALUE_STYLE {.size = 16, .align = Align::Left};
constexpr TextStyle LABEL_STYLE {.size = 16, .bold = true, .align = Align::Left};

// The entries must keep the order of guideStats(), because showStats() matches them by index.
struct StatPlace {
    std::string_view name;
    Point place;
};

/// Each value stands under its caption, which is part of the backing.
constexpr StatPlace STATS[] {
    {"level", {210, 157}},  {"cost", {326, 157}},  {"cooldown", {442, 157}},
    {"attack", {210, 205}}, {"range", {326, 205}}, {"buildTime", {442, 205}},
};

constexpr Point SPECIALS {210, 244};
constexpr double SPECIAL_COLUMN_STEP = 156;
constexpr double SPECIAL_ROW_STEP = 23;

} // namespace

SchoolPage::SchoolPage() {
    add<ArtDisplay>(artLibrary().towerHelpBacking());
    for (int level = 0; level < ProjectSettings::maxGuardianLevel(); ++level) addLevelButton(level);
    _description = &addParagraph(*this, "", {.size = 14}, DESCRIPTION.width);
    _description->setX(DESCRIPTION.x);
    _figures = &add<Container>();
}

// Must be called for the levels in ascending order, since a level is also the index into _levels.
void SchoolPage::addLevelButton(int level) {
    IButton& button = _buttons.add(
        *this, "level" + toText(level + 1), artLibrary().buttonTowerInfo(), [this, level] { showLevel(level); },
        SILENT_BUTTON);
    // Even levels stand on the left and odd ones on the right, each 49 lower than the last: level
    // 3 is at 106, 9 + 3 * 49 = 156.
    button.setPosition(LEVEL_COLUMNS[level % 2], LEVEL_TOP + level * LEVEL_STEP);
    _levels.push_back({button, button.add<Container>()});
}

// The definition has to be stored before showLevel() runs, which reads it for the title and the
// figures.
void SchoolPage::showSchool(const TowerDefinition& definition) {
    _definition = &definition;
    int level = 0;
    for (const auto& [button, portrait] : _levels) {
        const std::shared_ptr<Clip> guardian = artLibrary().getTower(definition.getDebugName(level++));
        portrait.removeChildren();
        // The drawing function shares ownership of the clip, so it can still draw after this loop
        // has moved on. Cropping the empty margin lets the visible guardian be centred on the
        // button.
        auto& picture = portrait.add<ArtDisplay>([guardian] {
            return BitmapDataAssistant::cropTransparentPixels(*draw(*guardian, {.factor = PORTRAIT_SCALE}));
        });
        center(picture, {button.width() / 2, button.height() / 2});
    }

    _description->setText(GameTexts::getGuardianHelpDescription(definition.name()));
    // The height depends on the new text, so the description is centred again for each school.
    centerY(*_description, DESCRIPTION.y + DESCRIPTION.height / 2);
    showLevel(0);
}

// A level without a button throws std::out_of_range here, before anything on the page has changed.
void SchoolPage::showLevel(int level) {
    const IButton& chosen = _levels.at(static_cast<std::size_t>(level)).button;
    for (const Level& each : _levels) each.button.setSelected(&each.button == &chosen);

    // Takes away the title, stats and specials of the previous level, which would otherwise stay
    // under the new ones.
    _figures->removeChildren();
    auto& title = _figures->add<ArtDisplay>(artLibrary().getTowerTitle(_definition->name(), level + 1));
    center(title, TITLE_MIDDLE);
    showStats(level);
    showSpecials(level);
}

void SchoolPage::showStats(int level) {
    const auto values = guideStats(*_definition, level);
    for (std::size_t index = 0; index < values.size(); ++index) {
        TextField& value = addLabel(*_figures, values[index], VALUE_STYLE);
        value.setName(STATS[index].name);
        value.setPosition(STATS[index].place.x, STATS[index].place.y);
    }
}

// Fills two columns row by row: the third figure, in slot 2, goes to column 0 of row 1, which is
// 23 lower.
void SchoolPage::showSpecials(int level) {
    auto& block = _figures->add<Container>();
    block.setName("specials");
    block.setPosition(SPECIALS.x, SPECIALS.y);
    int slot = 0;
    for (const GuideSpecial& special : guideSpecials(*_definition, level)) {
        const int column = slot % 2;
        const int row = slot / 2;
        TextField& label = addLabel(block, special.label, LABEL_STYLE);
        label.setPosition(column * SPECIAL_COLUMN_STEP, row * SPECIAL_ROW_STEP);
        // The value follows its label directly, so the label must be placed first.
        addLabel(block, special.value, VALUE_STYLE).setPosition(rightOf(label), label.y());
        ++slot;
    }
    // A single figure would look lopsided in the left column, so the block moves under the middle
    // of the title.
    if (slot == 1) centerX(block, TITLE_MIDDLE.x);
}
