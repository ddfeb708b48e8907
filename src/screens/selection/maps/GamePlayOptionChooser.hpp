#pragma once

#include "base/Event.hpp"
#include "drawing/IRedrawable.hpp"
#include "platform/display/Container.hpp"

#include <functional>
#include <string_view>

class BitmapDisplay;

/// The switch between playing for training points and playing for prizes. It starts on training.
class GamePlayOptionChooser : public Container, public IRedrawable {
public:
    /// It is sent for each selection, also of the option that was chosen already, and also while the switch is hidden.
    static constexpr EventKind<Event> CHANGE {"change"};

    GamePlayOptionChooser();

    void selectTrainingPoints();
    void selectGameCodes();
    bool playingForTrainingPoints() const { return _playingForTrainingPoints; }

    void redraw() override;

private:
    BitmapDisplay& addOption(std::string_view name, double y, std::function<void()> select);
    void select(bool trainingPoints);

    bool _playingForTrainingPoints = true;
    Listenings _taps;
    BitmapDisplay& _training;
    BitmapDisplay& _gameCodes;
};
