#pragma once

#include "base/Event.hpp"
#include "platform/display/Container.hpp"

#include <functional>
#include <string_view>

class Clip;
class FrameDisplay;

/// The switch between playing for training points and playing for prizes. It starts on training.
class GamePlayOptionChooser : public Container {
public:
    /// It is sent for each selection, also of the option that was chosen already, and also while the switch is hidden.
    static constexpr EventKind<Event> CHANGE {"change"};

    GamePlayOptionChooser();

    void selectTrainingPoints();
    void selectGameCodes();
    bool playingForTrainingPoints() const { return _playingForTrainingPoints; }

private:
    FrameDisplay& addOption(std::string_view name, std::shared_ptr<Clip> art, double y, std::function<void()> select);
    void select(bool trainingPoints);
    void showChoice();

    bool _playingForTrainingPoints = true;
    Listenings _taps;
    FrameDisplay& _training;
    FrameDisplay& _gameCodes;
};
