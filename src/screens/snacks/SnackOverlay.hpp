#pragma once

#include "screens/common/OverlayScreen.hpp"
#include "screens/snacks/cards/SnackRow.hpp"

#include <memory>
#include <string_view>
#include <vector>

/// The base of the two overlays that show a row of snack cards, or else say that there are no snacks.
class SnackOverlay : public OverlayScreen {
public:
    /// Also forgets the snack that was being fed.
    void leaveForErrorScreen() override;

protected:
    struct CardsView : ScreenView {
        /// Adds the row, which turns its pages at swipes anywhere on the screen.
        void addRow(SnackOverlay& screen, std::vector<SnackData> snacks, const SnackRow::MakeCard& makeCard);
        void addNoSnacksText();
        /// Adds a captioned button in the middle of the panel's bottom row.
        void addBottomButton(
            std::string_view id, double width, double height, ButtonGroup::Action action, ButtonOptions options);

        /// It is null when there are no snacks.
        SnackRow* row = nullptr;
    };

    /// See ScreenTraits.
    SnackOverlay(std::string_view name, int accountParts, AccountUse use);

    /// Updates the row. An override calls this too.
    void step(double offset) override;

private:
    bool showsCards() const { return takesInput() && !isLoading(); }
};
