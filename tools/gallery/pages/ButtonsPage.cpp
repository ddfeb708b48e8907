/*
 * Fills a page on which the looks of the game's buttons can be compared. Each of the upper rows
 * shows one button three times, made by a function that is handed to addRow. Below them stands a
 * single line of smaller buttons copied from clips of the art library.
 */
#include "gallery/pages/Pages.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

namespace {

constexpr double LEFT = 20, COLUMN = 204;

/// One button in all its looks, side by side.
void addRow(GalleryPage& page, double y, const std::function<std::shared_ptr<IButton>()>& make) {
    // make() is called once for each column, since every copy has its own place and state.
    page.addButton(LEFT, y, make());
    IButton& lit = page.addButton(LEFT + COLUMN, y, make());
    lit.setSelected(true);
    lit.displayOverState();
    page.addButton(LEFT + 2 * COLUMN, y, make()).setActive(false);
}

} // namespace

void buttonsPage(GalleryPage& page) {
    double x = LEFT, y = GalleryPage::TOP + 4;
    for (const std::string_view look : {"to tap", "selected, or under the pointer", "inactive"}) {
        page.write(x, y, look, {.font = "Arial", .size = 11});
        x += COLUMN;
    }
    y += 20;
    int height = 57;
    for (const std::string_view id : {"dialog_ok", "gameEnd_replay", "titleScreen_login", "dialog_no"}) {
        // The function takes height by reference, which is fine because addRow calls it at once,
        // before height changes.
        addRow(page, y, [&] { return std::make_shared<SimpleCustomBitmapButton>(id, 160, height); });
        // y moves on by the height just used, and only then does the height shrink: 57, 49, 41,
        // 33.
        y += height + 8;
        height -= 8;
    }

    BrackleLibraryProxy& library = artLibrary();
    addRow(page, y, [&] { return std::make_shared<VectorCopyButton>(*library.buttonShop()); });
    y += 78;
    x = LEFT;
    // The widths differ, so each button starts 12 units after the end of the one before.
    for (const auto& clip :
         {library.buttonCancel(), library.buttonCancelGold(), library.buttonPlus(), library.buttonHelp(),
          library.helpButton(), library.pauseButton(), library.soundButton(), library.muteButton(),
          library.arrowPrevious(), library.arrowNext(), library.buttonGo()})
        x += page.addButton(x, y, std::make_shared<VectorCopyButton>(*clip)).width() + 12;
}
