#include "screens/tutorial/DialogStep.hpp"

#include "drawing/ArtDisplay.hpp"
#include "hud/GameUI.hpp"

#include <utility>

namespace {

SectionFraming framingOf(const DialogPage& page) {
    return {
        .dialogText = page.text,
        .gameUIVisible = page.hud != DialogPage::Hud::Hidden,
        .helpButtonVisible = page.hud == DialogPage::Hud::OffersHelp,
    };
}

} // namespace

DialogStep::DialogStep(IGameHost& game, DialogPage page)
    : AbstractTutorialSection(game, page.name, framingOf(page)), _page(std::move(page)) {}

void DialogStep::build() {
    if (_page.picture) {
        auto& picture = add<ArtDisplay>((artLibrary().*_page.picture)());
        picture.setPosition(_page.picturePlace.x, _page.picturePlace.y);
    }
    for (const auto& [landmark, callout] : _page.signs)
        _signposts.push_back(&add<Signpost>(landmark, callout, _game.gameUI()));

    const IButton& forward = addForwardButton(_page.forwardButton);
    if (_page.back == DialogPage::Back::Yes) addBackButton(&forward);
    if (passesTaps()) lockMenus();
}

void DialogStep::step() {
    for (Signpost* signpost : _signposts) signpost->update();
}

void DialogStep::tapped(Point tap) {
    if (passesTaps()) _game.gameUI().checkClick(tap);
}

bool DialogStep::passesTaps() const {
    return _page.hud == DialogPage::Hud::TakesTaps || _page.hud == DialogPage::Hud::OffersHelp;
}
