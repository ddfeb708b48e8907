#pragma once

#include "drawing/FrameDisplay.hpp"
#include "drawing/animation/SharpMover.hpp"
#include "screens/rewards/training/LevelUpBalloon.hpp"
#include "screens/rewards/training/LevelUpConfetti.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <string_view>
#include <vector>

/// Celebrates the selected pet's new level with its newest talents, cheering children, confetti and balloons.
///
/// It covers the screen and takes every tap. Its owner adds it on top and updates it. It opens with the first updates,
/// and sends EventType::COMPLETE once the player has closed it; the listener may drop it.
class PetLevelChangeDialog : public Container {
public:
    PetLevelChangeDialog();

    void update(double offset);
    /// Begins to close. The button "dialog_ok" does this.
    void remove();

private:
    enum class Phase { Opening, Open, Closing, Closed };

    void addBalloons(Container& layer);
    void fillPanel();
    double addTalentLine(std::string_view text, double top);
    void addConfetti(const FrameDisplay& child, double shift);
    void finishFrameMove();
    void celebrate(double offset);

    Phase _phase = Phase::Opening;
    Container& _back = add<Container>();
    SharpMover& _frame;
    Container& _panel = add<Container>();
    Container& _front = add<Container>();
    FrameDisplay& _boy;
    FrameDisplay& _girl;
    std::vector<LevelUpBalloon*> _balloons;
    std::vector<LevelUpConfetti*> _confetti;
    ButtonGroup _buttons;
    Listening _frameEnd;
};
