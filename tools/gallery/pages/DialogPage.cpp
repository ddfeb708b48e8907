/*
 * Offers one button for each sample form, and a click shows that form in the one DialogPopup that
 * the program shares. ask() fills and displays the popup, and the Question it returns is held for
 * as long as the click handlers live. A listener on the popup writes the chosen answer on the page
 * and takes the popup away.
 */
#include "gallery/pages/Pages.hpp"

#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"
#include "widgets/dialog/DialogPopup.hpp"

namespace {

// The id is used twice: it picks the bitmap of the button and is the name under which the popup
// gets it.
struct Button {
    std::string_view id;
    double width, height;
    std::string_view layout;
};

struct Form {
    std::string_view name;
    int width;
    std::string_view text;
    std::vector<Button> buttons;
};

// The popup is shared, so reset() must come first, or the form would be added to what the last one
// left. A form with an empty button list gets its text only.
DialogPopup::Question ask(const Form& form) {
    DialogPopup& dialog = DialogPopup::getInstance();
    dialog.reset();
    dialog.setWidth(form.width);
    dialog.setText(form.text);
    for (const auto& [id, width, height, layout] : form.buttons)
        dialog.addButton(std::make_shared<SimpleCustomBitmapButton>(id, width, height), id, layout);
    return dialog.display();
}

} // namespace

void dialogPage(GalleryPage& page) {
    constexpr std::string_view LEFT = DialogPopup::LAYOUT_LEFT, CENTER = DialogPopup::LAYOUT_CENTER,
                               RIGHT = DialogPopup::LAYOUT_RIGHT;
    const GameTexts& texts = ProjectSettings::getInstance().texts;
    const Form forms[] {
        {"Leave a map",
         400,
         texts.exitGameConfirmationText,
         {{"gameUI_notYet", 0, 32, LEFT}, {"gameUI_yesPlease", 0, 32, RIGHT}}},
        {"Buy something",
         400,
         "Are you sure you would like to buy Moon Guardians for 500 crowns?",
         {{"dialog_no", 124, 32, LEFT}, {"dialog_yes", 124, 32, RIGHT}}},
        {"Too few crowns",
         400,
         texts.message_notEnoughCrowns,
         {{"store_addCrowns", 124, 32, LEFT}, {"dialog_ok_alt", 124, 32, RIGHT}}},
        {"Too little energy",
         525,
         texts.notEnoughEnergyText,
         {{"gameInit_playForCodes", 138, 39, LEFT}, {"gameInit_buyEnergy", 138, 39, RIGHT}}},
        {"Notice", 400, texts.priceChangeText, {{"dialog_ok", 149, 57, CENTER}}},
        {"Nothing to choose", 400, texts.nothingSelectedText, {}},
    };

    DialogPopup& dialog = DialogPopup::getInstance();
    auto& answer = page.write(20, 180, "Nothing has been answered.", {.font = "Arial", .size = 16});
    // The listener writes to a text that belongs to this page, so the page keeps it.
    page.keep(dialog.on(DialogEvent::BUTTON_CLICK, [&answer, &dialog](DialogEvent& event) {
        answer.setText("Answered with " + event.buttonName);
        dialog.remove();
    }));
    // It closes with the page, but not when the page is filled anew in a window of another size.
    static std::weak_ptr<DialogPopup::Question> present;
    // The static pointer only watches; the click handlers below own the question. If handlers of
    // the earlier filling still live, lock() finds their question and the new ones share it.
    // Otherwise a new one is made.
    auto question = present.lock();
    if (!question) present = question = std::make_shared<DialogPopup::Question>();
    double x = 20, y = GalleryPage::TOP + 16;
    for (const Form& form : forms) {
        auto& button = page.addButton(x, y, form.name);
        // The form is copied, because the array is gone by the time of the click.
        page.onClick(button, [form, question] { *question = ask(form); });
        x += 200;
        // x runs through 20, 220 and 420; 620 ends the row, so three buttons stand in each.
        if (x < 600) continue;
        x = 20;
        y += 40;
    }
}
