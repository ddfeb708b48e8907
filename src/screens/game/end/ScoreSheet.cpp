/*
 * Builds the result of a map and reveals it in stages. The constructor creates the header, the
 * hidden rows and the badge. After that, update() plays the header, counts the rows up one after
 * another, pauses, and adds the footer. The current stage is read from which rows are visible and
 * from _hasFooter, so hiding or showing a row elsewhere would change the sequence.
 */
#include "screens/game/end/ScoreSheet.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/animation/SharpMover.hpp"
#include "hud/Placement.hpp"
#include "screens/common/WebPage.hpp"
#include "settings/GameTexts.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"
#include "widgets/SharpNumber.hpp"
#include "widgets/UiSounds.hpp"
#include "widgets/panels/DialogueBacking.hpp"

#include <algorithm>

namespace {

constexpr int POINTS_PER_FRAME = 113;

constexpr double HEADER_TOP = 42;
constexpr TextStyle LABEL {.size = 20, .rgb = 0xFFFFFF};
/// The labels end here, so that the longest one and a value of four digits are centred together.
constexpr double LABELS_RIGHT = 363;
constexpr double DIGIT_SIZE = 1.1;
constexpr double VALUE_GAP = 5;

constexpr double FOOTER_TOP = 298;
constexpr double FOOTER_GAP = 5;
constexpr double NEXT_MEDAL_SIZE = 0.75;
constexpr Rect PROMOTION {20, 292, PLAY_WIDTH - 40, 135};
constexpr double PROMOTION_PADDING = 10;

struct RowLayout {
    std::string_view name;
    std::string_view label;
    double middle;
};

constexpr RowLayout ROWS[] {
    {"foodScore", "Leftover Food:", 138},
    {"silverScore", "Leftover Silver:", 175},
    {"towerScore", "Total Tower Value:", 212},
    {"totalScore", "Total Score:", 259},
};

SharpMover& addHeader(Container& parent, const MapResult& result) {
    const auto art = result.isWon ? artLibrary().congratulationsHeader() : artLibrary().youLoseHeader();
    auto& header = parent.add<SharpMover>(art, "headerText", std::vector<AnimationName> {{"appear"}});
    header.setPosition(halved(PLAY_WIDTH - header.displayWidth()), HEADER_TOP);
    return header;
}

/// Puts a heading at the top of the footer, and the object under it.
void stack(DisplayObject& heading, DisplayObject& object) {
    centerX(heading);
    heading.setY(FOOTER_TOP);
    centerX(object);
    // The heading must already be in place, since its bottom edge decides where the object goes.
    object.setY(bottomOf(heading) + FOOTER_GAP);
}

SharpNumber& addNumber(Container& parent, int number) {
    auto& shown = parent.add<SharpNumber>(SharpNumber::Digits::Colored, DIGIT_SIZE);
    shown.setNumber(number);
    return shown;
}

} // namespace

ScoreSheet::ScoreSheet(ScreenView& view, const MapResult& result, Promotion promotion)
    : _view(view), _result(result), _promotion(promotion), _header(addHeader(*this, result)) {
    _header.setName(result.isWon ? "won" : "lost");
    // The rows come first, because the badge is attached to the last of them.
    addRows();
    if (result.isHighScore) addHighScoreBadge();
}

void ScoreSheet::addRows() {
    const BattleScore& score = _result.score;
    const int points[] {score.food, score.silver, score.towers, score.total()};
    for (const RowLayout& layout : ROWS) {
        auto& line = add<Container>();
        line.setName(layout.name);
        line.setVisible(false);
        TextField& label = addLabel(line, layout.label, LABEL);
        label.setX(LABELS_RIGHT - label.width());
        centerY(label, layout.middle);
        SharpNumber& value = addNumber(line, 0);
        value.setX(LABELS_RIGHT + VALUE_GAP);
        centerY(value, layout.middle);
        // The number of rows added so far is the index of the new one, so the points must stand in
        // the same order as ROWS.
        _rows.push_back({&line, &value, points[_rows.size()]});
    }
    // The total is never counted up. It needs its final number now, because the badge is placed
    // against its right edge.
    _rows.back().value->setNumber(score.total());
}

