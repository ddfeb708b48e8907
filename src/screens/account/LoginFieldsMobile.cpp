/*
 * Lays two inputs over a picture of their boxes, with a tint behind each that marks it as faulty.
 * addField() builds an input with its tint and sends its keys on as events of this object, which
 * is how LoginFlow hears Enter. hasValidInput() turns the tints on; focus, a press or a key turns
 * them off again. Once lockUsername() has set _usernameLocked, validation and the focus methods
 * leave the name alone.
 */
#include "screens/account/LoginFieldsMobile.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Strings.hpp"
#include "drawing/ArtDisplay.hpp"
#include "platform/device/Device.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double USERNAME_TOP = 7;
constexpr double PASSWORD_TOP = 55;
/// The inside of a box in the picture. Each field moves it down to its own top.
constexpr Rect BOX {147, 0, 239, 28};
constexpr double BOX_CORNER = 5;
constexpr double TEXT_INSET = 2;
constexpr TextStyle INPUT_STYLE {.size = 18};
constexpr std::uint32_t ERROR_RGB = 0xFFC6C6;
constexpr std::uint32_t LOCKED_RGB = 0xDDDDDD;
constexpr std::size_t MIN_PASSWORD_LENGTH = 2;

} // namespace

// The order of the members counts here: the background is added first and so lies at the back, and
// addField() already uses _listenings, which is declared before both fields.
LoginFieldsMobile::LoginFieldsMobile()
    : _background(add<ArtDisplay>(artLibrary().fieldBackgroundLogin())), _username(addField("username", USERNAME_TOP)),
      _password(addField("password", PASSWORD_TOP)) {
    _password.input.setMasked(true);
    // Inputs keep Tab to themselves, but the stage hears every key.
    _listenings.on(Device::current().stage(), EventType::KEY_DOWN, [this](KeyEvent& key) {
        if (key.code == Key::TAB && _password.input.visible()) moveFocusOn(key);
    });
}

LoginFieldsMobile::Field LoginFieldsMobile::addField(std::string_view name, double top) {
    Shape& tint = add<Shape>();
    tint.setName(std::string(name) + "Error");
    tint.addRectangle(BOX, Paint::flat(ERROR_RGB), BOX_CORNER, BOX_CORNER);
    tint.setY(top);
    tint.setVisible(false);

    TextInput& input = add<TextInput>(INPUT_STYLE.format());
    input.setName(name);
    input.setPosition(BOX.x + TEXT_INSET, top);
    input.setWidth(BOX.width - 2 * TEXT_INSET);
    input.setHeight(BOX.height);
    input.setVisible(false);

    const auto hideTint = [&tint] { tint.setVisible(false); };
    _listenings.on(input, EventType::FOCUS_IN, hideTint);
    _listenings.on(input, EventType::PRESS, hideTint);
    _listenings.on(input, EventType::KEY_DOWN, [this, &tint](const KeyEvent& key) {
        // A failed validation leaves the focus in a tinted input, so typing must also take the tint away.
        tint.setVisible(false);
        // Sent last, because Enter makes LoginFlow validate inside this call. A tint set there
        // must not be wiped afterwards.
        send(KeyEvent(key));
    });
    return {tint, input};
}

void LoginFieldsMobile::displayFields() {
    _username.input.setVisible(true);
    _password.input.setVisible(true);
}

void LoginFieldsMobile::hideFields() {
    for (TextInput* input : {&_username.input, &_password.input}) {
        input->unfocus();
        input->setVisible(false);
    }
}

void LoginFieldsMobile::focusUsername() {
    if (!_usernameLocked) _username.input.focus();
}

void LoginFieldsMobile::focusPassword() {
    _password.input.focus();
    _password.input.selectAll();
}

// Picks the name if it is empty, otherwise the password. An input with text in it is left alone:
// after a password of one character the check fails, but the keyboard does not move.
void LoginFieldsMobile::focusErrorField() {
    if (!hasUsername() && _usernameLocked) return;
    const Field& field = hasUsername() ? _password : _username;
    if (!field.input.text().empty()) return;

    const bool wasTinted = field.errorTint.visible();
    field.input.focus();
    // Taking the focus fires FOCUS_IN, whose listener hides the tint, so the tint is put back.
    field.errorTint.setVisible(wasTinted);
}

void LoginFieldsMobile::moveFocusOn(const KeyEvent& tab) {
    const bool leadsBack = tab.shift || !hasUsername();
    // When the name already has the keyboard, or is locked, even Shift+Tab goes to the password.
    if (leadsBack && !_usernameLocked && !_username.input.hasFocus()) {
        _username.input.focus();
    } else {
        _password.input.focus();
    }
}

bool LoginFieldsMobile::hasUsername() const {
    return !username().empty();
}

bool LoginFieldsMobile::hasPassword() const {
    // Counts characters, not bytes: a single accented letter may take two bytes and is still too
    // short.
    return toCodePoints(password()).size() >= MIN_PASSWORD_LENGTH;
}

bool LoginFieldsMobile::hasValidInput() {
    // An empty locked name gets no tint, but it still fails the check below.
    if (!hasUsername() && !_usernameLocked) _username.errorTint.setVisible(true);
    if (!hasPassword()) _password.errorTint.setVisible(true);
    return hasUsername() && hasPassword();
}

std::string LoginFieldsMobile::errorText() const {
    std::string lines;
    if (!hasUsername()) lines += "Username field is required.\n";
    if (!hasPassword()) lines += "Password field is required.\n";
    return lines;
}

void LoginFieldsMobile::lockUsername() {
    _usernameLocked = true;
    _username.input.unfocus();
    _username.input.setEditable(false);
    _username.input.setPointerMode(PointerMode::None);

    const auto tint = std::make_shared<Shape>();
    tint->setName("usernameLocked");
    tint->addRectangle(BOX, Paint::flat(LOCKED_RGB), BOX_CORNER, BOX_CORNER);
    tint->setY(USERNAME_TOP);
    // Taking the index of the input pushes the input up by one, so the grey lies under the text
    // and over the error tint.
    addChildAt(tint, indexOf(_username.input));
}
