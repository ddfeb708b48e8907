#include "screens/selection/overlays/SelectPet.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/selection/overlays/CardParts.hpp"
#include "screens/selection/overlays/FlipBox.hpp"
#include "screens/selection/overlays/PetCard.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

constexpr Rect ADD_PET_BUTTON {41, 387, 131, 54};
constexpr Rect OK_BUTTON {245, 383, 149, 57};
constexpr Rect NO_PETS_AREA {70, 90, 500, 280};
constexpr TextStyle NO_PETS_STYLE {.size = 22};

} // namespace

struct SelectPet::View : ScreenView {
    explicit View(SelectPet& screen) : call(screen.errorScreen()) {
        addHeader(*this, artLibrary().headerSelectYourPet(), screen.panelArea());
        if (SelectedPetInformation::getInstance().allPetData().empty()) {
            addCardText(content, ProjectSettings::getInstance().texts.noPetsText, NO_PETS_STYLE, NO_PETS_AREA);
            addButton("dialog_ok", OK_BUTTON, [&screen] { screen.leaveFor(PREVIOUS_SCREEN); });
        } else {
            addCards(screen);
        }
        addButton("selectPet_addPet", ADD_PET_BUTTON, [&screen] { screen.leaveFor(SHOP_STATE, CROWN_SHOP_PETS); });
    }

    void addButton(std::string_view id, const Rect& area, ButtonGroup::Action action) {
        buttons.add(content, id, area, std::move(action), {.clickSound = SOUND_SMALL_CLICK});
    }

    void addCards(SelectPet& screen) {
        box = &content.add<FlipBox>(
            PetCard::BOX_SIZE, buttons, [this](Container& page, int index) { fillCard(page, index); });
        select =
            &addSelectButton(buttons, content, "selectPet_select", screen.panelArea(), [&screen] { screen.choose(); });
        listenings.on(screen, EventType::SWIPE, [this, &screen](const SwipeEvent& swipe) {
            if (screen.takesInput() && card) box->swipe(swipe);
        });
        listenings.on(
            SelectedPetInformation::getInstance(), SelectedPetInformation::HATCHED, [this] { isStale = true; });
    }

    void fillCard(Container& page, int index) {
        card = &page.add<PetCard>(pets[index]);
        select->setVisible(PetCard::kindOf(pets[index]) == PetCard::Kind::Equippable);
    }

    /// It holds all but the header, and is hidden while something loads.
    Container& content = add<Container>();
    /// The box and the button are null when the character has no pets.
    FlipBox* box = nullptr;
    IButton* select = nullptr;
    /// It is null until the list and its art are there, and while they are loaded anew.
    PetCard* card = nullptr;

    std::vector<PetData> pets;
    /// The card to begin with, once the list and its art are there.
    int firstIndex = SelectedPetInformation::getInstance().selectedPetIndex();
    /// An egg has hatched since the list was last asked for.
    bool isStale = ProjectSettings::getInstance().reloadPetData;
    ServiceCall call;
};

void SelectPet::build(std::string_view) {
    makeView<View>(*this);
}

void SelectPet::step(double offset) {
    checkEggs();
    View& view = viewAs<View>();
    if (!takesInput() || !view.box || view.call.isWaiting()) return;
    if (view.isStale) {
        reloadPets();
    } else if (!view.card) {
        awaitArt();
    } else {
        view.box->update(offset);
        view.card->update();
    }
}

void SelectPet::leaving() {
    viewAs<View>().call.forget();
}

// The eggs' own timer does not notice when the device has slept.
void SelectPet::checkEggs() {
    if (++_updatesSinceEggCheck <= ProjectSettings::defaultFrameRate()) return;
    _updatesSinceEggCheck = 0;
    SelectedPetInformation::getInstance().verifyHatchTimer();
}

void SelectPet::reloadPets() {
    View& view = viewAs<View>();
    if (view.card) view.firstIndex = view.box->index();
    view.card = nullptr;
    view.isStale = false;
    showWaiting("Loading Pets...");
    BrackleRequester::retrievePetList(view.call.receiver<PetListReceiver>({
        .complete = [] { ProjectSettings::getInstance().reloadPetData = false; },
    }));
}

// This asks in every frame, because a load that somebody else has started would never call back.
void SelectPet::awaitArt() {
    SelectedPetInformation& owned = SelectedPetInformation::getInstance();
    if (!owned.allGraphicsLoaded()) owned.loadAllGraphics(nullptr);
    if (!owned.allGraphicsLoaded()) {
        if (!isLoading()) showWaiting("Loading Your Pets");
        return;
    }
    View& view = viewAs<View>();
    view.pets = owned.allPetData();
    if (view.pets.empty()) {
        leaveFor(PREVIOUS_SCREEN);
        return;
    }
    view.box->setPages(static_cast<int>(view.pets.size()), view.firstIndex);
    view.content.setVisible(true);
    hideLoading();
}

void SelectPet::showWaiting(std::string_view caption) {
    showLoading(caption);
    View& view = viewAs<View>();
    view.setVisible(true); // The header stays.
    view.content.setVisible(false);
}

void SelectPet::choose() {
    const View& view = viewAs<View>();
    if (!view.card || view.box->isFlipping()) return;
    playSound(SOUND_CLICK);
    SelectedPetInformation::getInstance().selectPetByPetId(view.pets[view.box->index()].petId);
    leaveFor(PREVIOUS_SCREEN);
}
