#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class WalkthroughPlayer;
struct WalkthroughCommand;

/// One line of a walkthrough, understood.
struct WalkthroughStep {
    const WalkthroughCommand* command = nullptr;
    /// What stood for each N of the command's form, in order.
    std::vector<double> numbers;
    /// What stood for each W and T of the command's form, in order.
    std::vector<std::string> words;
    /// File and line, as in "title.txt:12".
    std::string place;
};

/// One kind of line. To add one, write its function and give it a row in one of the tables below, or in the table of
/// the application when it needs to know the game.
struct WalkthroughCommand {
    enum class Kind {
        Action,
        /// Says how the application is started. It is played again before each later start.
        Setup,
        Restart,
        End,
    };

    /// N stands for a number, W for a word or "several words" in quotes, T for the rest of the line. Of the forms that
    /// fit a line, the one with the most fixed words wins.
    std::string_view form;
    /// Throws std::runtime_error when something is not as expected.
    std::function<void(WalkthroughPlayer& player, const WalkthroughStep& step)> play;
    Kind kind = Kind::Action;
};

using WalkthroughCommands = std::vector<WalkthroughCommand>;

/// The window, the keyboard, time and pictures.
WalkthroughCommands deviceCommands();
/// The mouse and the fingers.
WalkthroughCommands pointerCommands();
/// Expecting and waiting for screens, names and texts.
WalkthroughCommands expectCommands();
