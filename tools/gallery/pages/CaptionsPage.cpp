/*
 * Reads the button definitions and sets out one button for each, from left to right, in rows 36
 * units high.
 */
#include "gallery/pages/Pages.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

/// What data/buttons.xml has on all buttons of the game.
void captionsPage(GalleryPage& page) {
    constexpr double ROOM = 8;
    double x = ROOM, y = GalleryPage::TOP + ROOM;
    const XmlNode definitions = BrackleLibraryProxy::buttonDefinitions();
    for (const XmlNode& definition : definitions.children()) {
        const auto button = std::make_shared<SimpleCustomBitmapButton>(definition.attribute("id"), 0, 36);
        // The button is made before it has a place, because its own width decides whether it still
        // fits in the row or begins the next one.
        if (x + button->width() > GalleryPage::WIDTH - ROOM) {
            x = ROOM;
            y += 36 + ROOM;
        }
        page.addButton(x, y, button);
        x += button->width() + ROOM;
    }
}
