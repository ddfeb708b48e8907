/*
 * Draws a framed card as two layers, of which setSelected() shows one: the empty art, or a face
 * with the frame, the school's art and the texts. The setters write to the face whether or not it
 * is visible, so a box can be filled before it is selected. Text passes through write(), which
 * sets it and then fits it into a strip around a given middle height.
 */
#include "screens/title/SchoolBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr double SILHOUETTE_ALPHA = 0.15;
constexpr double TEXT_MARGIN = 10;
constexpr double NAME_MIDDLE = 41;
constexpr double NAME_HEIGHT = 50;
constexpr double NAME_LINE_SPACING = -3;
constexpr double LINE_HEIGHT = 23;
constexpr std::uint32_t INK = 0x3B2340;
constexpr TextStyle NAME_STYLE {.size = 20, .bold = true, .rgb = INK};
constexpr TextStyle LINE_STYLE {.size = 16, .rgb = INK};

} // namespace

// The members are initialised in the order of their declaration, and that order matters: the face
// must exist before its children, and addText() measures _selectedArt.
SchoolBox::SchoolBox(std::shared_ptr<Clip> emptyArt, std::shared_ptr<Clip> selectedArt, Point iconMiddle)
    : _iconMiddle(iconMiddle), _emptyArt(add<ArtDisplay>(std::move(emptyArt))), _face(add<Container>()),
      _selectedArt(_face.add<ArtDisplay>(std::move(selectedArt))), _schoolArt(_face.add<Container>()),
      _ownerName(addText(NAME_STYLE)) {
    TextFormat format = NAME_STYLE.format();
    format.lineSpacing = NAME_LINE_SPACING;
    _ownerName.setDefaultFormat(format);
    setSelected(false);
}

void SchoolBox::setSelected(bool selected) {
    _face.setVisible(selected);
    _emptyArt.setVisible(!selected);
}

void SchoolBox::setOwnerName(std::string_view name) {
    write(_ownerName, onTwoLines(name), NAME_MIDDLE, NAME_HEIGHT);
}

void SchoolBox::setSchool(std::string_view school, std::shared_ptr<Clip> silhouetteArt) {
    // The old art goes first, or a second call would pile a new school on the former one.
    _schoolArt.removeChildren();
    if (silhouetteArt) {
        auto& silhouette = _schoolArt.add<ArtDisplay>(std::move(silhouetteArt));
        silhouette.setAlpha(SILHOUETTE_ALPHA);
        center(silhouette, middleOf(_selectedArt));
    }
    if (BrackleLibraryProxy::knows(TOWER_ICONS, school)) {
        auto& icon = _schoolArt.add<ArtDisplay>(artLibrary().getTowerIcon(school));
        icon.setName("schoolIcon");
        center(icon, _iconMiddle);
    }
}

TextField& SchoolBox::addLine() {
    return addText(LINE_STYLE);
}

TextField& SchoolBox::addText(const TextStyle& style) {
    // Leaves the margin free on both sides: a frame 200 wide gives a field of 180.
    return addParagraph(_face, "", style, _selectedArt.width() - 2 * TEXT_MARGIN);
}

void SchoolBox::writeLine(TextField& line, std::string_view text, double middleY) const {
    write(line, text, middleY, LINE_HEIGHT);
}

void SchoolBox::write(TextField& field, std::string_view text, double middleY, double height) const {
    field.setText(text);
    // The strip is centred on middleY: the name, 50 high around 41, gets 16 to 66.
    fitInto(field, {TEXT_MARGIN, middleY - height / 2, field.width(), height});
}
