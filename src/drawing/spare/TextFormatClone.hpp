#pragma once

#include "platform/text/TextField.hpp"

/// A format made from another one, to be changed by itself: `TextFormatClone smaller = field.defaultFormat();`
///
/// The game does not use it.
using TextFormatClone = TextFormat;
