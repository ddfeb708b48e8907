/*
 * Shows the gained snacks as a row of covered cards and lets a sequence turn them. Each frame
 * step() advances the sequence, and playSequence() turns its cue into a sound, a page turn or the
 * release of the navigation. The view owns the sequence, since its cards only hold a reference to
 * it.
 */
#include "screens/snacks/reveal/RevealSnackPack.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "screens/snacks/PanelHeader.hpp"
#include "screens/snacks/reveal/RevealSnackBox.hpp"
#include "settings/ScreenNames.hpp"

namespace {

constexpr std::string_view SOUND_REVEAL = "snackReveal";

} // namespace

struct RevealSnackPack::View : CardsView {
    View(RevealSnackPack& screen, const std::vector<SnackData>& snacks) : sequence(static_cast<int>(snacks.size())) {
        // Without snacks the view has just the text: no row, no header and no continue button.
        if (snacks.empty()) {
            addNoSnacksText();
            return;
        }
        addRow(
            screen, snacks, [this](SnackCard::Slot slot) { return std::make_shared<RevealSnackBox>(slot, sequence); });
        addPanelHeader(*this, artLibrary().headerSnackPack());
        addBottomButton("revealSnackPack_continue", 162, 54, [&screen] { screen.goOn(); }, {.clickSound = NO_SOUND});
    }

    RevealSequence sequence;
};

RevealSnackPack::RevealSnackPack() : SnackOverlay(REVEAL_SNACK_PACK_STATE, AccountPart::SNACKS, AccountUse::Show) {}

void RevealSnackPack::build(std::string_view) {
    makeView<View>(*this, gainedSnacks());
}

void RevealSnackPack::step(double offset) {
    const SnackRow* row = viewAs<View>().row;
    // This check lets playSequence() use the row without testing it. The sequence also stands
    // still while the row moves, so that no card starts to turn during a page turn.
    if (row && !row->isMoving() && !isLeaving()) playSequence(offset);
    SnackOverlay::step(offset);
}

void RevealSnackPack::playSequence(double offset) {
    View& view = viewAs<View>();
    switch (view.sequence.update(offset)) {
    case RevealSequence::Cue::None: break;
    case RevealSequence::Cue::CardStarts: playSound(SOUND_REVEAL); break;
    case RevealSequence::Cue::TurnPage:
        playSound(SOUND_SMALL_CLICK);
        view.row->turnPage(PageDirection::Next);
        break;
    // This cue comes once, as the sequence then stays complete.
    case RevealSequence::Cue::AllRevealed: view.row->enableNavigation(); break;
    }
}

void RevealSnackPack::goOn() {
    if (previousStateName == BUY_SNACKS_STATE) {
        leaveFor(CHOOSE_SNACK_STATE, previousStateName);
    } else {
        leaveFor(PREVIOUS_SCREEN);
    }
}
