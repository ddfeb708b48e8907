#pragma once

#include <functional>
#include <string_view>

/// Catches the exceptions that nobody else has caught. Listeners of frames, input, answers and timers run inside it, so
/// that one bad listener cannot end the game.
namespace ErrorTrap {

/// Runs the task. An exception is logged to the standard error output together with `place`, and is not passed on. The
/// same text is logged only once.
void run(std::string_view place, const std::function<void()>& task);

/// While the trap is open, exceptions reach the caller of the main loop, so that a test or a walkthrough fails.
void setOpen(bool open);

} // namespace ErrorTrap
