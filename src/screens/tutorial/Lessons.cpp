#include "screens/tutorial/Lessons.hpp"

#include "player/pets/SelectedPetInformation.hpp"
#include "screens/tutorial/DialogStep.hpp"
#include "screens/tutorial/TutorialPetTowerSubstitute.hpp"
#include "screens/tutorial/TutorialPlaceYourPet.hpp"
#include "screens/tutorial/TutorialSelectTower.hpp"
#include "screens/tutorial/TutorialUpgradeTower.hpp"
#include "settings/GameTexts.hpp"

#include <utility>

namespace {

using Art = BrackleLibraryProxy;
using Back = DialogPage::Back;
using Hud = DialogPage::Hud;

void explain(Lesson& lesson, IGameHost& game, const std::vector<DialogPage>& pages) {
    for (const DialogPage& page : pages) lesson.push_back(std::make_shared<DialogStep>(game, page));
}

std::vector<DialogPage> pagesBeforeThePet() {
    return {
        {
            .name = "TutorialIntro",
            .text = GameTexts::getTutorialText("intro"),
            .forwardButton = "tutorial_whatWin",
            .back = Back::No,
        },
        {
            .name = "TutorialPrizes",
            .text = GameTexts::getTutorialText("prizes"),
            .forwardButton = "tutorial_ohYeah",
            .back = Back::No,
            .picture = &Art::demoBoxWinPrizes,
            .picturePlace = {25, 45},
        },
        {
            .name = "TutorialGoons",
            .text = GameTexts::getTutorialText("goons"),
            .picture = &Art::demoBoxGoons,
            .picturePlace = {244, 60},
            .signs = {{Landmark::Door}},
        },
        {
            .name = "TutorialFoodDish",
            .text = GameTexts::getTutorialText("foodDish"),
            .signs = {{Landmark::WaveCounter, &Art::demoDialogWaves}, {Landmark::Bowl, &Art::demoDialogDish}},
        },
        {
            .name = "TutorialDefenseTowers",
            .text = GameTexts::getTutorialText("defenseGuardians"),
            .picture = &Art::demoDefenseTowers,
            .picturePlace = {179, 60},
        },
        {
            .name = "TutorialPetTowers",
            .text = GameTexts::getTutorialText("petGuardians"),
            .picture = &Art::demoPetTowers,
            .picturePlace = {61, 70},
        },
    };
}

DialogPage pageOnBuying() {
    return {
        .name = "TutorialBuildingTowers",
        .text = GameTexts::getTutorialText("buyGuardians"),
        .forwardButton = "tutorial_tryIt",
        .hud = Hud::TakesTaps,
        .picture = &Art::demoBuildingTowers,
        .picturePlace = {152, 74},
        .signs = {{Landmark::Silver, &Art::demoDialogSilver}},
    };
}

std::vector<DialogPage> pagesBeforeTheUpgrade() {
    return {
        {
            .name = "TutorialMakingMoney",
            .text = GameTexts::getTutorialText("silver"),
            .picture = &Art::demoBoxMakingMoney,
            .picturePlace = {216, 130},
        },
        {
            .name = "TutorialUpgradingTowers",
            .text = GameTexts::getTutorialText("upgrading"),
            .forwardButton = "tutorial_tryIt",
            .picture = &Art::demoUpgradingTowers,
            .picturePlace = {73, 20},
        },
    };
}

DialogPage closingPage() {
    return {
        .name = "TutorialEnd",
        .text = GameTexts::getTutorialText("end"),
        .forwardButton = "tutorial_letsPlay",
        .hud = Hud::OffersHelp,
        .signs = {{Landmark::HelpButton, &Art::demoDialogGameGuide}},
    };
}

std::vector<DialogPage> powerUpPages() {
    const DialogPage::Sign bomb {Landmark::InstantBomb, &Art::demoDialogInstantBomb};
    const DialogPage::Sign shield {Landmark::GrubShield, &Art::demoDialogGrubShield};
    const DialogPage::Sign upgrade {Landmark::InstantUpgrade, &Art::demoDialogInstantUpgrade};
    const auto page = [](std::string_view name, std::string_view text, std::string_view button,
                         std::vector<DialogPage::Sign> signs = {}) {
        return DialogPage {name, text, button, Back::No, Hud::Shown, nullptr, {}, std::move(signs)};
    };
    using Texts = GameTexts;
    return {
        page("TutorialPowerUpIntro", Texts::TUTORIAL_TEXT_POWER_UP_INTRO, "tutorial_doTell"),
        page("TutorialPowerUpInstantBomb", Texts::TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB, "tutorial_next", {bomb}),
        page(
            "TutorialPowerUpInstantBombEnd", Texts::TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB_END, "tutorial_theresMore",
            {bomb}),
        page("TutorialPowerUpGrubShield", Texts::TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD, "tutorial_next", {shield}),
        page(
            "TutorialPowerUpGrubShieldEnd", Texts::TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD_END, "tutorial_whatElse",
            {shield}),
        page(
            "TutorialPowerUpInstantUpgrade", Texts::TUTORIAL_TEXT_POWER_UP_INSTANT_UPGRADE, "tutorial_next", {upgrade}),
        page("TutorialPowerUpEnd", Texts::TUTORIAL_TEXT_POWER_UP_END, "tutorial_letsPlay"),
    };
}

} // namespace

Lesson makeIntroduction(IGameHost& game) {
    Lesson lesson;
    explain(lesson, game, pagesBeforeThePet());
    if (!SelectedPetInformation::getInstance().hasPet())
        lesson.push_back(std::make_shared<TutorialPetTowerSubstitute>(game));
    lesson.push_back(std::make_shared<TutorialPlaceYourPet>(game));
    explain(lesson, game, {pageOnBuying()});
    lesson.push_back(std::make_shared<TutorialSelectTower>(game));
    explain(lesson, game, pagesBeforeTheUpgrade());
    lesson.push_back(std::make_shared<TutorialUpgradeTower>(game));
    explain(lesson, game, {closingPage()});
    return lesson;
}

Lesson makePowerUpLesson(IGameHost& game) {
    Lesson lesson;
    explain(lesson, game, powerUpPages());
    return lesson;
}
