/*
 * Finds the leftmost snack after a page turn.
 */
#include "screens/snacks/cards/SnackPages.hpp"

#include <algorithm>

// With 10 snacks, Next leads from 9 to 5, then 3, then back to 9, with 4, 2 and 4 flips.
PageTurn turnSnackPage(int top, int count, PageDirection direction) {
    const int firstPage = count - 1;
    const int lastPage = std::min(count, SNACKS_PER_PAGE) - 1;
    if (direction == PageDirection::Next) {
        if (top == lastPage) return {firstPage, SNACKS_PER_PAGE};
        const int places = std::min(top - lastPage, SNACKS_PER_PAGE);
        return {top - places, places};
    }
    if (top == firstPage) return {lastPage, SNACKS_PER_PAGE};
    const int places = std::min(firstPage - top, SNACKS_PER_PAGE);
    return {top + places, places};
}
