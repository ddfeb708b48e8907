#include "downloads/DLCLoader.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "downloads/DownloadTest.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/SharedObjectManager.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/RecordNames.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include <algorithm>

namespace {

using Paths = std::vector<std::string>;

// Purchases as plain data that a test fills in. An item may have several paths and a path may
// belong to several items, so one missing file can mark more than one item.
struct Purchases : IPurchasedArt {
    struct Item {
        std::string name;
        Paths paths;
        bool failed = false;
    };
    std::vector<Item> items;
    // Set together with an item's own flag, but a test can also set it alone to imitate an earlier
    // failure.
    bool failed = false;

    Paths assetPaths() const override {
        Paths all;
        for (const Item& item : items) all.insert(all.end(), item.paths.begin(), item.paths.end());
        return all;
    }
    void flagInventoryGraphicLoadError(std::string_view path) override {
        // A path that no item lists changes nothing.
        for (Item& item : items)
            if (std::ranges::find(item.paths, path) != item.paths.end()) failed = item.failed = true;
    }
    bool displayInventoryGraphicErrorNotification() const override { return failed; }
    Paths getInventoryErrorNames() const override {
        Paths names;
        // Putting each name in front returns them in reverse: Blossom World and Tumble Town come
        // out as Tumble Town, Blossom World. The dialog test below expects them in the order of
        // the items again.
        for (const Item& item : items)
            if (item.failed) names.insert(names.begin(), item.name);
        return names;
    }
};

struct DLCLoaderTest : DownloadTest {
    DLCLoaderTest() {
        // Each sample is answered under three addresses with the same art, so the tests can tell
        // versions apart by the requests alone.
        for (const char* const sample : {"ek", "beast", "pet"})
            for (const char* const version : {"", "?v=1", "?v=2"})
                server.answer("/" + std::string(sample) + ".svgz" + version, {package(sample)});
    }

    // Makes a fresh loader for one call and waits for its end. The listener is in place before the
    // call because COMPLETE may come inside it.
    template <class Call> void run(Call call) {
        DLCLoader loader(purchases);
        int completions = 0;
        const Listening end = loader.on(EventType::COMPLETE, [&] { ++completions; });
        call(loader);
        runUntil([&] { return completions > 0; });
        // Goes on for a while after the first COMPLETE, so that a second one would be counted too.
        device.run(100);
        EXPECT_EQ(completions, 1);
    }

    static Paths storedPaths() {
        Paths paths;
        const auto record = SharedObjectManager::getInstance().getSharedObject(SHARED_OBJECT_LOGGED_OUT_DATA);
        // No list yet means no paths. Each entry in the list has to be a string.
        if (const auto* const list = record->get("storedOfflineContentPaths").as<RecordValue::List>())
            for (const RecordValue& path : *list) paths.push_back(*path.as<std::string>());
        return paths;
    }

