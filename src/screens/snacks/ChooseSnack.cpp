/*
 * Builds one of two views when the screen opens: a row of cards to choose from, or a text with a
 * button that leads to the shop. A tap on a card makes it the single choice, and the select button
 * hands that card's snack to feed(). There the pet's record takes the snack and its growth so far,
 * and the service call goes out. The snack leaves the player's list only when the call completes.
 * The view holds the call, so closing or leaving the screen has to end its interest in the answer.
 */
#include "screens/snacks/ChooseSnack.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/snacks/ChooseSnackBox.hpp"
#include "screens/snacks/PanelHeader.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr TextStyle WARNING_STYLE {.size = 16, .rgb = 0xD00000};
constexpr Point WARNING_MIDDLE {SCREEN_CENTER.x, 370};
constexpr Point BUY_BUTTON_MIDDLE {SCREEN_CENTER.x, 275};

} // namespace

struct ChooseSnack::View : CardsView {
    explicit View(ChooseSnack& screen) : call(screen.errorScreen()) {
        const AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
        if (snacks.hasSnacks()) {
            addChoice(screen, *snacks.newSnacks());
        } else {
            addShopOffer(screen);
        }
    }

    void addChoice(ChooseSnack& screen, const std::vector<SnackData>& snacks) {
        addRow(screen, snacks, [this](SnackCard::Slot slot) {
            return std::make_shared<ChooseSnackBox>(slot, [this](ChooseSnackBox& card) { choose(card); });
        });
        // The cards stay and get other snacks after the turn, so a choice kept across it would
        // come to mean a different snack.
        row->pageTurning = [this] { forgetChoice(); };
        row->enableNavigation();
        addPanelHeader(*this, artLibrary().headerFeedYourPet());
        addBottomButton(
            "chooseSnack_select", 132, 54, [&screen] { screen.selectTapped(); }, {.timing = TapTiming::Delayed});

        warning = &addLabel(*this, ProjectSettings::getInstance().texts.nothingSelectedText, WARNING_STYLE);
        center(*warning, WARNING_MIDDLE);
        warning->setVisible(false);
    }

    void addShopOffer(ChooseSnack& screen) {
        addNoSnacksText();
        const auto openShop = [&screen] { screen.leaveFor(BUY_SNACKS_STATE, CHOOSE_SNACK_STATE); };
        center(buttons.add(*this, "chooseSnack_buySnacks", 0, 57, openShop, SILENT_BUTTON), BUY_BUTTON_MIDDLE);
        addBottomButton(
            "dialog_ok", 149, 57, [&screen] { screen.closeTapped(); }, SILENT_BUTTON);
    }

    void choose(ChooseSnackBox& card) {
        // The old tick goes first. In this order a second tap on the chosen card leaves it chosen,
        // as the tick is set again below.
        forgetChoice();
        chosen = &card;
        card.setSelected(true);
        warning->setVisible(false);
    }

    void forgetChoice() {
        if (chosen) chosen->setSelected(false);
        chosen = nullptr;
    }

    ServiceCall call;
    ChooseSnackBox* chosen = nullptr;
    TextField* warning = nullptr;
};

ChooseSnack::ChooseSnack()
    : SnackOverlay(CHOOSE_SNACK_STATE, AccountPart::PETS | AccountPart::SNACKS, AccountUse::Spend) {}

void ChooseSnack::build(std::string_view) {
    AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    // An earlier feeding whose answer was lost is entered here. This must come before the test
    // below, which reads fedPetSnack.
    if (SelectedPetInformation::getInstance().hasEaten()) snacks.recordFeeding();
    if (snacks.fedPetSnack && !snacks.hasSnacks()) {
        // The pet has been fed and nothing is left to show, so the screen goes back without
        // building a view.
        leaveNowFor(PREVIOUS_SCREEN);
    } else {
        makeView<View>(*this);
    }
}

void ChooseSnack::closeTapped() {
    viewAs<View>().call.cancel();
    // feed() noted this growth, and a feeding that is given up must not leave it behind.
    SelectedPetInformation::getInstance().growthBeforeSnack.reset();
    leaveFor(PREVIOUS_SCREEN);
}

void ChooseSnack::leaving() {
    viewAs<View>().call.forget();
}

void ChooseSnack::selectTapped() {
    View& view = viewAs<View>();
    // While the cards flip they hide their snacks, so there is nothing to select yet. The row
    // exists here, because the select button is only built along with it.
    if (view.row->isMoving()) return;
    view.warning->setVisible(!view.chosen);
    if (view.chosen) feed(view.chosen->snack());
}

void ChooseSnack::feed(const SnackData& snack) {
    // A pet gets one snack after a map.
    if (AvailableSnackInformation::getInstance().fedPetSnack) {
        leaveFor(PREVIOUS_SCREEN);
        return;
    }
    showLoading("Feeding Your Pet");
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    pet.lastSnackUsed = snack;
    // The growth has to be read before the call, while it is still that from before the meal.
    pet.growthBeforeSnack = pet.growth();
    // The id is copied into the closure, since `snack` refers to data inside a card and the answer
    // comes later.
    const auto eaten = [this, templateId = snack.templateId] {
        AvailableSnackInformation::getInstance().removeSnack(templateId);
        leaveFor(PREVIOUS_SCREEN);
    };
    ServiceCall& call = viewAs<View>().call;
    BrackleRequester::makeUseSnackCall(snack.templateId, call.receiver<UseSnackReceiver>({.complete = eaten}));
}
