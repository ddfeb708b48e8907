#include "screens/selection/overlays/CardParts.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Strings.hpp"
#include "drawing/ArtDisplay.hpp"
#include "widgets/FittedText.hpp"

namespace {

constexpr double HEADER_DROP = 4;
constexpr double SELECT_WIDTH = 131;
constexpr double SELECT_HEIGHT = 54;
constexpr double SELECT_MARGIN = 9;

} // namespace

void addCardText(Container& page, std::string_view text, const TextStyle& style, const Rect& area) {
    fitInto(addParagraph(page, text, style, area.width), area);
}

void addSchoolIcon(Container& page, std::string_view school, Point middle) {
    const std::string key = lowerCase(school);
    if (!BrackleLibraryProxy::knows(TOWER_ICONS, key)) return;
    auto& icon = page.add<ArtDisplay>(artLibrary().getTowerIcon(key));
    icon.setName("schoolIcon");
    center(icon, middle);
}

void addHeader(Container& view, std::shared_ptr<const DisplayObject> art, const Rect& panel) {
    center(view.add<ArtDisplay>(std::move(art)), {SCREEN_CENTER.x, panel.y + HEADER_DROP});
}

IButton& addSelectButton(
    ButtonGroup& buttons, Container& parent, std::string_view id, const Rect& panel, ButtonGroup::Action action) {
    IButton& button = buttons.add(parent, id, SELECT_WIDTH, SELECT_HEIGHT, std::move(action), {.clickSound = NO_SOUND});
    button.setPosition(panel.right() - SELECT_MARGIN - SELECT_WIDTH, panel.bottom() - SELECT_MARGIN - SELECT_HEIGHT);
    return button;
}
