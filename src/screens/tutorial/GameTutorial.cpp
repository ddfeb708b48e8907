#include "screens/tutorial/GameTutorial.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "drawing/ArtDisplay.hpp"
#include "framework/GameStateManager.hpp"
#include "hud/GameUI.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "screens/tutorial/Lessons.hpp"
#include "screens/tutorial/QuillbyBox.hpp"
#include "settings/GameEvents.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

#include <cstddef>
#include <utility>

namespace {

constexpr Rect SKIP_BUTTON {167, PLAY_HEIGHT - 37, 91, 32};
constexpr Rect ANSWER_BUTTON {.y = 47, .width = 124, .height = 32}; // On the panel of the question.
constexpr ButtonOptions BUTTON_SOUNDS {.clickSound = SOUND_SMALL_CLICK};

} // namespace

class GameTutorial::View : public ScreenView {
public:
    enum class Topic { Introduction, PowerUps };

    View(GameTutorial& screen, IGameHost& game, Topic topic)
        : _screen(screen), _game(game), _topic(topic),
          _lesson(topic == Topic::PowerUps ? makePowerUpLesson(game) : makeIntroduction(game)) {
        addSkipButton();
        addSkipQuestion();
        _game.gameUI().helpCallback = [] { GameStateManager::getInstance().overlay(HELP_STATE, HELP_TOWERS); };
        if (topic == Topic::PowerUps) _game.gameUI().initPowerUps(true);
    }

    void showSection(std::size_t index) {
        leaveSection();
        _index = index;
        _section = _lesson.at(index);
        _sectionLayer.addChild(_section);
        _section->display();
        _sectionEvents.on(*_section, EVENT_NEXT, [this] { moveNext(); });
        _sectionEvents.on(*_section, EVENT_PREVIOUS, [this] { movePrevious(); });
        frameSection();
    }

    void update() {
        if (_section) _section->update();
    }

    /// Pauses the section while the question or an overlay covers it, and resumes it otherwise.
    void showCover() {
        const bool isCovered = _skipQuestion->visible() || _screen.paused();
        _cover->setVisible(isCovered);
        if (!_section) return;
        _section->setPaused(isCovered);
        // The heads-up display lies above the tutorial, where no veil would dim it.
        _game.gameUI().setVisible(!isCovered && _section->framing().gameUIVisible);
    }

    /// Takes back all that the tutorial has done to the game, and reports the outcome.
    void finish() {
        leaveSection();
        _game.battle().restart();

        GameUI& ui = _game.gameUI();
        ui.setVisible(true);
        ui.hideHelpButton();
        ui.helpCallback = nullptr;

        if (_topic == Topic::PowerUps) {
            _game.setPowerUpTutorialCompleted(true);
        } else {
            _game.setTutorialSkipped(_isSkipped);
        }
    }

private:
    void addSkipButton() {
        const auto askToSkip = [this] { showSkipQuestion(true); };
        buttons.add(*this, "gameTutorial_skip", SKIP_BUTTON, askToSkip, BUTTON_SOUNDS);
    }

    void addSkipQuestion() {
        _cover = &add<Veil>(QuillbyBox::DIMMING);
        _skipQuestion = &add<Container>();
        _skipQuestion->add<ArtDisplay>(artLibrary().demoSkipTutorial());
        const double quarter = _skipQuestion->width() / 4;
        addAnswer("dialog_no", quarter, [this] { showSkipQuestion(false); });
        addAnswer("dialog_yes", 3 * quarter, [this] { skip(); });
        center(*_skipQuestion);
        _skipQuestion->setVisible(false);
    }

    void addAnswer(std::string_view id, double middle, ButtonGroup::Action action) {
        auto& button = buttons.add(
            *_skipQuestion, id, ANSWER_BUTTON.width, ANSWER_BUTTON.height, std::move(action), BUTTON_SOUNDS);
        centerX(button, middle);
        button.setY(ANSWER_BUTTON.y);
    }

    void showSkipQuestion(bool show) {
        _skipQuestion->setVisible(show);
        if (show) _game.zoomOut();
        showCover();
    }

    void frameSection() {
        const SectionFraming& framing = _section->framing();
        _dimmer.setVisible(framing.overlayVisible);
        _box.setText(framing.dialogText);
        if (framing.helpButtonVisible) {
            _game.gameUI().showHelpButton();
        } else {
            _game.gameUI().hideHelpButton();
        }
        _game.setPanControlsActive(framing.panControlsActive);
        if (!framing.dialogText.empty()) _game.zoomOut();
        showCover();
    }

    void leaveSection() {
        if (!_section) return;
        _sectionEvents.clear();
        _section->clear();
        _section->removeFromParent();
        _section = nullptr;
    }

    void moveNext() {
        if (_index + 1 < _lesson.size()) {
            showSection(_index + 1);
        } else {
            leave();
        }
    }

    void movePrevious() {
        showSection(_index > 0 ? _index - 1 : 0);
        _section->restoreToInitialState();
    }

    void skip() {
        _isSkipped = true;
        leave();
    }

    void leave() {
        leaveSection();
        _screen.leaveFor(firstPetPhase());
    }

    GameTutorial& _screen;
    IGameHost& _game;
    const Topic _topic;
    const Lesson _lesson;
    std::size_t _index = 0;
    /// It is null once the tutorial is leaving.
    std::shared_ptr<AbstractTutorialSection> _section;
    Listenings _sectionEvents;
    bool _isSkipped = false;

    Veil& _dimmer = add<Veil>(QuillbyBox::DIMMING);
    QuillbyBox& _box = add<QuillbyBox>();
    Container& _sectionLayer = add<Container>();
    Veil* _cover = nullptr;
    Container* _skipQuestion = nullptr;
};

GameTutorial::GameTutorial(IGameHost& game)
    : FadingScreen(GAME_STATE_TUTORIAL, {.in = Fade::None, .out = Fade::None}), _game(game) {}

void GameTutorial::build(std::string_view init) {
    const auto topic = init == TUTORIAL_POWER_UPS ? View::Topic::PowerUps : View::Topic::Introduction;
    makeView<View>(*this, _game, topic).showSection(0);
}

void GameTutorial::step(double offset) {
    viewAs<View>().update();
    _game.battlefield().update(offset);
    _game.gameUI().updateButtons();
}

void GameTutorial::pause(bool pause, std::string_view init) {
    FadingScreen::pause(pause, init);
    if (isShown()) viewAs<View>().showCover();
}

void GameTutorial::released() {
    viewAs<View>().finish();
}
