#pragma once

#include "player/session/AccountSync.hpp"
#include "screens/common/OverlayScreen.hpp"
#include "settings/ScreenNames.hpp"

#include <string_view>

/// The overlay in which the player chooses one of the character's pets, or goes to the shop for another one.
///
/// Choosing sends nothing to the service. When an egg has hatched, before or during a showing, the list is fetched
/// anew.
class SelectPet : public OverlayScreen {
public:
    SelectPet() : OverlayScreen(SELECT_PET_STATE, {.accountParts = AccountPart::PETS}) {}

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void leaving() override;

    void checkEggs();
    void reloadPets();
    void awaitArt();
    void showWaiting(std::string_view caption);
    void choose();

    int _updatesSinceEggCheck = 0;
};