void ScoreSheet::addHighScoreBadge() {
    // As a child of the total's line, the badge stays hidden until that line is shown.
    const Row& total = _rows.back();
    auto& badge = total.line->add<ArtDisplay>(artLibrary().textHighScore());
    badge.setName("highScore");
    badge.setX(rightOf(*total.value) + VALUE_GAP);
    centerY(badge, total.value->y());
}

// Fills the footer with one thing at most: an earned medal goes before the next goal, and that
// before the promotion. When none applies the footer stays empty, which waitForFooter() detects by
// its child count.
Container& ScoreSheet::addFooter() {
    auto& footer = add<Container>();
    if (!_result.earnedMedal.empty()) {
        footer.setName(std::string(_result.earnedMedal) + "Medal");
        auto& heading = footer.add<ArtDisplay>(artLibrary().textEarnedMedal());
        stack(heading, footer.add<ArtDisplay>(artLibrary().getMedal(_result.earnedMedal)));
        playSound("winMedal");
    } else if (_result.nextMedalScore > 0) {
        footer.setName("nextMedal");
        auto& heading = footer.add<ArtDisplay>(artLibrary().textNextMedal(), NEXT_MEDAL_SIZE);
        stack(heading, addNumber(footer, _result.nextMedalScore));
    } else if (_promotion == Promotion::Yes) {
        footer.setName("promotion");
        addPromotion(footer);
    }
    return footer;
}

void ScoreSheet::addPromotion(Container& footer) {
    auto& panel = footer.add<DialogueBacking>(toInt(PROMOTION.width), toInt(PROMOTION.height));
    panel.setPosition(PROMOTION.x, PROMOTION.y);
    panel.displayOpen();

    const Rect area = widened(PROMOTION, -PROMOTION_PADDING, -PROMOTION_PADDING);
    TextField& text = addParagraph(footer, "", {.size = 16}, area.width);
    fitMarkupInto(text, ProjectSettings::getInstance().texts.promoText_unlockMapsRegistrationPrompt, area);
    // The whole footer listens, so the tap is converted to the text's own coordinates to look up a
    // link. A tap beside the links finds an empty one and opens nothing.
    _linkTaps = footer.on(EventType::CLICK, [this, &text](const PointerEvent& tap) {
        const std::string link = text.linkAt(text.toLocal(tap.stagePoint));
        if (!link.empty()) openWebPage(_view, link, [] {});
    });
}

void ScoreSheet::update(double offset) {
    if (!_rows.front().line->visible()) {
        _header.moveNextBy(offset);
        // Showing the first row ends this stage: the header is not moved again, and counting
        // begins with the next update.
        _rows.front().line->setVisible(_header.currentFrame() == _header.finalFrame());
    } else if (!_rows.back().line->visible()) {
        count(offset);
    } else if (!_hasFooter) {
        waitForFooter(offset);
    }
}

void ScoreSheet::count(double offset) {
    const Row& row = _rows[_counting];
    // The minimum makes the number land exactly on the row's points, which the next line tests
    // for. With 250 points and an offset of 1 it shows 113, 226 and then 250. A row of 0 points is
    // finished at its first call.
    row.value->setNumber(std::min(toInt(row.value->number() + POINTS_PER_FRAME * offset), row.points));
    // The index cannot run past the last row, because update() stops counting as soon as that row
    // is visible.
    if (row.value->number() == row.points) _rows[++_counting].line->setVisible(true);
}

void ScoreSheet::waitForFooter(double offset) {
    _framesWaited += offset;
    if (_framesWaited < PAUSE_TIME) return;
    _hasFooter = true;
    // GameEnd passes this count on to the scroll of unlocked maps. A footer with content sets it
    // back to 0, while an empty one leaves the frames already waited.
    if (addFooter().childCount() > 0) _framesWaited = 0;
}
