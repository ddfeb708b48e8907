/*
 * Loads each menu in a small window, enlarges the window and searches the whole display tree for
 * pictures that kept their old, coarser pixels. The search returns the names of the offenders, so
 * an empty text means success and a failure says which pictures to look at.
 */
#include "platform/display/BitmapDisplay.hpp"
#include "screens/RunningGame.hpp"
#include "screens/shop/EditedService.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/LoginReceiver.hpp"

namespace {

/// After so many milliseconds a screen has fetched and drawn all that it shows.
constexpr double LOADING_TIME = 3000;

/// Names the visible pictures that were drawn with fewer pixels than the window has for them.
std::string blurredPicturesIn(const DisplayObject& object) {
    // A hidden or fully transparent container hides its children too, so the whole branch is
    // skipped.
    if (!object.visible() || object.alpha() == 0) return "";
    std::string names;
    if (const auto* container = dynamic_cast<const Container*>(&object)) {
        for (int i = 0; i < container->childCount(); ++i) names += blurredPicturesIn(*container->childAt(i));
    }
    const auto* display = dynamic_cast<const BitmapDisplay*>(&object);
    const Picture picture = display ? display->bitmap() : nullptr;
    // A picture one pixel wide counts as a plain colour, which can be stretched without looking
    // blurred.
    const bool isPlainColor = picture && picture->pixelWidth() == 1;
    if (picture && !isPlainColor && picture->density() < drawingScale()) names += describe(object) + "; ";
    return names;
}

} // namespace

TEST(Resize, LeavesNoBlurredPictureOnTheMenus) {
    EditedService service;
    RunningGame game(service.options, service.switches());
    BrackleRequester::makeLoginCall("demo", "biscuits", std::make_shared<LoginReceiver>());
    game.settle();
    // The screen must finish loading while the window is small; otherwise its pictures would be
    // drawn for the large window from the start and the test would prove nothing. The last step
    // shrinks the window again for the next screen.
    const auto expectSharpInLargerWindow = [&] {
        game.device.run(LOADING_TIME);
        game.device.resizeWindow(1280, 960);
        game.settle();
        EXPECT_EQ(blurredPicturesIn(game.device.stage()), "") << game.screen();
        game.device.resizeWindow(640, 480);
    };

    game.device.resizeWindow(640, 480);
    game.tap("titleScreen_play");
    expectSharpInLargerWindow();
    for (const std::string_view overlay :
         {SHOP_STATE, CHOOSE_SNACK_STATE, BUY_SNACKS_STATE, BUY_ENERGY_STATE, SELECT_PET_STATE, SELECT_PLAYER_STATE}) {
        game.open(overlay);
        ASSERT_EQ(game.screen(), overlay);
        expectSharpInLargerWindow();
        game.tap("close");
    }
}
