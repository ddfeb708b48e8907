#include "screens/selection/overlays/SelectPlayer.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "screens/common/WebPage.hpp"
#include "screens/selection/overlays/CardParts.hpp"
#include "screens/selection/overlays/FlipBox.hpp"
#include "service/ServiceCall.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceCodes.hpp"

namespace {

// The card.
constexpr double BOX_SIZE = 1.5;
constexpr Rect NAME_AREA {24, 46, 192, 70};
constexpr Point SCHOOL_MIDDLE {120, 154};
constexpr Rect LEVEL_AREA {24, 194, 192, 32};
constexpr TextStyle NAME_STYLE {.size = 25, .bold = true};
constexpr TextStyle LEVEL_STYLE {.size = 20};

// The offer for an account without characters.
constexpr Rect MESSAGE_AREA {80, 56, 480, 110};
constexpr Rect PRIZE_PLAY_BUTTON {230, 176, 180, 74};
constexpr Rect INVITATION_AREA {50, 278, 540, 100};
constexpr Rect DOWNLOAD_BUTTON {182, 388, 151, 43};
constexpr Rect NO_THANKS_BUTTON {343, 390, 114, 40};
constexpr TextStyle MESSAGE_STYLE {.size = 22};
constexpr TextStyle INVITATION_STYLE {.size = 18};

void fillCard(Container& page, const CharacterData& character) {
    addCardText(page, onTwoLines(character.name), NAME_STYLE, NAME_AREA);
    addSchoolIcon(page, character.school, SCHOOL_MIDDLE);
    addCardText(page, "Level " + toText(character.level), LEVEL_STYLE, LEVEL_AREA);
}

} // namespace

struct SelectPlayer::View : ScreenView {
    explicit View(SelectPlayer& screen) {
        if (characters.empty()) {
            addOffer(screen);
        } else {
            addCards(screen);
        }
    }

    void addCards(SelectPlayer& screen) {
        addHeader(*this, artLibrary().headerSelectYourWizard(), screen.panelArea());
        box =
            &add<FlipBox>(BOX_SIZE, buttons, [this](Container& page, int index) { fillCard(page, characters[index]); });
        box->setPages(static_cast<int>(characters.size()), startingIndex);
        addSelectButton(buttons, *this, "selectPlayer_select", screen.panelArea(), [&screen] { screen.choose(); });
        listenings.on(screen, EventType::SWIPE, [this, &screen](const SwipeEvent& swipe) {
            if (screen.takesInput() && !screen.isLoading()) box->swipe(swipe);
        });
    }

    void addOffer(SelectPlayer& screen) {
        const GameTexts& texts = ProjectSettings::getInstance().texts;
        addCardText(*this, texts.noCharactersText, MESSAGE_STYLE, MESSAGE_AREA);
        addCardText(*this, texts.needToDownloadText, INVITATION_STYLE, INVITATION_AREA);
        buttons.add(
            *this, "selectPlayer_play", PRIZE_PLAY_BUTTON, [&screen] { screen.leaveFor(MAP_SELECTION_STATE); },
            {.clickSound = SOUND_SMALL_CLICK, .hoverSound = NO_SOUND});
        buttons.add(
            *this, "selectPlayer_download", DOWNLOAD_BUTTON, [&screen] { screen.openDownloadPage(); }, SILENT_BUTTON);
        buttons.add(
            *this, "selectPlayer_no", NO_THANKS_BUTTON, [&screen] { screen.leaveFor(PREVIOUS_SCREEN); },
            {.clickSound = SOUND_SMALL_CLICK});
    }

    const std::vector<CharacterData> characters = SelectedCharacterInformation::getInstance().characters();
    /// It is -1 when no character was selected at the opening.
    const int startingIndex = SelectedCharacterInformation::getInstance().selectedCharacterIndex();
    /// It is null when there are no characters.
    FlipBox* box = nullptr;
    ServiceCall call;
};

void SelectPlayer::build(std::string_view) {
    makeView<View>(*this);
}

void SelectPlayer::step(double offset) {
    if (FlipBox* box = viewAs<View>().box) box->update(offset);
}

void SelectPlayer::leaving() {
    viewAs<View>().call.forget();
}

void SelectPlayer::choose() {
    const View& view = viewAs<View>();
    if (view.box->isFlipping() || isLoading()) return;
    playSound(SOUND_CLICK);
    if (view.box->index() == view.startingIndex) {
        leaveFor(PREVIOUS_SCREEN);
        return;
    }
    fetchPets(view.characters[view.box->index()].charId);
}

void SelectPlayer::fetchPets(const std::string& charId) {
    SelectedCharacterInformation::getInstance().selectCharacterByCharId(charId);
    showLoading("Selecting Your Character");
    setCloseButtonVisible(false);
    BrackleRequester::retrievePetList(viewAs<View>().call.receiver<PetListReceiver>({
        .complete = [this, charId] { takePets(charId); },
        .failed =
            [this](const ServiceError& error) {
                SelectedCharacterInformation::getInstance().clearSelectedCharacter();
                leaveWithError(error.code, error.message);
            },
    }));
}

void SelectPlayer::takePets(const std::string& charId) {
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    if (!pets.hasPet()) {
        AvailableSnackInformation::getInstance().clearSnacks();
        MapScoreInformation::getInstance().setSelectedPet(NO_PETS_SCORE_ID);
    }
    // Without a pet this calls back at once.
    pets.loadSelectedPetGraphics(viewAs().whileActive([this, charId] {
        SelectedCharacterInformation::getInstance().selectCharacterByCharId(charId);
        leaveFor(PREVIOUS_SCREEN);
    }));
}

void SelectPlayer::openDownloadPage() {
    const std::string& address = ProjectSettings::getInstance().downloadGameURL;
    openWebPage(viewAs(), address, [this] { leaveFor(PREVIOUS_SCREEN); });
}
