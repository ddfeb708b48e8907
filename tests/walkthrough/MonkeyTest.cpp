/*
 * Lets the monkey tap its way through a small house with a chosen flaw and checks what it reports.
 * A press on the only button reaches goOn, which moves the house from room to room and shows the
 * result in currentScreen and in the button's name. Guide tells the monkey where home is and how
 * long the way back may take. resultOf plays one text and joins output and outcome into one
 * string, so that the tests can compare whole runs.
 */
#include "walkthrough/monkey/Monkey.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/display/BitmapDisplay.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

enum class Flaw { None, Throws, DeadButton, CoveredButton, NoWayBack, LosesThings };

/// One button leads from the home screen through a hall to a cellar, and from there home again. Its name tells how
/// often it has been tapped. The flaw shows in the cellar.
class House : public WalkthroughApplication {
public:
    explicit House(Flaw flaw) : _flaw(flaw) {}

    void start(Device& device) override {
        auto& button = device.stage().add<BitmapDisplay>(std::make_shared<Bitmap>(40, 40));
        button.setPosition(300, 220);
        _listenings.on(button, EventType::PRESS, [this, &button] { goOn(button); });
    }
    std::string currentScreen() const override { return ROOMS[_room]; }
    int taps() const { return _taps; }
    WalkthroughCommands commands() override { return monkeyCommands(_guide); }

private:
    static constexpr const char* ROOMS[] {"home", "hall/stairs", "cellar"};
    static constexpr int CELLAR = 2;

    struct Guide : MonkeyGuide {
        explicit Guide(Flaw given) : flaw(given) {}
        std::string_view homeScreen() const override { return ROOMS[0]; }
        MonkeyErrand wayHome() const override { return {.seconds = 100}; }
        // The wait is longer than the minute without input that otherwise counts as a trap.
        void checkAtHome(MonkeyHands& hands) override {
            if (flaw == Flaw::LosesThings) throw std::runtime_error("the keys are gone");
            hands.play("wait 61"); // A check that takes long is no trap.
        }
        const Flaw flaw;
    };

    void goOn(DisplayObject& button) {
        // Returns before the name changes, so a tap leaves the picture as it was.
        if (_room == CELLAR && _flaw == Flaw::DeadButton) return;
        // Counts before the flaws that follow, so the third tap, the first one in the cellar,
        // gives "fell after 3 taps".
        button.setName("door" + toText(++_taps));
        // The new name shows that the tap was taken, but the room stays. So the search for home
        // fails after its 100 s, and not after a minute without input.
        if (_room == CELLAR && _flaw == Flaw::NoWayBack) return;
        if (_room == CELLAR && _flaw == Flaw::Throws) throw std::runtime_error("fell after " + toText(_taps) + " taps");
        _room = (_room + 1) % 3;
        if (_room == CELLAR && _flaw == Flaw::CoveredButton) cover(button);
    }

    /// The name goes on changing, like an animation behind a veil that nobody takes away.
    void cover(DisplayObject& button) {
        Container& stage = *button.parent();
        stage.add<BitmapDisplay>(std::make_shared<Bitmap>(640, 480));
        _listenings.on(stage, EventType::FRAME, [&button, frames = 0]() mutable { button.setName(toText(++frames)); });
    }

    // Stands before _guide, because members are initialized in the order of their declaration and
    // _guide copies it.
    const Flaw _flaw;
    Guide _guide {_flaw};
    int _room = 0;
    int _taps = 0;
    Listenings _listenings;
};

/// Returns the output, followed by the first line of the failure or by the number of taps.
std::string resultOf(Flaw flaw, std::string_view text, const std::filesystem::path& folder) {
    const std::filesystem::path file = folder / "some.txt";
    Files::write(file, text);
    House house(flaw);
    std::string result;
    testing::internal::CaptureStdout();
    try {
        playWalkthrough(file, house, folder);
        result = "passed with " + toText(house.taps()) + " taps in " + house.currentScreen();
    } catch (const std::runtime_error& error) {
        const std::string message = split(error.what(), "\n").front();
        // Drops the file and line that come before the first ": ".
        result = message.substr(message.find(": ") + 2);
    }
    return testing::internal::GetCapturedStdout() + result;
}

TEST(Monkey, FindsWhatThrowsAndEveryKindOfTrap) {
    const std::pair<Flaw, const char*> cases[] {
        {Flaw::Throws, "fell after 3 taps"},
        {Flaw::DeadButton, "trapped: the picture has taken no input for a minute"},
        {Flaw::CoveredButton, "trapped: the picture has taken no input for a minute"},
        {Flaw::NoWayBack, "trapped: found no way to home in 100 s"},
        {Flaw::LosesThings, "the keys are gone"},
    };
    for (const auto& [flaw, failure] : cases) {
        const TemporaryFolder folder;
        // The second room is listed as hall: the part of hall/stairs after the slash is left out.
        EXPECT_EQ(
            resultOf(flaw, "monkey 200", folder.path()), std::string("screens seen (3): cellar hall home\n") + failure);
    }
}

TEST(Monkey, PlaysTheSameForTheSameSeedAndEndsAtHome) {
    const TemporaryFolder folder;
    const std::string result = resultOf(Flaw::None, "seed 7\nmonkey 600", folder.path());
    EXPECT_TRUE(result.ends_with(" taps in home")) << result;
    EXPECT_EQ(resultOf(Flaw::None, "seed 7\nmonkey 600", folder.path()), result);
    EXPECT_NE(resultOf(Flaw::None, "seed 8\nmonkey 600", folder.path()), result);
    // No lines are left behind by runs that pass.
    EXPECT_FALSE(Files::read(folder.path() / "some-lines.txt"));
}

TEST(Monkey, GoesNowhereOnceItIsCutShort) {
    const TemporaryFolder folder;
    // The text passes although this house has no way home, since "cut short" spares the monkey the
    // way back.
    const std::string result = resultOf(Flaw::NoWayBack, "monkey 25 cut short", folder.path());
    EXPECT_TRUE(result.ends_with(" taps in cellar")) << result;
}

TEST(Monkey, LeavesLinesThatLeadToTheSameFailure) {
    const TemporaryFolder folder;
    resultOf(Flaw::Throws, "monkey 200", folder.path());
    // The included file comes from the run before, in the same folder. It repeats the taps without
    // the monkey, so no line about screens comes first.
    EXPECT_EQ(resultOf(Flaw::Throws, "include some-lines.txt", folder.path()), "fell after 3 taps");
}

} // namespace
