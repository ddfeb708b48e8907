#pragma once

#include "widgets/dialog/Questions.hpp"

#include <string_view>

/// What the dialog offers when a character has too little energy to train on a map: to buy energy, or to play without
/// training. The screen adds the actions and opens the dialog with `ask`.
struct EnergyDialog {
    /// The ids of the buttons' definitions. Each screen has its own.
    struct ButtonIds {
        std::string_view playForPrizes;
        /// It is shown while there are no prizes.
        std::string_view playForFun;
        std::string_view buyEnergy;
    };
    explicit EnergyDialog(const ButtonIds& ids);

    std::string_view text;
    DialogButton play;
    DialogButton buyEnergy;
};
