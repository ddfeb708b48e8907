#pragma once

#include "screens/common/HostScreen.hpp"

#include <string>

/// The title screen: the game's name above one of five variants, which is chosen by the connection and the login.
///
/// It chooses again whenever an overlay closes. A variant leaves for the map selection, for another variant, for an
/// overlay or for FIND_NEXT_STATE. The initial state of display() names a variant; without one the title chooses.
class Title : public HostScreen {
public:
    /// A variant that leaves for this name has the title choose the next one.
    static constexpr std::string_view FIND_NEXT_STATE = "findNextState";

    Title();

    /// The title always comes out of black, unless it is on the screen already.
    void display(std::string_view init = {}, bool quick = false) override;
    /// Leaves for the error screen in the next update, without a fade.
    void handleGameSessionExpired(int code, const std::string& message) override;

    /// Tells the player which parts of the service do not work, unless that has been done in this run.
    void checkAnnouncementDisplay();
    /// Lowers a banner that welcomes the player back.
    void showLoginMessage(std::string_view name);
    /// The lower edge of the game's name. The variants lay themselves out below it.
    double titleGraphicBottom() const;

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void step(double offset) override;
    void resumed(std::string_view init) override;
    void subScreenLeft(const GameStateEvent& handOver) override;

    /// Whether the session has begun or ended without a screen that would tell the player. A login goes on after its
    /// form has been closed.
    bool hasLoginChanged() const;
    /// Shows the variant that fits the situation, unless it is there already.
    void chooseVariant();
};
