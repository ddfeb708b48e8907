/*
 * Checks the handler that brings art from the device's storage or the network and reports the
 * result by an event. A load looks for a current stored copy first, then asks the server, and
 * stores what turns out to be good art. The handler also remembers the last art it made, which
 * lets it repeat a load without either source. Events come only once the device runs, never inside
 * the call, and the fixture writes them down as letters.
 */
#include "downloads/StoredAssetHandler.hpp"

#include "base/Gzip.hpp"
#include "downloads/DownloadTest.hpp"
#include "downloads/LoadedAssetStorage.hpp"

namespace {

using Paths = std::vector<std::string>;

struct StoredAssetHandlerTest : DownloadTest {
    std::shared_ptr<StoredAssetHandler> makeHandler() {
        auto handler = std::make_shared<StoredAssetHandler>();
        // Each event adds a letter instead of setting a flag, so a doubled or mixed report shows
        // as "cc" or "ci".
        listenings.on(*handler, EventType::COMPLETE, [this] { heard += 'c'; });
        listenings.on(*handler, EventType::IO_ERROR, [this] { heard += 'i'; });
        listenings.on(*handler, EventType::SECURITY_ERROR, [this] { heard += 's'; });
        return handler;
    }

    // The first letter of its event.
    std::string load(StoredAssetHandler& handler, const std::string& url) {
        heard.clear();
        handler.load(url);
        EXPECT_EQ(heard, "") << "inside the call";
        // Art from an earlier load is gone as soon as a new load begins.
        EXPECT_EQ(handler.content(), nullptr);
        runUntil([this] { return !heard.empty(); });
        // Waits on after the first event, to catch any that should not follow.
        device.run(100);
        return heard;
    }

    Listenings listenings;
    std::string heard;
};

TEST_F(StoredAssetHandlerTest, AsksTheNetworkOnlyForVersionsThatTheDeviceLacks) {
    // An address without a version is fetched each time. It also replaces the stored copy of the
    // same name, which is why version 2 has to be fetched again at the end.
    const struct {
        std::string path;
        bool isFetched;
    } loads[] {{"/pack?v=1", true}, {"/pack?v=1", false}, {"/pack?v=2", true}, {"/pack?v=2", false},
               {"/pack", true},     {"/pack", true},      {"/pack?v=2", true}};
    for (const auto& [path, isFetched] : loads) {
        server.answer(path, {package("snacks")});
        // A handler that was used before could answer from its own memory and hide what the
        // storage does.
        const auto handler = makeHandler(); // As a later run would have it.
        EXPECT_EQ(load(*handler, server.address(path)), "c");
        ASSERT_TRUE(handler->content());
        EXPECT_EQ(handler->content()->childCount(), 4);
        EXPECT_EQ(requests(), isFetched ? Paths {path} : Paths {}) << path;
    }
}

TEST_F(StoredAssetHandlerTest, KeepsGoodArtWhenSomethingElseComes) {
    server.answer("/pack?v=1", {package("pet")});
    server.answer("/pack?v=2", {"<html>Sorry</html>"});
    // Good art under a failing status still counts as a failure.
    server.answer("/pack?v=3", {package("pet"), 500});
    // Fifty million spaces pack into a small answer but unpack to a huge text, and the load has to
    // end in an error.
    server.answer("/pack?v=4", {gzip(std::string(50'000'000, ' '))});
    server.answer("/pack?v=5", {"", 302, {{"Location", "https://elsewhere.example/"}}});
    const auto handler = makeHandler();
    EXPECT_EQ(load(*handler, server.address("/pack?v=1")), "c");
    EXPECT_EQ(load(*handler, server.address("/pack?v=2")), "i");
    EXPECT_EQ(load(*handler, server.address("/pack?v=3")), "i");
    EXPECT_EQ(load(*handler, server.address("/pack?v=4")), "i");
    EXPECT_EQ(load(*handler, server.address("/pack?v=5")), "s");
    EXPECT_EQ(requests().size(), 5U);
    // The failures have touched neither the stored file nor its version, so a new handler finds
    // version 1 without a request.
    EXPECT_EQ(load(*makeHandler(), server.address("/pack?v=1")), "c");
    EXPECT_EQ(requests(), Paths {});
}

TEST_F(StoredAssetHandlerTest, FetchesADamagedCopyAnewTheNextTime) {
    const std::string url = server.address("/pack?v=1");
    LoadedAssetStorage::getInstance().storeAsset(url, "damaged");
    server.answer("/pack?v=1", {package("pet")});
    const auto handler = makeHandler();
    // The stored copy is tried first and fails without falling back on the network. The failure
    // also discards it, so the second load has to fetch.
    EXPECT_EQ(load(*handler, url), "i");
    EXPECT_EQ(requests(), Paths {});
    EXPECT_EQ(load(*handler, url), "c");
    EXPECT_EQ(requests().size(), 1U);
}

TEST_F(StoredAssetHandlerTest, MakesTheLastArtAgainWithoutTheNetwork) {
    const auto handler = makeHandler();
    // With nothing loaded before, there is nothing to repeat and the call has no effect.
    handler->reload();
    EXPECT_FALSE(handler->loaded());

    server.answer("/a", {package("snacks")});
    EXPECT_EQ(load(*handler, server.address("/a")), "c");
    const auto first = handler->content();
    EXPECT_EQ(load(*handler, server.address("/b")), "i");
    // The failure of "/b" in between has not made the handler forget "/a". The art is built anew
    // from what was kept, so it is a different object, but no third request is made.
    EXPECT_EQ(load(*handler, server.address("/a")), "c");
    EXPECT_NE(handler->content(), first);
    EXPECT_EQ(requests(), (Paths {"/a", "/b"}));

    // What came for one address is never taken for another one's.
    server.answer("/b", {package("ek")});
    EXPECT_EQ(load(*handler, server.address("/b")), "c");
    // The art of "ek" has 13 children and "snacks" has 4, so the count tells which one was used.
    EXPECT_EQ(handler->content()->childCount(), 13);
    EXPECT_EQ(handler->loadPath(), server.address("/b"));
}

TEST_F(StoredAssetHandlerTest, IsSilentOnceItIsClosed) {
    server.answer("/slow", {.silent = true});
    server.answer("/pack", {package("pet")});
    const auto handler = makeHandler();
    handler->load(server.address("/slow"));
    // Closing only after the request has arrived makes sure that a load under way is broken off,
    // not one that has yet to start.
    runUntil([this] { return !server.requests().empty(); });
    handler->close();
    EXPECT_TRUE(server.awaitSilence());
    device.run(100);
    EXPECT_EQ(heard, "");
    // A closed handler can be used again.
    EXPECT_EQ(load(*handler, server.address("/pack")), "c");
    handler->reload();
    handler->close();
    device.run(100);
    // The one letter is from the load above: closing also stops the event of a reload that was
    // still to come.
    EXPECT_EQ(heard, "c");
}

} // namespace
