#include "Figure.hpp"

#include "app/BrackleMain.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/painting/StagePainter.hpp"
#include "screens/shop/EditedService.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/LoginReceiver.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "walkthrough/StageContents.hpp"

#include <stdexcept>
#include <string>

// The crowns shop with 200 products in a window of 1600 by 1200. Each figure is the slowest frame, painting included,
// and its yardstick is the time that a frame may take.
namespace {

constexpr double FRAME = 1000. / 30; // Milliseconds.
// One frame lasts 1000 / 30 = 33.3 milliseconds, and the budget is that time rounded down.
constexpr double FRAME_BUDGET = 33;
constexpr std::size_t PRODUCT_COUNT = 200;

/// Every copy has an address of its own for its icon, so that the cache cannot help.
EditedService::Items manyProducts(const EditedService::Items& items) {
    EditedService::Items many;
    for (std::size_t i = 0; i < PRODUCT_COUNT; ++i) {
        // The remainder goes round the given items again: with 30 of them, copy 31 is made from
        // item 1. The list must hold at least one item, as the remainder of a division by zero is
        // undefined.
        const XmlNode& item = items[i % items.size()];
        const std::string icon = item.child("ItemArtHiResPath").text() + std::to_string(i);
        // The number goes behind the whole path, so "pie.png" becomes "pie.png31" in copy 31. The
        // Sku is replaced as well, so that copies of one item still differ.
        many.push_back(EditedService::with(item, {{"Sku", std::to_string(i)}, {"ItemArtHiResPath", icon}}));
    }
    return many;
}

/// Plays the action and a second after it, and returns the time of the slowest frame.
template <class Action> double slowestFrame(Device& device, StagePainter& painter, Action action) {
    const auto playFrame = [&] {
        device.run(FRAME);
        painter.paint(device.stage());
    };
    // The action is timed together with the first frame after it, so work done inside a tap counts
    // too.
    double slowest = bestOf(1, [&] {
        action();
        playFrame();
    });
    // Thirty frames of 1000 / 30 milliseconds make up the second. Later frames are watched because
    // an action may cause work that arrives after its own frame.
    for (int frame = 0; frame < 30; ++frame) slowest = std::max(slowest, bestOf(1, playFrame));
    return slowest;
}

void tap(Device& device, const std::string& name) {
    const Stage& stage = device.stage();
    // The factor makes doubles of the pixel counts, because braces refuse to narrow an int.
    const Rect window {stage.corner().x, stage.corner().y, 1. * stage.pixelWidth(), 1. * stage.pixelHeight()};
    const StageContents::Target target = StageContents(stage, window).findTarget(name, device.pointers());
    // A covered button ends the run with an exception, since a tap that lands elsewhere would
    // yield a figure for the wrong action.
    if (!target.obstacle.empty()) throw std::runtime_error(target.obstacle);
    device.pointers().press(Pointers::MOUSE, target.middle);
    device.pointers().release(Pointers::MOUSE, target.middle);
}

} // namespace

int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "shop")) return 0;
    Device::Options options = Device::quiet();
    options.width = 1600;
    options.height = 1200;
    EditedService service(options);
    // This must be set before the game asks for the catalogue, or the shop would show the unedited
    // one.
    service.editCatalogue = manyProducts;
    ProjectSettings::setSwitches(service.switches());
    Device device(service.options);
    device.stage().add<BrackleMain>(device.stage());
    device.run(10'000);
    BrackleRequester::makeLoginCall("demo", "biscuits", std::make_shared<LoginReceiver>());
    device.run(1000);
    CrownShopManager::getInstance().loadInventory(CROWN_SHOP_ID);
    device.run(1000);
    service.freezeCatalogue();

    StagePainter painter;
    // One painting ahead of the figures keeps the painter's very first frame out of the time for
    // opening.
    painter.paint(device.stage());
    const auto slowestAfterTaps = [&](std::initializer_list<const char*> names) {
        double slowest = 0;
        for (const char* name : names)
            slowest = std::max(slowest, slowestFrame(device, painter, [&] { tap(device, name); }));
        return slowest;
    };
    const double opening = slowestFrame(device, painter, [] { GameStateManager::getInstance().overlay(SHOP_STATE); });
    // The shop turns three pages forward before it turns one back, so there is a page to go back
    // to.
    const double paging = slowestAfterTaps({"nextPage", "nextPage", "nextPage", "previousPage"});
    const double tabs = slowestAfterTaps({"tabMAP", "tabTOWER", "tabCONSUMABLE"});
    // The order comes after paging and tabs have been timed, so that it weighs on the last figure
    // alone.
    service.standIn.order({"files", "late", "60"});
    const double waiting = slowestAfterTaps({"tabPET", "nextPage", "nextPage"});

    printFigure("shop", std::max({opening, paging, tabs, waiting}), FRAME_BUDGET, "all cores");
    printFigure("shop-open", opening, FRAME_BUDGET, "all cores");
    printFigure("shop-browse", std::max({paging, tabs, waiting}), FRAME_BUDGET, "all cores");
}
