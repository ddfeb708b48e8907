#pragma once

#include <functional>

/// Runs the action in a process of its own and kills it before its system call number `call`, counted from 1. False
/// when it came to its end before that.
bool runUntilCall(int call, const std::function<void()>& action);
