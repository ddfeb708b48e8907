/*
 * Builds the parts that the reward sub-screens have in common: the two leaving buttons, and the
 * header, art, score and message that a view adds as it needs them. The buttons do not switch
 * screens themselves but call the sub-screen's leaveByChoice(), which a sub-screen can override.
 * The pieces are placed from measured sizes, so text is shrunk and art is added before anything is
 * aligned to it.
 */
#include "screens/rewards/RewardSubState.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "player/scores/ScoreManager.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double BUTTON_WIDTH = 201;
constexpr double BUTTON_HEIGHT = 57;
constexpr double BUTTON_MARGIN = 50;
constexpr double CHILDREN_TOP = 68;
constexpr double CHILDREN_GAP = 30;
constexpr double MAX_SCORE_WIDTH = 290;
constexpr TextStyle SCORE_STYLE {.size = 32, .bold = true};
constexpr TextStyle MESSAGE_STYLE {.size = 20};

} // namespace

RewardSubState::RewardSubState(std::string_view name, Reward& host)
    : FadingScreen(name, {.in = Fade::None, .out = Fade::None}), _host(host) {}

RewardView::RewardView(RewardSubState& screen) : call(screen.errorScreen()) {
    const auto addLeavingButton = [&](std::string_view id, double x, std::string_view next) {
        // The name is captured by value, because the parameter is gone by the time the button is
        // tapped. It is a view, so the text behind it must outlive the button; the state names
        // passed below are constants.
        const auto leave = [&screen, next] { screen.leaveByChoice(next); };
        buttons.add(*this, id, BUTTON_WIDTH, BUTTON_HEIGHT, leave).setPosition(x, BUTTONS_TOP);
    };
    addLeavingButton("reward_menu", BUTTON_MARGIN, TITLE_STATE);
    addLeavingButton("reward_playAgain", PLAY_WIDTH - BUTTON_MARGIN - BUTTON_WIDTH, MAP_SELECTION_STATE);
}

std::string RewardView::currentScoreLine() {
    return "Score: " + toText(ScoreManager::getInstance().score());
}

DisplayObject& RewardView::addArt(std::shared_ptr<Clip> art, double top) {
    auto& display = add<ArtDisplay>(art);
    display.setName(art->definition().name);
    centerX(display);
    display.setY(top);
    return display;
}

TextField& RewardView::addScoreLine(std::string_view line, double top) {
    TextField& score = addLabel(*this, line, SCORE_STYLE);
    score.setName("score");
    // Shrinking comes first, as centring depends on the final width.
    shrinkToFit(score, MAX_SCORE_WIDTH, PLAY_HEIGHT);
    centerX(score);
    score.setY(top);
    return score;
}

// The score's top is provisional until the boy is there to centre it on. Likewise, addArt()
// centres both children, and their places beside the score then replace that. With the score held
// to 290 units, the children stand at most 290 + 2 * 30 = 350 apart.
double RewardView::addCongratulations(std::string_view scoreLine) {
    BrackleLibraryProxy& library = artLibrary();
    addHeader(library.headerCongratulations());
    TextField& score = addScoreLine(scoreLine, CHILDREN_TOP);
    DisplayObject& boy = addArt(library.celebrateBoy_End(), CHILDREN_TOP);
    DisplayObject& girl = addArt(library.celebrateGirl_End(), CHILDREN_TOP);
    centerY(score, middleOf(boy).y);
    boy.setX(score.x() - CHILDREN_GAP - boy.width());
    // The girl stands on the same ground line as the boy even if her picture has another height,
    // so the boy's bottom serves as the end of the whole group.
    girl.setPosition(rightOf(score) + CHILDREN_GAP, bottomOf(boy) - girl.height());
    return bottomOf(boy);
}

TextField& RewardView::addMessage(std::string_view text, double top) {
    TextField& message = addParagraph(*this, text, MESSAGE_STYLE, TEXT_WIDTH);
    message.setPosition(TEXT_LEFT, top);
    return message;
}
