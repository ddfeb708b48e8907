/*
 * Starts the game without a window, unlocks the maps, and times the frames after a tap on the
 * title screen's button and after each turn to the next world. A tap is an event sent to a display
 * object that is found by its name. The game must have reached the title screen before the first
 * tap, and each later tap needs the screen that the one before it opened.
 */
#include "Figure.hpp"

#include "app/BrackleMain.hpp"
#include "platform/device/Device.hpp"
#include "platform/painting/StagePainter.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/MapLibrary.hpp"

#include <stdexcept>
#include <string>
#include <vector>

// The map selection in a window of 1600 by 1200, with all maps unlocked. Each figure is the slowest frame, painting
// included, and its yardstick is the time that it may take.
namespace {

constexpr double FRAME = 1000. / 30; // Milliseconds, as the budgets.
constexpr double OPENING_BUDGET = 150;
constexpr double FRAME_BUDGET = 33;

// Searches depth first, starting with the object itself, and returns the first match in the order
// of the children. The result is null when nothing has the name.
DisplayObject* find(DisplayObject& object, std::string_view name) {
    if (object.name() == name) return &object;
    const auto* container = dynamic_cast<Container*>(&object);
    for (int i = 0; container && i < container->childCount(); ++i) {
        if (DisplayObject* found = find(*container->childAt(i), name)) return found;
    }
    return nullptr;
}

void unlockEverything() {
    const MapLibrary& maps = MapLibrary::getInstance();
    std::vector<GameInventoryItemData> packs;
    // Each world's id serves as the sku of an owned item.
    for (const World& world : maps.worlds()) packs.push_back({.sku = world.worldId, .quantity = 1});
    LoginInformation::getInstance().forceInventory(packs);
    LoginInformation::getInstance().setMapsCompleted(maps.mapDebugNames());
}

/// Taps a button, plays two seconds and returns the time of the slowest frame.
double slowestFrameAfterTap(Device& device, StagePainter& painter, std::string_view name) {
    DisplayObject* button = find(device.stage(), name);
    if (!button) throw std::runtime_error("nothing is named " + std::string(name));
    // Sent before the clock starts, so whatever listeners do during the send itself is not part of
    // the first frame.
    button->send(PointerEvent(EventType::CLICK, Bubbles::Yes));

    const auto playFrame = [&] {
        device.run(FRAME);
        painter.paint(device.stage());
    };
    double slowest = 0;
    // 60 frames of a thirtieth of a second make the two seconds. bestOf with one run is just a
    // stopwatch here; the maximum is taken outside it.
    for (int frame = 0; frame < 60; ++frame) slowest = std::max(slowest, bestOf(1, playFrame));
    return slowest;
}

} // namespace

int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "turn-world")) return 0;
    ProjectSettings::setSwitches({.serverTesting = true, .reportServerRequests = false});
    Device::Options options = Device::quiet();
    options.width = 1600;
    options.height = 1200;
    Device device(options);
    device.stage().add<BrackleMain>(device.stage());
    device.run(10'000);

    unlockEverything();
    StagePainter painter;
    // Painting once beforehand keeps the painter's first frame out of the opening figure.
    painter.paint(device.stage());
    const double opening = slowestFrameAfterTap(device, painter, "titleScreen_playFirstTime");

    double turning = 0;
    // One tap fewer than there are worlds: five worlds take four taps. With a single world there
    // is none, and the figure stays 0.
    for (std::size_t world = 1; world < MapLibrary::getInstance().worlds().size(); ++world)
        turning = std::max(turning, slowestFrameAfterTap(device, painter, "nextWorld"));
    printFigure("turn-world-open", opening, OPENING_BUDGET, "all cores");
    printFigure("turn-world", turning, FRAME_BUDGET, "all cores");
}
