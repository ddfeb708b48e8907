#pragma once

#include "screens/tutorial/AbstractTutorialSection.hpp"
#include "screens/tutorial/Signpost.hpp"

#include <string_view>
#include <vector>

/// What one step that only explains shows.
struct DialogPage {
    enum class Back { No, Yes };
    /// Whether the heads-up display lies over the dimmed map, and what it does there.
    enum class Hud { Hidden, Shown, TakesTaps, OffersHelp };
    struct Sign {
        Landmark landmark;
        ArtGetter callout = nullptr;
    };

    std::string_view name;
    std::string_view text;
    std::string_view forwardButton = "tutorial_next";
    Back back = Back::Yes;
    Hud hud = Hud::Hidden;
    ArtGetter picture = nullptr;
    /// The top left corner of the picture.
    Point picturePlace {};
    std::vector<Sign> signs {};
};

/// A step in which Quillby explains something, with a picture and arrows. It changes nothing in the game.
class DialogStep : public AbstractTutorialSection {
public:
    DialogStep(IGameHost& game, DialogPage page);

private:
    void build() override;
    void step() override;
    void tapped(Point tap) override;
    void released() override { _signposts.clear(); }
    bool passesTaps() const;

    const DialogPage _page;
    std::vector<Signpost*> _signposts;
};
