#pragma once

#include "framework/AbstractGameState.hpp"
#include "gallery/GalleryPage.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Stage.hpp"

/// The gallery's only screen. It shows one page, with links to its parent and its neighbours, which the keys escape,
/// left and right follow too. A long page scrolls with the keys up and down and with vertical swipes.
class Gallery : public AbstractGameState {
public:
    /// Shows the gallery on the stage, in the way the game starts its first screen.
    static std::shared_ptr<Gallery> start(Stage& stage, std::string_view page);

    explicit Gallery(Stage& stage);
    std::string_view pageName() const;

    void display(std::string_view page, bool quick = false) override;
    void update(double offset) override;

private:
    void layOut();
    void fill();
    void scroll(int screens);
    void handleKey(int code);

    Stage& _stage;
    BitmapDisplay& _paper;
    const struct PageEntry* _entry = nullptr;
    std::shared_ptr<GalleryPage> _page;
    Listenings _listenings;
};
