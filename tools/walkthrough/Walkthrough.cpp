#include "walkthrough/Walkthrough.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"
#include "base/Strings.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <stdexcept>

namespace {

constexpr double SECOND = 1000;
constexpr double LONGEST_WAIT = 60 * SECOND; // For a screen.

struct NamedKey {
    std::string_view name;
    int code;
    std::uint32_t character;
};
constexpr std::array KEYS {
    NamedKey {"enter", Key::ENTER, 13},      NamedKey {"tab", Key::TAB, 9},
    NamedKey {"escape", Key::ESCAPE, 27},    NamedKey {"backspace", Key::BACKSPACE, 8},
    NamedKey {"delete", Key::DELETE_KEY, 0}, NamedKey {"left", Key::LEFT, 0},
    NamedKey {"right", Key::RIGHT, 0},       NamedKey {"up", Key::UP, 0},
    NamedKey {"down", Key::DOWN, 0},         NamedKey {"home", Key::HOME, 0},
    NamedKey {"end", Key::END, 0},           NamedKey {"back", Key::BACK, 0},
    NamedKey {"search", Key::SEARCH, 0},     NamedKey {"menu", Key::MENU, 0},
};

} // namespace

/// One walkthrough on its way.
class WalkthroughPlayer {
public:
    using Step = Walkthrough::Step;

    WalkthroughPlayer(WalkthroughApplication& application, std::filesystem::path pictureFolder, Device::Options options)
        : _application(application), _pictureFolder(std::move(pictureFolder)), _options(std::move(options)) {
        _application.prepare(_options);
    }

    void window(const Step& step) {
        const int width = toInt(step.numbers[0]), height = toInt(step.numbers[1]);
        if (_device) {
            _device->resizeWindow(width, height);
            pass(0);
        } else {
            _options.width = width;
            _options.height = height;
        }
    }
    void seed(const Step& step) {
        if (_device) throw std::runtime_error("the seed comes before everything but the window's size");
        _options.seed = static_cast<std::uint64_t>(toInt(step.numbers[0]));
    }

    void wait(const Step& step) { pass(step.numbers[0] * SECOND); }
    void waitFor(const Step& step) {
        const double end = device().clock().runTime() + LONGEST_WAIT;
        while (screen() != step.text) {
            if (device().clock().runTime() > end) expectScreen(step);
            passFrame();
        }
    }
    void expectScreen(const Step& step) {
        if (screen() != step.text)
            throw std::runtime_error("expected the screen " + step.text + ", but it is " + screen());
    }
    void expectLater(const Step& step) {
        wait(step);
        expectScreen(step);
    }

    void tap(const Step& step) {
        press(step);
        release(step);
    }
    void press(const Step& step) {
        device().pointers().press(Pointers::MOUSE, place(step));
        passFrame();
    }
    void move(const Step& step) {
        device().pointers().move(Pointers::MOUSE, place(step));
        passFrame();
    }
    void release(const Step&) {
        device().pointers().release(Pointers::MOUSE, device().stage().pointer());
        passFrame();
    }
    void swipe(const Step& step) {
        const Point from = place(step), to = place(step, 2);
        stroke(from, [&](double share) {
            device().pointers().move(FINGER, {from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share});
        });
        device().pointers().release(FINGER, to);
        passFrame();
    }
    void pinch(const Step& step) {
        const Point middle = place(step);
        const double factor = step.numbers[2];
        if (factor <= 0) throw std::runtime_error("a pinch needs a factor above 0");
        const double nearest = device().stage().pixelWidth() / 16., from = nearest / std::min(factor, 1.);
        const auto left = [&](double share) { // The fingers lie side by side.
            return Point {middle.x - from * (1 + (factor - 1) * share) / 2, middle.y};
        };
        const auto right = [&](double share) { return Point {2 * middle.x - left(share).x, middle.y}; };
        device().pointers().press(FINGER, left(0));
        stroke(
            right(0),
            [&](double share) {
                device().pointers().move(FINGER, left(share));
                device().pointers().move(SECOND_FINGER, right(share));
            },
            SECOND_FINGER);
        device().pointers().release(SECOND_FINGER, right(1));
        device().pointers().release(FINGER, left(1));
        passFrame();
    }

    void type(const Step& step) {
        device().keyboard().type(step.text);
        passFrame();
    }
    void key(const Step& step) {
        KeyEvent key(EventType::KEY_DOWN);
        const auto* known = std::ranges::find(KEYS, step.text, &NamedKey::name);
        if (known == KEYS.end()) throw std::runtime_error("there is no key " + step.text);
        key.code = known->code;
        key.character = known->character;
        device().keyboard().pressKey(key);
        passFrame();
    }
    void background(const Step& step) {
        device().setInBackground(true);
        pass(step.numbers[0] * SECOND);
        device().setInBackground(false);
        passFrame();
    }
    void picture(const Step& step) {
        if (!Files::isSafeName(step.text)) throw std::runtime_error(step.text + " is no name for a file");
        std::filesystem::create_directories(_pictureFolder);
        const std::filesystem::path path = _pictureFolder / step.text;
        if (!device().screenshot()->writePng(path.c_str()))
            throw std::runtime_error(path.string() + " cannot be written");
    }
    void end(const Step&) { _hasEnded = true; }
    bool hasEnded() const { return _hasEnded; }

private:
    static constexpr Pointers::Contact FINGER = 1, SECOND_FINGER = 2;

