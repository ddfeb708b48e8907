/*
 * Writes the same sample in several fonts, each plain and bold in two sizes, and ends with a text
 * that mixes styles by markup.
 */
#include "gallery/pages/Pages.hpp"

void fontsPage(GalleryPage& page) {
    constexpr std::string_view SAMPLE = "Quizzical monsters jog by: 0123456789 é ä ’ “ ” – $%&?!";
    double y = GalleryPage::TOP;
    for (const std::string_view font : {"Arial", "Verdana", "_embedComicSans", ""}) {
        // The empty name asks for no particular font, so its label says "(default)"; the labels
        // themselves are in Arial.
        page.write(16, y, font.empty() ? "(default)" : font, {.font = "Arial", .size = 10, .rgb = 0x707070});
        y += 14;
        for (const bool bold : {false, true})
            for (const double size : {11, 16})
                y += page.write(16, y, SAMPLE, {.font = std::string(font), .size = size, .bold = bold}).height() - 2;
        y += 8;
    }

    auto& markup = page.write(16, y, "", {.font = "Arial", .size = 14});
    markup.setMarkup("<b>Markup</b> may be <i>slanted</i>, <u>underlined</u>, "
                     "<font color='#c03020' size='20'>large</font> and <font face='_embedComicSans'>funny</font>.");
}
