/*
 * Opens a Device with an SDL window and checks how it turns SDL's events into those of the stage,
 * fits the stage to the window, and shows what was painted. The helpers put events into SDL's
 * queue by hand, and the next turn of the device works them off. SDL's dummy driver does this
 * without a screen; its variable must be set before the Device is made, since SDL reads it when
 * its video starts. One test needs a virtual X11 screen, for a click from another process.
 */
#include "platform/device/Device.hpp"
#include "platform/display/Shape.hpp"

#include "platform/text/TextInput.hpp"
#include "support/VirtualScreen.hpp"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <cstring>
#include <memory>
#include <string>

namespace {

/// By default the window is twice as large as the stage may be.
Device::Options windowed(int width = 3200, int height = 2400) {
    Device::Options options = Device::quiet();
    options.window = true;
    options.width = width;
    options.height = height;
    return options;
}

void happens(SDL_Event event, std::uint32_t type) {
    event.type = type;
    // SDL copies the event into its queue, so the caller may reuse its own.
    SDL_PushEvent(&event);
}

// Sends a key as SDL does: first the key itself, then, if it writes something, the text as a
// separate event. The text must fit into SDL's fixed array, with its closing null.
void press(
    SDL_Keycode key, std::uint16_t modifiers = 0, const char* writes = nullptr,
    SDL_Scancode place = SDL_SCANCODE_UNKNOWN) {
    SDL_Event event {};
    event.key.keysym.scancode = place;
    event.key.keysym.sym = key;
    event.key.keysym.mod = modifiers;
    happens(event, SDL_KEYDOWN);
    if (!writes) return;
    // All kinds of SDL event share the same memory, so what the key has left there is cleared
    // first.
    event = {};
    std::strcpy(event.text.text, writes);
    happens(event, SDL_TEXTINPUT);
}

TEST(Window, HandsOnTheMouseAndTheFingersInStageUnits) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed());
    std::vector<Point> presses;
    Listening pressed =
        device.stage().on(EventType::PRESS, [&](PointerEvent& event) { presses.push_back(event.stagePoint); });
    SDL_Event mouse {};
    mouse.button.button = SDL_BUTTON_LEFT;
    // The window of 3200 by 2400 shows a stage of 1600 by 1200 whose corner is at -480, -360. So x
    // is 3200 / 2 - 480 = 1120, and y is 1200 / 2 - 360 = 240.
    mouse.button.x = 3200;
    mouse.button.y = 1200;
    happens(mouse, SDL_MOUSEBUTTONDOWN);
    happens(mouse, SDL_MOUSEBUTTONUP);
    SDL_Event finger {};
    // SDL gives the place of a finger as a part of the window, so x is 0.25 * 1600 - 480 = -80.
    finger.tfinger.x = 0.25;
    finger.tfinger.y = 0.5;
    happens(finger, SDL_FINGERDOWN);
    happens(finger, SDL_FINGERUP);
    device.turn();
    EXPECT_EQ(presses, (std::vector<Point> {{1120, 240}, {-80, 240}}));
}

TEST(Window, TheStageFollowsItsSize) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed(800, 600));
    device.turn();
    // SDL numbers its windows from 1, so this is the device's window.
    SDL_SetWindowSize(SDL_GetWindowFromID(1), 900, 500);
    device.turn();
    EXPECT_EQ(device.stage().pixelWidth(), 900);
    EXPECT_EQ(device.stage().pixelHeight(), 500);
}

TEST(Window, ShowsEveryChangeThoughItCopiesOnlyParts) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed(800, 600));
    Shape& square = device.stage().add<Shape>();
    square.addRectangle({0, 0, 90.3, 90.3}, Paint::flat(0xFF8040));

    // Each step is shorter than the square's side, so the old and the new place overlap and both
    // must be renewed. The broken numbers put its edges between pixels.
    for (int step = 0; step < 6; ++step) {
        square.setPosition(step * 70.7, step * 50.4);
        // A screenshot paints the change before the window has seen it.
        if (step == 3) device.screenshot();
        device.run(100);

        const SDL_Surface* surface = SDL_GetWindowSurface(SDL_GetWindowFromID(1));
        ASSERT_TRUE(surface);
        const auto* shown = static_cast<const std::uint32_t*>(surface->pixels);
        const Picture expected = device.screenshot();
        // Only the three colour bytes are compared, as the window's surface need not keep the
        // alpha.
        int wrongPixels = 0;
        for (int y = 0; y < surface->h; ++y)
            for (int x = 0; x < surface->w; ++x)
                if (((shown[y * surface->w + x] ^ expected->pixel(x, y)) & 0xFFFFFF) != 0) ++wrongPixels;
        EXPECT_EQ(wrongPixels, 0) << "step " << step;
    }
}

TEST(Window, OpensNoLargerThanTheScreen) {
    setenv("SDL_VIDEODRIVER", "dummy", 1); // A screen of 1024 by 768 pixels.
    Device::Options options = windowed();
    // Zero leaves the size to the device. The result stays below the screen in both directions and
    // has a shape of 4 to 3, as 957 * 3 / 4 is 717.75.
    options.width = options.height = 0;
    Device device(options);
    EXPECT_EQ(device.stage().pixelWidth(), 957);
    EXPECT_EQ(device.stage().pixelHeight(), 718);
}

