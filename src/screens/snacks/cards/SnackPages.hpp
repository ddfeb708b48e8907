#pragma once

/// The number of snack cards in a row.
inline constexpr int SNACKS_PER_PAGE = 4;

/// The next page holds smaller gains, and so lower indexes.
enum class PageDirection { Previous, Next };

struct PageTurn {
    /// The index of the snack on the leftmost card. The cards to its right count down from it.
    int top = 0;
    /// How often the cards flip on the way.
    int cycles = 0;

    bool operator==(const PageTurn&) const = default;
};

/// Turns the page of a list with `count` snacks. Pages overlap so that each is full, and the ends wrap around.
PageTurn turnSnackPage(int top, int count, PageDirection direction);
