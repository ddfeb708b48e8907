/*
 * Drives a text input as a device would: keys and text go to the keyboard or the pointers, and the
 * tests read the text, the picture or the events that result. A key press and the text it yields
 * arrive separately, so commands such as copying need a press alone, and text can come without
 * one. Typed text reaches an input only while it has the focus, which it gets by a call or by a
 * pointer.
 */
#include "platform/text/TextInput.hpp"

#include "platform/device/Device.hpp"
#include "platform/input/Keyboard.hpp"
#include "platform/painting/Draw.hpp"

#include <gtest/gtest.h>

namespace {

struct TextInputTest : testing::Test {
    // Stays ahead of the keyboard reference, because members are initialised in the order of their
    // declaration.
    Device device {Device::quiet()};
    Keyboard& keyboard = device.keyboard();
    TextInput input {TextFormat {.font = "Arial", .size = 16}};

    void press(int code, char32_t character = 0, bool shift = false, bool control = false) {
        KeyEvent key(EventType::KEY_DOWN);
        key.code = code;
        key.character = character;
        key.shift = shift;
        key.control = control;
        keyboard.pressKey(key);
    }
    // The press alone adds no text; otherwise each letter would appear twice.
    void type(char32_t letter, std::string_view utf8) {
        press(0, letter);
        keyboard.typeText(utf8);
    }
};

TEST_F(TextInputTest, TypesSelectsCopiesAndPastes) {
    input.focus();
    type(U'A', "A");
    type(U'é', "é");
    EXPECT_EQ(input.text(), "Aé");
    press('A', U'a', false, true); // All of it...
    press('C', U'c', false, true); // ...is copied...
    // Drops the selection and puts the caret at the end, so that pasting appends instead of
    // replacing what was copied.
    press(Key::END);
    press('V', U'v', false, true); // ...and pasted.
    EXPECT_EQ(input.text(), "AéAé");
    // Each step passes one character, however many bytes it has: the two steps select the pasted
    // "Aé".
    press(Key::LEFT, 0, true);
    press(Key::LEFT, 0, true);
    press(Key::BACKSPACE); // The selected two.
    press(Key::HOME);
    press(Key::DELETE_KEY);
    EXPECT_EQ(input.text(), "é");
    keyboard.showUnfinished("ka", 2); // An input method at work is shown, but is no text yet.
    EXPECT_EQ(input.text(), "é");
    // The finished text takes the place of the unfinished "ka". It lands before "é", since the
    // caret stayed at the front after the deletion.
    keyboard.typeText("か");
    EXPECT_EQ(input.text(), "かé");
}

TEST_F(TextInputTest, ControlMovesByWordsButNotInASecret) {
    input.setText("ice cream  cone");
    input.focus();
    press(Key::BACKSPACE, 0, false, true);
    EXPECT_EQ(input.text(), "ice cream  ");
    press(Key::HOME);
    // Stops behind "ice", not at the next word. One step further the caret is before "cream",
    // whose removal joins one blank to the two behind it.
    press(Key::RIGHT, 0, false, true);
    press(Key::RIGHT);
    press(Key::DELETE_KEY, 0, false, true);
    EXPECT_EQ(input.text(), "ice   ");

    input.setText("ice cream");
    input.setMasked(true);
    // A masked field gives up just one letter here, so the keys do not reveal where a word of the
    // secret begins.
    press(Key::BACKSPACE, 0, false, true);
    EXPECT_EQ(input.text(), "ice crea");
}

TEST_F(TextInputTest, MarksTheSelectedLettersOnly) {
    input.setText("WWWW");
    input.focus();
    press(Key::LEFT, 0, true);
    press(Key::LEFT, 0, true);
    const Picture picture = draw(input, {.density = 1});
    // In this row the letters leave no colour, so a pixel that is not 0 belongs to the marking. A
    // W is about 15 wide at this size: the last two reach from about 32 to 62, which takes in 50
    // but neither 15 nor 80.
    constexpr int ABOVE_LETTERS = 4;
    EXPECT_EQ(picture->pixel(15, ABOVE_LETTERS), 0U);
    EXPECT_NE(picture->pixel(50, ABOVE_LETTERS), 0U);
    EXPECT_EQ(picture->pixel(80, ABOVE_LETTERS), 0U);
}

TEST_F(TextInputTest, TellsOfWritingKeysAndEnterOnly) {
    std::vector<int> codes;
    bool focused = false;
    Listening keys = input.on(EventType::KEY_DOWN, [&](KeyEvent& event) { codes.push_back(event.code); });
    Listening focus = input.on(EventType::FOCUS_IN, [&] { focused = true; });
    input.focus();
    EXPECT_TRUE(focused);
    for (const int silent : {Key::LEFT, Key::TAB, Key::HOME, 0}) press(silent); // 0: shift, function keys.
    press('A', U'A', true);
    press(Key::ENTER);
    EXPECT_EQ(codes, (std::vector {int {'A'}, Key::ENTER}));
}

TEST_F(TextInputTest, IsSelectedByAPointerThatMayLeaveIt) {
    auto& shown = device.stage().add<TextInput>();
    Pointers& pointers = device.pointers();
    shown.setText("pet");
    // Pressed left of the first letter and dragged beyond the lower right of the field, the
    // pointer selects the whole word, and "a" replaces it.
    pointers.press(Pointers::MOUSE, {1, 10});
    pointers.move(Pointers::MOUSE, {300, 200});
    pointers.release(Pointers::MOUSE, {300, 200});
    keyboard.typeText("a");
    EXPECT_EQ(shown.text(), "a");
    // After the release a move no longer selects or shifts the caret, so "b" goes behind "a".
    pointers.move(Pointers::MOUSE, {1, 10});
    keyboard.typeText("b");
    EXPECT_EQ(shown.text(), "ab");
}

// A dialog covers the form: what is typed now is not for the password.
TEST_F(TextInputTest, LosesTheKeyboardWithItsScreen) {
    auto& screen = device.stage().add<Container>();
    auto& shown = screen.add<TextInput>();
    shown.focus();
    device.run(100);
    EXPECT_TRUE(shown.hasFocus());
    // The parent is hidden, not the input itself, so the focus must depend on the whole chain of
    // containers.
    screen.setVisible(false);
    device.run(100);
    keyboard.typeText("a");
    EXPECT_FALSE(shown.hasFocus());
    EXPECT_EQ(shown.text(), "");
}

TEST_F(TextInputTest, KeepsSecretsAndLimits) {
    const std::string fullLine = "secret" + std::string(244, '!');
    input.setMasked(true);
    input.focus();
    // Without the line break this is 306 characters, of which the first 250 are kept.
    keyboard.typeText("sec\nret" + std::string(300, '!'));
    EXPECT_EQ(input.text(), fullLine); // One line, 250 characters.
    press('A', U'a', false, true);
    // Cutting from a masked field neither fills the clipboard nor removes the text.
    press('X', U'x', false, true);
    EXPECT_EQ(keyboard.clipboard(), "");
    EXPECT_EQ(input.text(), fullLine);
    // Unmasked first, so that only the lack of editing can hold back the keys below.
    input.setMasked(false);
    input.setEditable(false);
    keyboard.typeText("x");
    press(Key::BACKSPACE);
    EXPECT_EQ(input.text(), fullLine);
}

} // namespace
