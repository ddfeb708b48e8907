/*
 * Drives a real web view against a scripted local server on a virtual screen. Loading, scripts and
 * painting happen outside the test's control, so the tests turn the device until a condition holds
 * and do not expect results right after a call. A page hands a value over by trying to go to an
 * address that carries a mark; the fixture's listener takes the value from it and prevents the
 * change. Where WebKit or the screen is not available, the tests are skipped.
 */
#include "platform/network/WebView.hpp"

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/device/Device.hpp"
#include "support/ScriptedServer.hpp"
#include "support/VirtualScreen.hpp"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

const std::string MARK = "<WebViewData>";

Device::Options inRealTime() {
    Device::Options options = Device::quiet();
    options.clock = std::make_shared<RealClock>(); // The pages live in a process of their own.
    return options;
}

struct WebViewTest : testing::Test {
    // The screen is declared before the device, so it is there first and goes last.
    VirtualScreen screen;
    TemporaryFolder home;
    Device device {inRealTime()};
    ScriptedServer server;
    std::shared_ptr<WebView> view;
    std::string heard; // One letter for each event.
    std::string answer;
    Listenings listenings;

    void SetUp() override {
        if (!screen.isRunning() || !WebView::isSupported()) GTEST_SKIP() << "web pages need WebKit and Xvfb here";
        // Set before the view is created, so that whatever looks for the home folder finds the
        // temporary one.
        setenv("HOME", home.path().c_str(), 1);
        view = WebView::create();
        listenings.on(*view, EventType::COMPLETE, [this] { heard += 'c'; });
        listenings.on(*view, EventType::IO_ERROR, [this] { heard += 'i'; });
        listenings.on(*view, EventType::LOCATION_CHANGING, [this](LocationEvent& event) {
            // A browser escapes characters such as "<" in an address, so the mark is found only
            // after decoding.
            const std::string location = decodeUri(event.location);
            const std::size_t mark = location.find(MARK);
            event.defaultPrevented = mark != std::string::npos;
            if (event.defaultPrevented) answer = location.substr(mark);
        });
        view->setArea({100, 80, 320, 200});
        view->setVisible(true);
    }

    // Turns the device in slices of 20 ms for at most 20 seconds. The condition is asked once more
    // at the end, so false means that it does not hold even then.
    template <class Condition> bool runUntil(Condition condition) {
        for (const double end = device.clock().runTime() + 20'000; device.clock().runTime() < end && !condition();)
            device.run(20);
        return condition();
    }

    // True means that some event came, not that the page loaded; the caller has to look at heard
    // for c or i.
    bool load(const std::string& path) {
        heard.clear();
        view->load(server.address(path));
        return runUntil([&] { return !heard.empty(); });
    }

    // What the page's element with the id "token" holds.
    std::string askForToken() {
        answer.clear();
        view->runScript("function token() { const e = document.getElementById('token'); return e ? e.value : null; }");
        // The answer comes back through the location listener, not from runScript(). A page
        // without the element gives the word "null".
        view->runScript("window.location.href = '" + MARK + "' + token() + '</WebViewData>'");
        runUntil([&] { return !answer.empty(); });
        return answer;
    }
};

TEST_F(WebViewTest, ThePageHandsOverWhatItHoldsAlsoWhenItIsHidden) {
    server.answer(
        "/join",
        {"<title>Join</title><body style='background:#00f'><input id='token' value='merle|1 é'></body>",
         200,
         {{"Content-Type", "text/html; charset=utf-8"}}});
    server.answer("/empty", {"<title>Nothing</title>", 200, {{"Content-Type", "text/html"}}});
    ASSERT_TRUE(load("/join"));
    EXPECT_EQ(heard, "c");
    EXPECT_EQ(view->location(), server.address("/join"));
    EXPECT_TRUE(runUntil([&] { return view->title() == "Join"; }));

    Picture picture;
    // There may be no picture yet, or one from before the page was painted, so a fresh one is
    // fetched until the blue ground shows.
    EXPECT_TRUE(runUntil([&] { return (picture = view->picture()) && picture->pixel(200, 150) == 0xFF0000FF; }));
    EXPECT_EQ(picture->pixelWidth(), 320);
    EXPECT_EQ(picture->pixelHeight(), 200);

    view->setVisible(false);
    EXPECT_EQ(askForToken(), MARK + "merle|1 é</WebViewData>");
    EXPECT_EQ(view->location(), server.address("/join")); // The marked change was kept from happening.

    ASSERT_TRUE(load("/empty"));
    EXPECT_EQ(askForToken(), MARK + "null</WebViewData>");
    EXPECT_TRUE(view->canGoBack());
    // One step back from /empty reaches /join, so the prevented changes have left no entries in
    // the history.
    view->goBack();
    EXPECT_TRUE(runUntil([&] { return view->location() == server.address("/join"); }));
}

TEST_F(WebViewTest, APageReachesNeitherFilesNorThePrinter) {
    const std::filesystem::path diary = home.path() / "diary.txt";
    Files::write(diary, "mine");
    // The download bears the name of a file that exists in the home folder, so a page able to save
    // would overwrite it.
    server.answer("/file", {"theirs", 200, {{"Content-Disposition", "attachment; filename=diary.txt"}}});
    EXPECT_TRUE(load("/file"));
    EXPECT_EQ(heard, "i");
    // Time for a late write to show itself.
    device.run(300);
    EXPECT_EQ(Files::read(diary), "mine");

    // The title is set after print() returns, so a dialog that waits for an answer would keep it
    // from becoming "on".
    server.answer("/print", {"<script>print(); document.title = 'on'</script>", 200, {{"Content-Type", "text/html"}}});
    view->load(server.address("/print"));
    EXPECT_TRUE(runUntil([&] { return view->title() == "on"; })) << "no dialog holds the page up";
}

TEST_F(WebViewTest, PagesThatNeverComeFailOrStaySilent) {
    server.answer("/never", {.silent = true});
    view->load(server.address("/never"));
    EXPECT_TRUE(runUntil([&] { return !server.requests().empty(); }));
    // The request has reached the server by now; a page still waiting is no failure and must tell
    // nothing.
    device.run(100);
    EXPECT_EQ(heard, "");

    view->load("http://example.com/"); // Neither by https nor from here.
    EXPECT_TRUE(runUntil([&] { return !heard.empty(); }));
    EXPECT_EQ(heard, "i");
    heard.clear();
    // The temporary server lives until the end of this statement, and afterwards nothing listens
    // at its address.
    view->load(std::make_unique<ScriptedServer>()->address()); // The server has gone already.
    EXPECT_TRUE(runUntil([&] { return !heard.empty(); }));
    EXPECT_EQ(heard, "i");

    view->dispose();
    // A call after dispose() has to be harmless and add no event.
    view->runScript("1");
    device.run(100);
    EXPECT_EQ(heard, "i");
}

} // namespace
