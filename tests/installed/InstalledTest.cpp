#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "installed/InstalledFolder.hpp"
#include "installed/RealProgram.hpp"
#include "walkthrough/Player.hpp"

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>

namespace {

namespace fs = std::filesystem;

/// Only a failing test waits this long.
constexpr double PATIENCE_SECONDS = 90;
constexpr double REPEAT_CLICK_SECONDS = 3;
/// The twin has finished its fades and slides after this much of its time.
constexpr double SETTLING_SECONDS = 1.5;
/// This share of an object's box is compared. It leaves out the corners, where the background shows.
constexpr double COMPARED_SHARE = 0.7;

/// Plays the real program and a twin without a window in step. The twin knows where things are and how they look, and
/// the real window is watched until it shows the same pixels. So nothing depends on the speed of the machine.
class MirroredGame {
public:
    explicit MirroredGame(RealProgram& real) : _real(real), _twin(*_application, ".", optionsLike(real), 0) {}

    /// Waits until the real window shows this object.
    void see(const std::string& name) {
        _twin.waitUntil(PATIENCE_SECONDS, [&] { return _twin.look().named(name).empty() ? "no " + name : ""; });
        const Sight sight = sightOf(name);
        require(_real.waitUntil(PATIENCE_SECONDS, [&] { return isShown(sight); }), name);
    }

    /// Clicks on one object, and waits until the real window shows the other.
    void click(const std::string& name, const std::string& result) {
        const Point middle = _twin.aimAt(name);
        see(name);
        const Rect inWindow = toWindow({middle.x, middle.y, 0, 0});
        _real.moveMouse({inWindow.x, inWindow.y});
        _twin.device().pointers().move(Pointers::MOUSE, middle);
        see(name);
        const Sight target = sightOf(name);
        _twin.tap(middle);
        _twin.aimAt(result);
        const Sight outcome = sightOf(result);

        // A screen ignores clicks until the last frame of its fade, which may look no different from the one before.
        bool hasWorked = false;
        for (double waited = 0; !hasWorked && waited < PATIENCE_SECONDS; waited += REPEAT_CLICK_SECONDS) {
            if (waited == 0 || isShown(target)) _real.click();
            hasWorked = _real.waitUntil(REPEAT_CLICK_SECONDS, [&] { return isShown(outcome); });
        }
        require(hasWorked, result);
    }

    void type(const std::string& text) {
        _real.type(text);
        _twin.device().keyboard().type(text);
    }

    /// Takes the key's name in X11, and its code in the game, which is also its character.
    void pressKey(const std::string& name, int code) {
        _real.pressKey(name);
        KeyEvent key(EventType::KEY_DOWN);
        key.code = code;
        key.character = code;
        _twin.device().keyboard().pressKey(key);
    }

private:
    struct Sight {
        Rect area;
        Picture picture;
    };

    static Device::Options optionsLike(const RealProgram& real) {
        Device::Options options = Device::quiet();
        options.width = real.width();
        options.height = real.height();
        return options;
    }

    Rect toWindow(const Rect& stageArea) { return _twin.device().toWindow(stageArea); }

    Sight sightOf(const std::string& name) {
        _twin.passSeconds(SETTLING_SECONDS);
        const Rect box = toWindow(_twin.look().named(name).at(0).box);
        const int width = toInt(box.width * COMPARED_SHARE);
        const int height = toInt(box.height * COMPARED_SHARE);
        const int x = toInt(box.x + (box.width - width) / 2);
        const int y = toInt(box.y + (box.height - height) / 2);
        return {{1. * x, 1. * y, 1. * width, 1. * height}, _twin.device().screenshot()->part(x, y, width, height)};
    }

    bool isShown(const Sight& sight) const { return _real.picture(sight.area)->samePixels(*sight.picture); }

    void require(bool isSeen, const std::string& name) {
        if (isSeen) return;
        _real.picture({0, 0, 1. * _real.width(), 1. * _real.height()})->writePng("real-window-failed.png");
        const fs::path twinPicture = fs::absolute(_twin.savePicture("real-window-expected.png"));
        throw std::runtime_error(
            "the window does not show " + name + ". Compare real-window-failed.png with " + twinPicture.string()
            + ". The program printed:\n" + _real.output());
    }

    RealProgram& _real;
    const std::unique_ptr<WalkthroughApplication> _application = makeWalkthroughApplication();
    WalkthroughPlayer _twin;
};

TEST(Installed, TheFolderHoldsItsOwnCopyOfEverything) {
    const InstalledFolder folder;
    for (const auto& entry : fs::recursive_directory_iterator(folder.path())) {
        EXPECT_FALSE(entry.is_symlink()) << entry.path();
        EXPECT_NE(entry.status().permissions() & fs::perms::others_read, fs::perms::none) << entry.path();
    }

    const fs::path built = Files::resource("");
    for (const auto& entry : fs::recursive_directory_iterator(built, fs::directory_options::follow_directory_symlink))
        EXPECT_TRUE(fs::exists(folder.path() / "resources" / entry.path().lexically_relative(built))) << entry.path();
    EXPECT_EQ(fs::exists(folder.path() / "bin/webview"), fs::exists(built / "../bin/webview"));
}

TEST(Installed, APlayerIsNotShownTheRequests) {
    const InstalledFolder folder;
    RealProgram real(folder.path() / "play", nullptr, "Munchwall");
    MirroredGame(real).see("titleScreen_login");

    EXPECT_TRUE(real.hasIcon());
    EXPECT_TRUE(real.quit()) << real.output();
    EXPECT_EQ(real.output().find("getSystemInfo"), std::string::npos) << real.output();
}

TEST(Installed, TheFontsComeWithTheLicencesThatTheSystemHas) {
    const InstalledFolder folder;
    for (const std::string package : {"fonts-comic-neue", "fonts-dejavu-core", "fonts-liberation"}) {
        const auto original = Files::read("/usr/share/doc/" + package + "/copyright");
        EXPECT_EQ(Files::read(folder.path() / "licences" / (package + ".txt")), original) << package;
    }
}

TEST(Installed, ARealMouseAndKeyboardLeadFromTheSplashThroughALoginIntoAMap) {
    const InstalledFolder folder;
    RealProgram real(folder.path() / "play", "--warnings", "Munchwall");
    MirroredGame game(real);

    game.click("titleScreen_login", "login_login");
    game.click("username", "username");
    game.type("demo");
    game.pressKey("Tab", Key::TAB);
    game.type("biscuits");
    game.pressKey("Return", Key::ENTER);
    game.see("titleScreen_logout");
    game.click("titleScreen_play", "mapSelection_play");
    game.click("mapSelection_play", "tutorial_whatWin");

    EXPECT_TRUE(real.quit()) << real.output();
    const std::string output = real.output();
    EXPECT_NE(output.find("/startMinigame"), output.npos) << output;
    for (const char* complaint : {"error in ", "stand-in: ", "biscuits"})
        EXPECT_EQ(output.find(complaint), output.npos) << output;
}

} // namespace
