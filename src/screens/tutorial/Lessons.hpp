#pragma once

#include "screens/tutorial/AbstractTutorialSection.hpp"

#include <memory>
#include <vector>

/// The steps of one tutorial, in their order.
using Lesson = std::vector<std::shared_ptr<AbstractTutorialSection>>;

/// Teaches the game on the first map. A player without a pet gets one step more, to pick a substitute.
Lesson makeIntroduction(IGameHost& game);
/// Presents the three power-ups, whose buttons the heads-up display must show.
Lesson makePowerUpLesson(IGameHost& game);