TEST(Window, TellsOfTheProgramsLifeBeforeTheInput) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed());
    // Works off what opening the window has put into the queue, before anybody listens.
    device.turn();
    std::string heard;
    Listening listenings[] = {
        device.stage().on(EventType::PRESS, [&] { heard += "press "; }),
        device.stage().on(EventType::DEACTIVATE, [&] { heard += "deactivate "; }),
        device.stage().on(EventType::ACTIVATE, [&] { heard += "activate "; })};
    // No turn comes before the check, so the device has to hear of this while SDL_PushEvent is
    // still running.
    happens({}, SDL_APP_WILLENTERBACKGROUND);
    EXPECT_EQ(heard, "deactivate ") << "at once: phones stop the program now";
    SDL_Event mouse {};
    mouse.button.button = SDL_BUTTON_LEFT;
    // The press enters the queue before the return to the foreground, but the stage must hear of
    // the return first.
    happens(mouse, SDL_MOUSEBUTTONDOWN);
    happens({}, SDL_APP_DIDENTERFOREGROUND);
    EXPECT_TRUE(device.turn());
    EXPECT_EQ(heard, "deactivate activate press ");
    happens({}, SDL_QUIT);
    EXPECT_FALSE(device.turn());
}

TEST(Window, TellsOnceThatAnotherWindowHasTakenTheKeyboard) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed());
    device.turn();
    EXPECT_TRUE(device.hasKeyboard());
    int losses = 0;
    Listening lost = device.stage().on(EventType::KEYBOARD_LOST, [&] { ++losses; });
    const auto focus = [&](SDL_WindowEventID change) {
        SDL_Event event {};
        event.window.event = static_cast<std::uint8_t>(change);
        happens(event, SDL_WINDOWEVENT);
        device.turn();
    };
    focus(SDL_WINDOWEVENT_FOCUS_LOST);
    // The keyboard is already lost, so this must stay silent. A loss counts again only after a
    // gain.
    focus(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(losses, 1);
    EXPECT_FALSE(device.hasKeyboard());
    focus(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_TRUE(device.hasKeyboard());
    focus(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(losses, 2);
}

TEST(Window, TheClickThatBringsTheKeyboardBackCounts) {
    // Declared before the device, so it is destroyed after it and the X server lasts as long as
    // the window.
    const VirtualScreen screen;
    if (!screen.isRunning()) GTEST_SKIP() << "there is no Xvfb";
    setenv("SDL_VIDEODRIVER", "x11", 1);
    Device::Options options = windowed(800, 600);
    options.clock = std::make_shared<RealClock>(); // The screen and the mouse live in processes of their own.
    Device device(options);
    device.run(100);
    // The new window takes the keyboard from the device's own.
    SDL_Window* other = SDL_CreateWindow("It takes the keyboard", 900, 700, 100, 100, 0);
    device.run(100);

    int presses = 0;
    Listening pressed = device.stage().on(EventType::PRESS, [&] { ++presses; });
    const std::string window = std::to_string(device.windowNumber().value());
    // Focus and click come in one go. SDL by default swallows a click that comes right with the
    // focus, unless its click-through hint is set; the count would then be 0.
    const std::string click = "xdotool mousemove --window " + window + " 400 300 windowfocus " + window + " click 1";
    ASSERT_EQ(std::system(click.c_str()), 0);
    device.run(100);
    EXPECT_EQ(presses, 1);
    SDL_DestroyWindow(other);
}

TEST(Window, KeysTellTheirCodeAndWhatTheyWrite) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed());
    struct Case {
        SDL_Keycode key;
        std::uint16_t modifiers;
        const char* writes;
        int code;
        std::uint32_t character;
        KeyEvent::Location location;
    };
    using enum KeyEvent::Location;
    // The character comes from the text, while the code follows the key: e with the right Alt is
    // still 'E' but writes é. A key unknown to SDL takes its code from the text, as with ß. Enter
    // has the character 13 although SDL sends no text for it.
    for (const Case& one :
         {Case {SDLK_a, KMOD_LSHIFT, "A", 'A', 'A', Standard}, Case {SDLK_e, KMOD_RALT, "é", 'E', 0xE9, Standard},
          Case {SDLK_RETURN, 0, nullptr, Key::ENTER, 13, Standard},
          Case {SDLK_KP_ENTER, 0, nullptr, Key::ENTER, 13, Pad}, Case {SDLK_LSHIFT, 0, nullptr, Key::SHIFT, 0, Left},
          Case {SDLK_QUOTE, 0, "'", 222, '\'', Standard}, Case {SDLK_RIGHT, 0, nullptr, Key::RIGHT, 0, Standard},
          Case {SDLK_UNKNOWN, 0, "ß", 0xDF, 0xDF, Standard}, Case {SDLK_F5, 0, nullptr, Key::F1 + 4, 0, Standard},
          Case {SDLK_KP_7, 0, "7", '7', '7', Pad}, Case {SDLK_AC_BACK, 0, nullptr, Key::BACK, 0, Standard}}) {
        int keys = 0;
        Listening down = device.stage().on(EventType::KEY_DOWN, [&](KeyEvent& event) {
            const auto& key = event;
            ++keys;
            EXPECT_EQ(key.code, one.code);
            EXPECT_EQ(key.character, one.character) << one.code;
            EXPECT_EQ(key.location, one.location) << one.code;
            EXPECT_EQ(key.shift, (one.modifiers & KMOD_SHIFT) != 0);
        });
        press(one.key, one.modifiers, one.writes);
        device.turn();
        // The key and its text are two events for SDL, but the stage must hear a single one.
        EXPECT_EQ(keys, 1);
    }
}

