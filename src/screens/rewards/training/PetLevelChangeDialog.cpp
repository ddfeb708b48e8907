/*
 * Runs the level-up dialog through its phases. The frame's opening animation ends in
 * finishFrameMove(), which reveals the panel; from then on celebrate() drives the button,
 * children, confetti and balloons. remove() starts the closing animation, whose end leads to the
 * same handler and lets update() send COMPLETE. Balloons and confetti move only while the dialog
 * is open.
 */
#include "screens/rewards/training/PetLevelChangeDialog.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"
#include "widgets/Veil.hpp"

#include <cmath>

namespace {

constexpr int BALLOONS_IN_A_LAYER = 10;

// These are measured from the frame's top left corner.
constexpr double TALENTS_TOP = 180;
constexpr double DIALOG_CHILDREN_TOP = 160;

constexpr TextStyle TALENT_STYLE {.size = 24};
/// A talent's line stays between the two children.
constexpr double MAX_TALENT_WIDTH = 236;
constexpr double TALENT_LINE_HEIGHT = 32;
constexpr double CHILDREN_OVERHANG = 3;
constexpr double OK_WIDTH = 75;
constexpr double OK_HEIGHT = 29;
constexpr double OK_MARGIN = 10;
/// In this frame the children throw their confetti.
constexpr int THROWING_FRAME = 7;
constexpr double BOY_CONFETTI_SHIFT = -16;
constexpr double CONFETTI_LIFT = 50;

} // namespace

// The layers are added in the order in which the header declares them, which is also how they
// stack: veil and back balloons, frame, panel, then front balloons and confetti. Reordering those
// members would change what covers what.
PetLevelChangeDialog::PetLevelChangeDialog()
    : _frame(add<SharpMover>(
        artLibrary().petLevelGainDisplay(), "displayGraphic", std::vector<AnimationName> {{"display"}, {"remove"}})),
      _boy(_panel.add<FrameDisplay>(artLibrary().celebrateBoy())),
      _girl(_panel.add<FrameDisplay>(artLibrary().celebrateGirl())),
      _frameEnd(_frame.on(FrameRun::ANIMATION_COMPLETE, [this] { finishFrameMove(); })) {
    setName("levelUp");
    _back.add<Veil>();
    addBalloons(_back);
    _frame.setPosition(
        std::floor(SCREEN_CENTER.x - _frame.displayWidth() / 2.),
        std::floor(SCREEN_CENTER.y - _frame.displayHeight() / 2.));
    fillPanel();
    addBalloons(_front);
    // The confetti takes its place from the panel and the children, so fillPanel() must have run
    // before.
    addConfetti(_boy, BOY_CONFETTI_SHIFT);
    addConfetti(_girl, 0);
}

void PetLevelChangeDialog::addBalloons(Container& layer) {
    using enum LevelUpBalloon::Side;
    // Sides alternate, which gives each layer five balloons on either side.
    for (int i = 0; i < BALLOONS_IN_A_LAYER; ++i) _balloons.push_back(&layer.add<LevelUpBalloon>(i % 2 ? Left : Right));
}

void PetLevelChangeDialog::fillPanel() {
    // The panel shares the frame's corner, so its children can use coordinates measured from
    // there.
    _panel.setPosition(_frame.x(), _frame.y());
    _panel.setVisible(false);
    _boy.setPosition(-CHILDREN_OVERHANG, DIALOG_CHILDREN_TOP);
    _girl.setPosition(_frame.displayWidth() + CHILDREN_OVERHANG - _girl.width(), DIALOG_CHILDREN_TOP);

    const SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    const double talentBottom = addTalentLine("Talent - " + pet.getMostRecentTalentName(), TALENTS_TOP);
    addTalentLine("Pawdash - " + pet.getMostRecentPawdashTalentName(), talentBottom);

    IButton& ok = _buttons.add(
        _panel, "dialog_ok", OK_WIDTH, OK_HEIGHT, [this] { remove(); }, SILENT_BUTTON);
    centerX(ok, _frame.displayWidth() / 2.);
    ok.setY(_frame.displayHeight() - OK_MARGIN - OK_HEIGHT);
}

// Returns the bottom of the line's area, not of its text, so the next line keeps its place however
// far the text was shrunk: 180 + 32 = 212.
double PetLevelChangeDialog::addTalentLine(std::string_view text, double top) {
    const Rect area {(_frame.displayWidth() - MAX_TALENT_WIDTH) / 2, top, MAX_TALENT_WIDTH, TALENT_LINE_HEIGHT};
    fitInto(addParagraph(_panel, text, TALENT_STYLE, area.width), area);
    return area.bottom();
}

void PetLevelChangeDialog::addConfetti(const FrameDisplay& child, double shift) {
    auto& confetti = _front.add<LevelUpConfetti>();
    confetti.setPosition(_panel.x() + child.x() + shift, _panel.y() + child.y() - CONFETTI_LIFT);
    _confetti.push_back(&confetti);
}

void PetLevelChangeDialog::update(double offset) {
    if (_phase == Phase::Open) {
        celebrate(offset);
        return;
    }
    _frame.moveNextBy(offset);
    if (_phase != Phase::Closed) return;
    // A listener may drop the dialog during send(). This reference keeps the object alive until
    // update() has returned.
    const auto keptAlive = weak_from_this().lock();
    send(EventType::COMPLETE);
}

// Both animations of the frame end here, and only the phase tells them apart.
void PetLevelChangeDialog::finishFrameMove() {
    if (_phase != Phase::Opening) {
        _phase = Phase::Closed;
        return;
    }
    playSound("clap");
    _panel.setVisible(true);
    _phase = Phase::Open;
}

void PetLevelChangeDialog::celebrate(double offset) {
    _buttons.update(offset);
    if (!_boy.isAtLastFrame()) {
        _boy.setFrame(_boy.frame() + 1);
        // The girl copies the boy's frame number to stay in step, so her art needs at least as
        // many frames as his.
        _girl.setFrame(_boy.frame());
    }
    // The boy stops at his last frame, so this stays true once reached and the confetti plays on
    // to its end.
    if (_boy.frame() >= THROWING_FRAME) {
        for (LevelUpConfetti* confetti : _confetti) confetti->update(offset);
    }
    for (LevelUpBalloon* balloon : _balloons) balloon->update(offset);
}

// The panel goes at once, while the frame still needs further updates to play its closing
// animation.
void PetLevelChangeDialog::remove() {
    _frame.setAnimation("remove");
    _panel.setVisible(false);
    _phase = Phase::Closing;
}
