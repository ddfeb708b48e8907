#include "screens/tutorial/QuillbyBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double BOTTOM = PLAY_HEIGHT - 20;
/// The white part of the art.
constexpr Rect TEXT_AREA {137, 49, 440, 80};
constexpr TextStyle TEXT_STYLE {.size = 15, .bold = true};
constexpr double LINE_SPACING = -2;

} // namespace

QuillbyBox::QuillbyBox(std::string_view text) {
    setName("quillby");
    add<ArtDisplay>(artLibrary().quillbyDialogBox());
    centerX(*this);
    setY(BOTTOM - height());

    _text = &addParagraph(*this, "", TEXT_STYLE, TEXT_AREA.width);
    TextFormat format = TEXT_STYLE.format();
    format.lineSpacing = LINE_SPACING;
    _text->setDefaultFormat(format);
    _text->setX(TEXT_AREA.x);
    setText(text);
}

void QuillbyBox::setText(std::string_view text) {
    setVisible(!text.empty());
    _text->setText(text);
    centerY(*_text, TEXT_AREA.y + TEXT_AREA.height / 2);
}
