/*
 * Plays short walkthroughs against a tiny game to try the service commands and the tile command.
 * Each case writes its text to a file, and playWalkthrough runs it with a new TinyGame. Keys make
 * the game send requests, and clicks on the map turn into coordinates; both end up in _screen,
 * which currentScreen hands to the expect and wait lines. A failure comes back as an exception,
 * and the beginning of its message is compared.
 */
#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "settings/ServicePaths.hpp"
#include "walkthrough/Walkthrough.hpp"
#include "walkthrough/game/ServiceCommands.hpp"
#include "walkthrough/game/TileCommands.hpp"

#include <gtest/gtest.h>

namespace {

/// Shows a map at twice its size with a button above it. The enter key makes a correct call, the tab key a faulty one.
class TinyGame : public WalkthroughApplication {
public:
    WalkthroughCommands commands() override {
        WalkthroughCommands all = _service.commands();
        all.push_back(tileCommands().front());
        return all;
    }
    void prepare(Device::Options& options) override { _service.connect(options, _switches); }
    void check() override { _service.checkRefusals(); }
    std::string currentScreen() const override { return _screen; }

    void start(Device& device) override {
        auto& map = device.stage().add<Container>();
        map.setName("map");
        map.setScale(2);
        map.add<BitmapDisplay>(std::make_shared<Bitmap>(640, 480));
        // The button covers 120 by 140 of the stage, or 60 by 70 in the map's coordinates, so it
        // lies over tile 0 0 but not over the point 112,91.
        auto& button = device.stage().add<BitmapDisplay>(std::make_shared<Bitmap>(120, 140));
        button.setName("pause");
        button.setPointerMode(PointerMode::Button);
        _listenings.on(map, EventType::CLICK, [this, &map](PointerEvent& event) {
            // Converting to the map's own coordinates undoes its scale of 2: a click at 224,182 on
            // the stage becomes 112,91.
            const Point place = map.toLocal(event.stagePoint);
            _screen = toText(place.x) + "," + toText(place.y);
        });
        _listenings.on(
            device.stage(), EventType::KEY_DOWN, [this](KeyEvent& event) { call(event.code == Key::ENTER); });
    }

private:
    void call(bool isCorrect) {
        HttpRequest request {.url = ServicePaths {_switches.serviceAddress}.pathToSystemInfo, .post = true};
        if (isCorrect) request.form = {{"minigameId", "Munchwall"}};
        _transfer = Device::current().network().send(request);
        _listenings.on(*_transfer, EventType::COMPLETE, [this] { _screen = "answered"; });
        _listenings.on(*_transfer, EventType::IO_ERROR, [this] { _screen = "failed"; });
    }

    ServiceCommands _service;
    BuildSwitches _switches;
    std::string _screen = "start";
    std::shared_ptr<HttpTransfer> _transfer;
    // Declared last and so destroyed first, before the transfer and the text that its handlers
    // use.
    Listenings _listenings;
};

TEST(GameCommands, ReachTheStandInAndTheTilesOrSayWhyNot) {
    const std::pair<const char*, const char*> cases[] {
        // The restart comes first: this process has no threads yet.
        {"service getSystemInfo http 503\nrestart\nkey enter\nwait for failed\nservice ok\nkey enter\nwait for "
         "answered",
         "passed"},
        {"key enter\nwait for answered\nexpect call getSystemInfo minigameId=Munchwall", "passed"},
        {"key enter\nexpect call getSystemInfo minigameId=Other",
         "2: the service was not sent getSystemInfo minigameId=Other"},
        {"key enter\nexpect no call getSystemInfo", "2: the service was sent getSystemInfo"},
        {"key enter\nforget calls\nexpect no call getSystemInfo", "passed"},
        {"service getSystemInfo late 5\nkey enter\nafter 4 seconds expect screen start\nwait for answered", "passed"},
        {"service none\nkey enter\nwait for failed", "passed"},
        {"key tab", "1: the stand-in service refused a request: "},
        {"allow refusal minigameId\nkey tab\nwait for answered", "passed"},
        {"tap tile 2 1\nexpect screen 112,91", "passed"},
        {"tap tile 0 0", "1: after 20 seconds, a tap on the tile would hit pause"},
        {"tap tile 17 0", "1: after 20 seconds, the tile is out of sight"},
    };
    for (const auto& [text, beginning] : cases) {
        const TemporaryFolder folder;
        const std::filesystem::path file = folder.path() / "some.txt";
        Files::write(file, text);
        std::string result = "passed";
        try {
            TinyGame game;
            playWalkthrough(file, game, folder.path());
        } catch (const std::runtime_error& error) {
            // Taking out the file name leaves a message that starts with the line number, as in
            // "2: the service was sent getSystemInfo".
            result = replaceAll(error.what(), file.string() + ":", "");
        }
        // Only the beginning is compared, because more text can follow, such as the reason for a
        // refusal.
        EXPECT_TRUE(result.starts_with(beginning)) << text << "\ngives " << result;
    }
}

} // namespace