    Purchases purchases;
    BrackleLibraryProxy& library = artLibrary();
};

TEST_F(DLCLoaderTest, HandsOverWhatCameUnderTheNamesThatTheGameAsksFor) {
    run([](DLCLoader& loader) { loader.load({"/ek.svgz?v=1", "", "/beast.svgz?v=2"}); });
    // Files are fetched from the last path to the first, and the empty path is passed over without
    // a request.
    EXPECT_EQ(requests(), (Paths {"/beast.svgz?v=2", "/ek.svgz?v=1"}));

    const auto beast = library.getEnemy("beast");
    EXPECT_EQ(beast->frameCount(), 20);
    // Asking twice gives the same object, not a second copy.
    EXPECT_EQ(library.getEnemy("beast"), beast);
    EXPECT_EQ(library.getMapBackground("ek")->name(), "ek_map");
    for (const std::string direction : {"horizontal", "vertical", "intersection"})
        EXPECT_EQ(library.getMapPath("ek", direction)->name(), "ek_" + direction);
    for (int prop = 1; prop <= 9; ++prop)
        EXPECT_EQ(library.getMapTile("ek", prop)->name(), "ek_prop_" + std::to_string(prop));
    // The background has been taken out of the package it came in, so the caller can place it
    // anywhere.
    EXPECT_EQ(library.getMapBackground("ek")->parent(), nullptr);
}

TEST_F(DLCLoaderTest, EndsAtOnceWhenThereIsNothingToLoad) {
    purchases.items = {{"Lost", {""}, true}};
    purchases.failed = true; // Which is no reason to speak of it now.
    DLCLoader loader(purchases);
    int completions = 0;
    const Listening end = loader.on(EventType::COMPLETE, [&] { ++completions; });
    // The device never runs in this test, so all three COMPLETE events must come from inside the
    // calls. The only item has an empty path, which leaves loadAll with nothing to fetch either.
    loader.load({});
    loader.loadAll();
    loader.restoreOfflineGraphics();
    EXPECT_EQ(completions, 3);
}

TEST_F(DLCLoaderTest, LoadsWhatThePlayerOwnsAndLaterTheLatestOfEachFile) {
    purchases.items = {{"World", {"/ek.svgz?v=1", "/pet.svgz"}}, {"Monster", {"/beast.svgz"}}};
    run([](DLCLoader& loader) { loader.loadAll(); });
    EXPECT_EQ(requests(), (Paths {"/beast.svgz", "/pet.svgz", "/ek.svgz?v=1"}));
    run([](DLCLoader& loader) { loader.load({"/beast.svgz", "/ek.svgz?v=2"}); });
    // A path without a version is fetched again, though the same file came a moment ago.
    EXPECT_EQ(requests(), (Paths {"/ek.svgz?v=2", "/beast.svgz"}));
    // Paths are kept in the order in which they were loaded, and the second load of beast adds no
    // second entry. Both versions of ek stay in the list; the restore picks between them.
    EXPECT_EQ(storedPaths(), (Paths {"/beast.svgz", "/pet.svgz", "/ek.svgz?v=1", "/ek.svgz?v=2"}));

    run([](DLCLoader& loader) { loader.restoreOfflineGraphics(); });
    EXPECT_EQ(requests(), (Paths {"/pet.svgz", "/beast.svgz"})); // The device has the latest world.

    run([](DLCLoader& loader) { loader.load({"/ek.svgz?v=1"}); }); // The service has gone back to the old one.
    // Only one version of a file is kept on the device, so version 1 has to be fetched again after
    // version 2 replaced it.
    EXPECT_EQ(requests(), Paths {"/ek.svgz?v=1"});
    run([](DLCLoader& loader) { loader.restoreOfflineGraphics(); });
    // The version loaded last counts as the latest, not the one with the highest number. Otherwise
    // the restore would ask for version 2 again.
    EXPECT_EQ(std::ranges::count(requests(), "/ek.svgz?v=2"), 0);
}

TEST_F(DLCLoaderTest, GoesOnAfterAFailureAndNotesIt) {
    server.answer("/page.svgz", {"<html>Sorry</html>"});
    // The last two paths have no slash in front. They never show up among the server's requests,
    // but are noted as failures like the others.
    const Paths bad {"/missing.svgz", "/page.svgz", "0.example/ek.svgz", "@elsewhere.example/ek.svgz"};
    run([&](DLCLoader& loader) {
        Paths paths = bad;
        paths.insert(paths.begin(), {"/pet.svgz", "/missing.svgz"}); // Two items share the file that is missing.
        loader.load(paths);
    });
    // Of six paths three reach the server: the missing file is asked for once although it is
    // listed twice.
    EXPECT_EQ(requests(), (Paths {"/page.svgz", "/missing.svgz", "/pet.svgz"}));
    EXPECT_EQ(storedPaths(), Paths {"/pet.svgz"});
    Paths notes;
    // Notes are expected in reverse, as the paths are worked through from the end, with one note
    // for each bad path.
    for (const std::string& path : bad) notes.insert(notes.begin(), "DLC_ART_NOT_DOWNLOADED: " + server.address(path));
    EXPECT_EQ(log, notes);
}

TEST_F(DLCLoaderTest, TellsThePlayerWhatLacksItsArt) {
    library.registerSounds();
    ButtonDescriptorLibrary::getInstance().parseButtons(BrackleLibraryProxy::buttonDefinitions());
    BitmapCacheManager::getInstance().addCategory(CACHE_UI);
    DialogPopup& dialog = DialogPopup::getInstance();
    dialog.initialize(400, 200);
    dialog.setAutosize(true);
    dialog.registerDisplayContainer(device.stage());
    // Moves the dialog on by one step at each frame while the device runs.
    const Listening frames = device.stage().on(EventType::FRAME, [&] { dialog.update(1); });
    purchases.items = {{"Blossom World", {"/a.svgz"}}, {"Beast", {"/beast.svgz"}}, {"Tumble Town", {"/b.svgz"}}};

    DLCLoader loader(purchases);
    int completions = 0;
    const Listening end = loader.on(EventType::COMPLETE, [&] { ++completions; });
    loader.loadAll();
    runUntil([&] { return dialog.open(); });
    device.run(1000);
    // With the dialog open, COMPLETE waits for the player, even after another 1000 of device time.
    EXPECT_EQ(completions, 0);
    // Beast is not named, since its file did come.
    EXPECT_TRUE(dialog.text().ends_with("following assets:\nBlossom World\nTumble Town\n")) << dialog.text();
    // The button lies 40 above the lower edge of a dialog centred at 320, 240: with a height of
    // 200 that is y = 300.
    const Point okButton {320, 240 + dialog.height() / 2 - 40};
    device.pointers().press(1, okButton);
    device.pointers().release(1, okButton);
    runUntil([&] { return !dialog.open(); });
    EXPECT_EQ(completions, 1);
}

} // namespace
