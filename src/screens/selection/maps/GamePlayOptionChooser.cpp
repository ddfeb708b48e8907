#include "screens/selection/maps/GamePlayOptionChooser.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SharpArt.hpp"

#include <memory>
#include <utility>

namespace {

constexpr double OPTION_X = 8;
constexpr double TRAINING_Y = 2;
constexpr double GAME_CODES_Y = 30;

Picture optionPicture(Clip& option, bool isChosen) {
    return drawOnce(option)[isChosen ? 1 : 0];
}

} // namespace

GamePlayOptionChooser::GamePlayOptionChooser()
    : _training(addOption("optionTraining", TRAINING_Y, [this] { selectTrainingPoints(); })),
      _gameCodes(addOption("optionPrizes", GAME_CODES_Y, [this] { selectGameCodes(); })) {
    addChildAt(std::make_shared<ArtDisplay>(BrackleLibraryProxy::getInstance().playForBacking()), 0);
    GamePlayOptionChooser::redraw();
}

BitmapDisplay& GamePlayOptionChooser::addOption(std::string_view name, double y, std::function<void()> select) {
    auto& option = add<Container>();
    option.setName(name);
    option.setPosition(OPTION_X, y);
    option.setPointerMode(PointerMode::Button);
    _taps.on(option, EventType::CLICK, std::move(select));
    return option.add<BitmapDisplay>();
}

void GamePlayOptionChooser::selectTrainingPoints() {
    select(true);
}

void GamePlayOptionChooser::selectGameCodes() {
    select(false);
}

void GamePlayOptionChooser::select(bool trainingPoints) {
    _playingForTrainingPoints = trainingPoints;
    redraw();
    send(CHANGE);
}

void GamePlayOptionChooser::redraw() {
    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    _training.setBitmap(optionPicture(*library.optionTrainingPoints(), _playingForTrainingPoints));
    _gameCodes.setBitmap(optionPicture(*library.optionGameCodes(), !_playingForTrainingPoints));
}
