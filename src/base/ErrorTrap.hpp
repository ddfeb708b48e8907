#pragma once

#include <functional>
#include <string_view>

/// Where errors end that nobody caught. Whatever reaches the program from outside (a frame, an input, an answer, a
/// timer) is told to its listeners in here, so that one bad listener cannot end the game.
namespace ErrorTrap {

/// Runs it. What it throws is written to the standard error output with the place, equal texts once, and play goes on.
void run(std::string_view place, const std::function<void()>& task);

/// Lets errors through, up to whoever turns the loop: a test or a walkthrough fails with them.
void setOpen(bool open);

} // namespace ErrorTrap
