/*
 * Gives the display tests a quiet device, a mixer that counts and, in HudFixture, a battle with
 * its GameUI. Input reaches the display through tap() and drag(), its callbacks write into calls,
 * and the tests read that list, the named objects on the stage and the count of sounds.
 * HudPieceFixture comes first, since the battle and the display are built on the device and
 * definitions it sets up.
 */
#pragma once

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Random.hpp"
#include "battle/Battle.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "hud/GameUI.hpp"
#include "platform/device/Device.hpp"
#include "settings/CacheCategories.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include "support/CountingMixer.hpp"

#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

/// The object of that name which is not hidden, or null.
inline DisplayObject* findShown(DisplayObject& root, std::string_view name) {
    // A hidden object hides everything below it, so the search stops here. Otherwise it goes depth
    // first, a parent before its children, and the first match wins.
    if (!root.visible()) return nullptr;
    if (root.name() == name) return &root;
    const auto* container = dynamic_cast<Container*>(&root);
    for (int i = 0; container && i < container->childCount(); ++i) {
        if (DisplayObject* found = findShown(*container->childAt(i), name)) return found;
    }
    return nullptr;
}

/// Sets up what the pieces of the display need: the cache, the sounds, the dialog and the definitions.
struct HudPieceFixture : testing::Test {
    // Runs after the members are built, so the device is there before the shared instances are
    // filled. The last call drops whatever was counted so far, and a test starts from 0.
    HudPieceFixture() {
        for (const std::string_view category : CACHE_CATEGORIES)
            BitmapCacheManager::getInstance().addCategory(category);
        artLibrary().registerSounds();
        SoundManager::getInstance().setVolume(1);
        ButtonDescriptorLibrary::getInstance().parseButtons(BrackleLibraryProxy::buttonDefinitions());
        DialogPopup::getInstance().initialize(400, 200);
        DialogPopup::getInstance().setAutosize(true);
        DialogPopup::getInstance().registerDisplayContainer(stage);
        loadDefinitions();
        soundsHeard();
    }

    void pointAt(Point point) { device.pointers().move(Pointers::MOUSE, point); }

    /// The number of sounds that have been started since this was last called.
    int soundsHeard() { return std::exchange(mixer->played, 0); }

    // Sets the output up before handing it over. The fixture keeps its own pointer to the same
    // mixer, and reads the count from that.
    static Device::Options withSound(std::shared_ptr<CountingMixer> output) {
        output->setHasDevice(true);
        Device::Options options = Device::quiet();
        options.soundOutput = std::move(output);
        return options;
    }

    // The order matters: the device is made from the mixer, and the stage is taken from the
    // device.
    std::shared_ptr<CountingMixer> mixer = std::make_shared<CountingMixer>();
    Device device {withSound(mixer)};
    Stage& stage = device.stage();
};

/// The display over a battle on the first map. Its callbacks write down their calls.
struct HudFixture : HudPieceFixture {
    using Calls = std::vector<std::string>;

    HudFixture() {
        // Names the call by the state before the change, then flips it and tells the display, as a
        // game would. Without ui.pause() the display would not learn that its own button had
        // worked.
        ui.pauseCallback = [this] {
            calls.push_back(isPaused ? "resume" : "pause");
            isPaused = !isPaused;
            ui.pause(isPaused);
        };
        ui.speedUpCallback = [this](bool isOn) { calls.push_back(isOn ? "fast" : "normal"); };
        ui.megabombCallback = [this](double strength) { calls.push_back("bomb " + toText(strength)); };
        ui.helpCallback = note("help");
        ui.gameExitCallback = note("exit");
        ui.replayMapCallback = note("restart");
        ui.foodShieldCallback = note("shield");
        ui.instantUpgradeCallback = note("instantUpgrade");
        ui.populatePurchaseMenu(battle.map().towerList());
    }

    // layer and ui belong to the stage, which outlives this class's members. Removing them here,
    // while battle and calls still exist, keeps them from outliving what they refer to.
    ~HudFixture() override { stage.removeChildren(); }

    // Keeps its own copy of the text, so it may be given a temporary.
    std::function<void()> note(std::string call) {
        return [this, call] { calls.push_back(call); };
    }
    // Returns the calls and leaves the list empty for the next round of a test.
    Calls takeCalls() { return std::exchange(calls, {}); }

    bool shows(std::string_view name) { return findShown(stage, name) != nullptr; }
    /// Where the object is on the stage.
    Rect areaNamed(std::string_view name) {
        const DisplayObject* object = findShown(stage, name);
        // Fails with the name that was looked for, rather than through a null pointer.
        if (!object) throw std::runtime_error("nothing shown is named " + std::string(name));
        return object->matrixToStage().boxOf(object->ownBounds());
    }

    // Moves the pointer first, then asks the display as the map would, in the layer's own
    // coordinates: in a layer at the origin with scale 2, stage point (611, 24) becomes (305.5,
    // 12). Returns whether the tap was taken.
    bool tap(Point point) {
        pointAt(point);
        return ui.checkClick(layer.toLocal(point));
    }
    bool tap(std::string_view name) {
        const Rect area = areaNamed(name);
        return tap(Point {area.x + area.width / 2, area.y + area.height / 2});
    }

    // checkClick() is asked while the pointer is still pressed, so the place where the press began
    // is not yet given up. The release afterwards leaves the pointer free for the next drag.
    bool drag(Point from, Point to) {
        device.pointers().press(Pointers::MOUSE, from);
        pointAt(to);
        const bool isTaken = ui.checkClick(layer.toLocal(to));
        device.pointers().release(Pointers::MOUSE, to);
        return isTaken;
    }

    // A dt of 0 still runs that many updates, which suits what is counted in frames.
    void update(int frames, double dt = 1) {
        for (int i = 0; i < frames; ++i) ui.update(dt);
    }
    /// The display and the battle, in the order of a frame of play.
    void play(int frames) {
        // The display goes first, so it sees the battle as the frame before left it.
        for (int i = 0; i < frames; ++i) {
            ui.update(1);
            battle.update(1);
        }
    }

    // The place must lie within the grid, as the result is used without a test.
    const AbstractMapTile& tile(int column, int row) const { return *battle.map().getGridSpot(column, row); }
    static Point corner(const AbstractMapTile& tile) { return {1. * tile.x(), 1. * tile.y()}; }
    // Works by the difference: from 150 to 100 it adds -50. Lowering therefore counts as a payment
    // and is heard as one.
    void setSilver(int silver) { battle.addSilver(silver - battle.silver()); }

    // A fixed seed makes each test repeatable. The members below build on one another in this
    // order: the battle takes random, and the display takes the battle and the layer.
    Random random {1};
    std::shared_ptr<Battle> sharedBattle = std::make_shared<Battle>(*MapLibrary::getInstance().mapAt(0), random);
    Battle& battle = *sharedBattle;
    Container& layer = stage.add<Container>();
    GameUI& ui = stage.add<GameUI>(sharedBattle, layer);
    Calls calls;
    bool isPaused = false;
};