    /// The application starts with the first step that needs it.
    Device& device() {
        if (!_device) {
            _device.emplace(_options);
            _application.start(*_device);
            pass(0);
        }
        if (_isOver) throw std::runtime_error("the application has ended");
        return *_device;
    }
    std::string screen() {
        device();
        return _application.currentScreen();
    }
    void pass(double milliseconds) {
        device().run(milliseconds);
        _isOver = device().isEnding();
    }
    void passFrame() { pass(SECOND / device().stage().frameRate()); }
    template <class Move> void stroke(Point from, const Move& move, Pointers::Contact contact = FINGER) {
        constexpr int PARTS = 6; // Of one frame each: a quick thumb.
        device().pointers().press(contact, from);
        for (int part = 1; part <= PARTS; ++part) {
            passFrame();
            move(static_cast<double>(part) / PARTS);
        }
    }

    /// Layout units to the stage.
    Point place(const Step& step, std::size_t first = 0) {
        const Stage& stage = device().stage();
        const double unit = pixelsPerUnit(stage.pixelWidth(), stage.pixelHeight());
        constexpr Point MIDDLE {PLAY_WIDTH / 2., PLAY_HEIGHT / 2.};
        return {
            MIDDLE.x + (step.numbers[first] - MIDDLE.x) * unit, MIDDLE.y + (step.numbers[first + 1] - MIDDLE.y) * unit};
    }

    WalkthroughApplication& _application;
    std::filesystem::path _pictureFolder;
    Device::Options _options;
    std::optional<Device> _device;
    bool _isOver = false, _hasEnded = false;
};

/// N stands for a number, W for a word, T for the rest of the line.
struct Walkthrough::Command {
    std::string_view form;
    void (WalkthroughPlayer::*play)(const Step& step);
    static const std::array<Command, 17> ALL;
};

const std::array<Walkthrough::Command, 17> Walkthrough::Command::ALL {{
    {"window N N", &WalkthroughPlayer::window},
    {"seed N", &WalkthroughPlayer::seed},
    {"wait N", &WalkthroughPlayer::wait},
    {"wait for W", &WalkthroughPlayer::waitFor},
    {"expect screen W", &WalkthroughPlayer::expectScreen},
    {"after N seconds expect screen W", &WalkthroughPlayer::expectLater},
    {"tap N N", &WalkthroughPlayer::tap},
    {"press N N", &WalkthroughPlayer::press},
    {"move N N", &WalkthroughPlayer::move},
    {"release", &WalkthroughPlayer::release},
    {"swipe N N N N", &WalkthroughPlayer::swipe},
    {"pinch N N N", &WalkthroughPlayer::pinch},
    {"type T", &WalkthroughPlayer::type},
    {"key W", &WalkthroughPlayer::key},
    {"background N", &WalkthroughPlayer::background},
    {"picture W", &WalkthroughPlayer::picture},
    {"end", &WalkthroughPlayer::end},
}};

namespace {

/// Takes the first word off a line.
std::string_view takeWord(std::string_view& line) {
    const std::size_t end = std::min(line.find(' '), line.size());
    const std::string_view word = line.substr(0, end);
    line.remove_prefix(std::min(line.find_first_not_of(' ', end), line.size()));
    return word;
}

bool reads(std::string_view form, std::string_view line, std::vector<double>& numbers, std::string& text) {
    numbers.clear();
    while (!form.empty()) {
        const std::string_view wanted = takeWord(form);
        if (wanted == "T") {
            text = line;
            return !line.empty();
        }
        const std::string_view word = takeWord(line);
        if (word.empty()) return false;
        if (wanted == "N") {
            numbers.push_back(parseReal(word));
            if (!std::isfinite(numbers.back())) return false;
        } else if (wanted == "W") {
            text = word;
        } else if (word != wanted) {
            return false;
        }
    }
    return line.empty();
}

} // namespace

Walkthrough::Walkthrough(std::string file, std::string_view text) : _file(std::move(file)) {
    std::string faults;
    int number = 0;
    for (std::string line : split(text, "\n")) {
        ++number;
        if (!line.starts_with("type ")) line = trim(line.substr(0, (" " + line).find(" #")));
        if (line.empty()) continue;
        Step step {nullptr, {}, "", number};
        for (const Command& command : Command::ALL)
            if (!step.command && reads(command.form, line, step.numbers, step.text)) step.command = &command;
        if (step.command)
            _steps.push_back(std::move(step));
        else
            faults += (faults.empty() ? "" : "\n") + place(number) + "not understood: " + line;
    }
    if (!faults.empty()) throw std::runtime_error(faults);
}

void Walkthrough::play(
    WalkthroughApplication& application, std::filesystem::path pictureFolder, Device::Options options) const {
    WalkthroughPlayer player(application, std::move(pictureFolder), std::move(options));
    for (const Step& step : _steps) {
        if (player.hasEnded()) return;
        try {
            (player.*step.command->play)(step);
        } catch (const std::exception& error) {
            throw std::runtime_error(place(step.line) + error.what());
        }
    }
}

std::string Walkthrough::place(int line) const {
    return _file + ":" + std::to_string(line) + ": ";
}
