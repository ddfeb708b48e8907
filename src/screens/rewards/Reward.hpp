#pragma once

#include "screens/common/HostScreen.hpp"

#include <string>
#include <string_view>

/// The screen after a played map. It shows the menu background and one of four sub-screens: the connection check, the
/// login, the prizes or the pet's training.
///
/// A payout is stored while it is shown, and restore() brings it back when the game was killed meanwhile.
class Reward : public HostScreen {
public:
    Reward();

    XmlNode restoreXML() const override;
    /// A record that is damaged or belongs to another login is dropped, and the title follows.
    void restore(const XmlNode& element) override;

    // For the sub-screens.

    /// Dims the screen, takes its taps and says what the player is waiting for.
    void showLoading(std::string_view caption);
    /// Dims the screen and takes its taps.
    void showOverlay();
    /// Ends showLoading() and showOverlay().
    void hideLoading();
    /// Notes that the service has paid. From then on the error screen offers no second try, which would claim again.
    void markPaid();
    /// Stores what the sub-screen shows now. The record is dropped when the player leaves.
    void setRestoreState();

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void subScreenLeft(const GameStateEvent& handOver) override;
    void leaving() override;
    void beginWayOut() override;
    bool stepWayOut(double offset) override;
    void released() override;
    void handOver(const std::string& name, const std::string& init, bool quick) override;

    void activateByTable();
};
