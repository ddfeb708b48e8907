#pragma once

#include "framework/AbstractGameState.hpp"
#include "gallery/GalleryPage.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Stage.hpp"

/// The one screen of the gallery: shows a page with the way up and to the pages beside it. The keys escape, left and
/// right do the same. What is higher than the screen moves with the keys up and down and with upright swipes.
class Gallery : public AbstractGameState {
public:
    static std::shared_ptr<Gallery> start(Stage& stage, std::string_view page); // As the game starts its first screen.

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
