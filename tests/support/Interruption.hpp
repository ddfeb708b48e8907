#pragma once

#include <functional>

/// Runs the action in a child process, and kills that before its system call number `call`, counted from 1. Returns
/// false when the action ended before that.
bool runUntilCall(int call, const std::function<void()>& action);