TEST(Window, WhatIsTypedStandsInTheInputWithTheFocus) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed());
    auto& input = device.stage().add<TextInput>();
    input.focus();
    std::u32string told;
    Listening keys = input.on(EventType::KEY_DOWN, [&](KeyEvent& event) {
        EXPECT_NE(event.code, 0);
        told += event.character;
    });
    press(SDLK_LSHIFT, KMOD_LSHIFT);
    press(SDLK_a, KMOD_LSHIFT, "A");
    press(SDLK_e, 0, "é");
    // Shift and Left select the é, Ctrl and X cut it, and Home goes before the A. Two pastes make
    // ééA with the cursor still before the A, so Delete leaves éé.
    press(SDLK_LEFT, KMOD_LSHIFT);
    press(SDLK_x, KMOD_LCTRL);
    press(SDLK_HOME);
    press(SDLK_v, KMOD_LCTRL);
    press(SDLK_v, KMOD_LCTRL);
    press(SDLK_DELETE);
    press(SDLK_RETURN);
    device.turn();
    EXPECT_EQ(input.text(), "éé");
    EXPECT_EQ(told, U"Aé\r");
}

TEST(Window, ShortcutsWorkInEveryAlphabet) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device device(windowed());
    auto& input = device.stage().add<TextInput>();
    input.focus();
    const auto expectText = [&](std::string_view text) {
        device.turn();
        EXPECT_EQ(input.text(), text);
    };
    // SDL names a key by the character that it writes, here ф and ω. The last argument is its
    // place, where a Latin keyboard has A and V.
    press(0x444, 0, "ф", SDL_SCANCODE_A);
    press(0x3C9, 0, "ω", SDL_SCANCODE_V);
    expectText("фω");
    // The place decides here, as the key has no Latin letter. The text that comes along must not
    // be typed.
    press(0x444, KMOD_LCTRL, "ф", SDL_SCANCODE_A); // All of it...
    press(0x447, KMOD_LCTRL, "ч", SDL_SCANCODE_X); // ...is cut...
    expectText("");
    press(0x3C9, KMOD_RCTRL, "ω", SDL_SCANCODE_V); // ...and pasted.
    expectText("фω");

    // AltGr writes, however the system reports it.
    press(SDLK_q, KMOD_LCTRL | KMOD_RALT, "@", SDL_SCANCODE_Q);
    // Ctrl is held according to both reports, but the text is typed, and V pastes nothing.
    press(SDLK_v, KMOD_LCTRL | KMOD_MODE, "„", SDL_SCANCODE_V);
    expectText("фω@„");

    // A Latin letter counts as itself, wherever it lies.
    press(0xF6, KMOD_LCTRL, "ö", SDL_SCANCODE_X);
    press(SDLK_a, KMOD_LCTRL, nullptr, SDL_SCANCODE_Q);
    // One Backspace empties the input only because the a, which lies in the place of Q, has
    // selected everything.
    press(SDLK_BACKSPACE);
    expectText("");

    // An input method may finish its text as Ctrl goes down.
    press(SDLK_LCTRL, KMOD_LCTRL, "한", SDL_SCANCODE_LCTRL);
    expectText("한");
}

TEST(Window, SaysInOneSentenceThatThereIsNoDisplay) {
    // SDL takes its dummy driver only when asked, so it now looks for a real display.
    // XDG_RUNTIME_DIR goes too, because that is where a Wayland socket is sought.
    for (const char* name : {"SDL_VIDEODRIVER", "DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR"}) unsetenv(name);
    try {
        Device device(windowed());
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_TRUE(std::string(error.what()).starts_with("Munchwall needs a screen")) << error.what();
    }
}

TEST(Window, PlaysOnWhenPaintingThrows) {
    struct Unpaintable : Container {
        void paintInto(PaintList&, const Matrix&, double) const override { throw std::runtime_error("no paint"); }
    };
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Device::Options options = windowed();
    // A strict device would let the error out of run; this one has to log it and carry on.
    options.strict = false;
    Device device(options);
    device.stage().add<Unpaintable>();
    testing::internal::CaptureStderr();
    EXPECT_NO_THROW(device.run(100));
    EXPECT_NE(testing::internal::GetCapturedStderr().find("error in painting: no paint"), std::string::npos);
}

} // namespace
