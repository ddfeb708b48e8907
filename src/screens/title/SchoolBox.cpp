#include "screens/title/SchoolBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr double SILHOUETTE_ALPHA = 0.15;
constexpr double TEXT_MARGIN = 10;
constexpr double TEXT_MAX_HEIGHT = 50;
constexpr double NAME_MIDDLE = 41;
constexpr double NAME_LINE_SPACING = -3;
constexpr std::uint32_t INK = 0x3B2340;
constexpr TextStyle NAME_STYLE {.size = 20, .bold = true, .rgb = INK};
constexpr TextStyle LINE_STYLE {.size = 16, .rgb = INK};

} // namespace

SchoolBox::SchoolBox(std::shared_ptr<Clip> emptyArt, std::shared_ptr<Clip> selectedArt, Point iconMiddle)
    : _iconMiddle(iconMiddle), _emptyArt(add<ArtDisplay>(std::move(emptyArt))), _face(add<Container>()),
      _selectedArt(_face.add<ArtDisplay>(std::move(selectedArt))), _schoolArt(_face.add<Container>()),
      _ownerName(addLabel(_face, "", NAME_STYLE)) {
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
    write(_ownerName, onTwoLines(name), NAME_MIDDLE);
}

void SchoolBox::setSchool(std::string_view school, std::shared_ptr<Clip> silhouetteArt) {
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
    return addLabel(_face, "", LINE_STYLE);
}

void SchoolBox::write(TextField& field, std::string_view text, double middleY) const {
    field.setText(text);
    shrinkToFit(field, _selectedArt.width() - 2 * TEXT_MARGIN, TEXT_MAX_HEIGHT);
    center(field, {middleOf(_selectedArt).x, middleY});
}
