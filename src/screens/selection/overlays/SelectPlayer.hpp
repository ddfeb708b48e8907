#pragma once

#include "screens/common/OverlayScreen.hpp"
#include "settings/ScreenNames.hpp"

#include <string>
#include <string_view>

/// The overlay in which the player chooses one of the account's characters. Another character's pets are fetched
/// before it closes. An account without characters is offered to play for prizes, or to get the companion game.
class SelectPlayer : public OverlayScreen {
public:
    SelectPlayer() : OverlayScreen(SELECT_PLAYER_STATE) {}

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void leaving() override;

    void choose();
    void fetchPets(const std::string& charId);
    void takePets(const std::string& charId);
    void openDownloadPage();
};
