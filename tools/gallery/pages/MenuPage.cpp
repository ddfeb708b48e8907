/*
 * Puts the menu's background beneath everything else on the page and two title screen buttons over
 * it, with no click handlers of their own.
 */
#include "gallery/pages/Pages.hpp"

#include "widgets/buttons/SimpleCustomBitmapButton.hpp"
#include "widgets/panels/MenuBackgroundDisplay.hpp"

void menuPage(GalleryPage& page) {
    page.addChildAt(std::make_shared<MenuBackgroundDisplay>(), 0);
    page.addButton(230, 180, std::make_shared<SimpleCustomBitmapButton>("titleScreen_play", 180, 74));
    page.addButton(253, 270, std::make_shared<SimpleCustomBitmapButton>("titleScreen_login", 135, 55));
}
