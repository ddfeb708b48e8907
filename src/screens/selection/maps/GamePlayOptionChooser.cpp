/*
 * Lets the player switch between two options and tells listeners about each selection. Taps and
 * the public select methods take the same path through select(), which stores the choice, updates
 * both pictures and then sends CHANGE.
 */
#include "screens/selection/maps/GamePlayOptionChooser.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/FrameDisplay.hpp"

#include <memory>
#include <utility>

namespace {

constexpr double OPTION_X = 8;
constexpr double TRAINING_Y = 2;
constexpr double GAME_CODES_Y = 30;

} // namespace

GamePlayOptionChooser::GamePlayOptionChooser()
    : _training(addOption(
        "optionTraining", artLibrary().optionTrainingPoints(), TRAINING_Y, [this] { selectTrainingPoints(); })),
      _gameCodes(
          addOption("optionPrizes", artLibrary().optionGameCodes(), GAME_CODES_Y, [this] { selectGameCodes(); })) {
    // The options were already added while the members were initialised, so the backing goes in at
    // index 0 to lie beneath them.
    addChildAt(std::make_shared<ArtDisplay>(artLibrary().playForBacking()), 0);
    showChoice();
}

FrameDisplay& GamePlayOptionChooser::addOption(
    std::string_view name, std::shared_ptr<Clip> art, double y, std::function<void()> select) {
    auto& option = add<Container>();
    option.setName(name);
    option.setPosition(OPTION_X, y);
    option.setPointerMode(PointerMode::Button);
    _taps.on(option, EventType::CLICK, std::move(select));
    return option.add<FrameDisplay>(std::move(art));
}

void GamePlayOptionChooser::selectTrainingPoints() {
    select(true);
}

void GamePlayOptionChooser::selectGameCodes() {
    select(false);
}

void GamePlayOptionChooser::select(bool trainingPoints) {
    _playingForTrainingPoints = trainingPoints;
    showChoice();
    // The event is sent last, so a listener that asks playingForTrainingPoints() gets the new
    // choice. The constructor calls showChoice() directly and sends nothing.
    send(CHANGE);
}

void GamePlayOptionChooser::showChoice() {
    // The second frame of an option shows it chosen.
    _training.setFrame(_playingForTrainingPoints ? 1 : 0);
    _gameCodes.setFrame(_playingForTrainingPoints ? 0 : 1);
}
