#pragma once

#include "screens/common/FadingScreen.hpp"
#include "widgets/panels/DialogueBacking.hpp"
#include "widgets/panels/LoadingDisplay.hpp"

#include <memory>
#include <string_view>

struct OverlayTraits {
    /// The size of the panel, which is centred on the screen.
    int width = 575;
    int height = 420;
    bool isGold = false;
    bool hasCloseButton = true;
    /// Whether "check again" on the error screen opens this overlay anew.
    bool reopensAfterError = false;
    /// See ScreenTraits.
    int accountParts = 0;
    /// See ScreenTraits.
    AccountUse accountUse = AccountUse::Show;
};

/// A screen that opens above a paused one: a veil, a panel that grows and shrinks, and a button named "close".
///
/// The view is laid out in the units of the screen, not of the panel. It is shown while the panel is fully open. To go
/// back, leave for PREVIOUS_SCREEN. Leaving for another overlay opens it above the same paused screen.
class OverlayScreen : public FadingScreen {
public:
    /// The panel always grows, also when a quick display is asked for.
    void display(std::string_view init = {}, bool quick = false) override;
    void update(double offset) override;
    void clear() override;
    void leaveForErrorScreen() override;

protected:
    explicit OverlayScreen(std::string_view name, OverlayTraits traits = {});

    /// The close button was tapped. By default the overlay goes back.
    virtual void closeTapped() { leaveFor(PREVIOUS_SCREEN); }

    /// Where the open panel is on the screen.
    Rect panelArea() const;
    /// Hides the view and shows a caption with the loading animation in its place. The close button stays as it is.
    void showLoading(std::string_view caption);
    /// Shows the view again.
    void hideLoading();
    bool isLoading() const;
    void setCloseButtonVisible(bool visible);

    void beginWayIn() override;
    bool stepWayIn(double offset) override;
    void beginWayOut() override;
    bool stepWayOut(double offset) override;
    void showView(std::shared_ptr<ScreenView> view) override;

private:
    struct Frame;

    const OverlayTraits _traits;
    /// What surrounds the view. It is null while the overlay is hidden.
    std::shared_ptr<Frame> _frame;
};
