/*
 * Plays walkthrough texts with the sample application and compares what comes back with "passed"
 * or an exact message. For most cases resultOf writes the text and one shared file into a
 * temporary folder, plays it, and strips the message of paths and of the report on the scene. The
 * last test runs a separate program instead and checks its exit status, its error output and the
 * picture it leaves.
 */
#include "walkthrough/Walkthrough.hpp"

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <cstdlib>
#include <stdexcept>

namespace {

/// Plays the text as "some.txt", and returns what went wrong without the report on the scene.
std::string resultOf(std::string_view text, const std::filesystem::path& pictures = {}) {
    const TemporaryFolder folder;
    Files::write(folder.path() / "some.txt", text);
    Files::write(folder.path() / "shared/opening.txt", "key enter\nexpect screen key:13\n");
    try {
        // The application lives until the call is over. Pictures go into the temporary folder, and
        // vanish with it, unless the caller names another.
        playWalkthrough(
            folder.path() / "some.txt", *makeWalkthroughApplication(), pictures.empty() ? folder.path() : pictures);
        return "passed";
    } catch (const std::runtime_error& error) {
        const std::string message = replaceAll(error.what(), folder.path().string() + "/", "");
        return message.substr(0, message.find("\n  screen:"));
    }
}

struct Case {
    const char *text, *result;
};

// Points count in a play area of 640 by 480, which grows with the window around its middle,
// 320,240. At 900 by 600 it grows by 1.25, so x 340 becomes 320 + 20 * 1.25 = 345. A # starts a
// remark at the start of a line or after a space, but not inside Aé#1. Nothing after "end" is
// played.
TEST(Walkthrough, DoesWhatAPersonDoes) {
    // Needed besides the folder inside resultOf, which is gone before the picture is read.
    const TemporaryFolder folder;
    EXPECT_EQ(
        resultOf(
            "# A remark\n"
            "window 1280 960\n"
            "seed 7\n"
            "expect screen start\n"
            "tap 0 0 # the corner of the play area\n"
            "expect screen click:-320,-240\n"
            "window 900 600\n"
            "expect screen resized\n"
            "press 320 240\n"
            "move 340 240\n"
            "release\n"
            "expect screen click:345,240\n"
            "swipe 500 100 200 100\n"
            "expect screen swipe:-1\n"
            "pinch 320 240 2.5\n"
            "expect screen zoom:2.5\n"
            "pinch 320 240 0.2\n"
            "expect screen zoom:0.5\n"
            "key enter\n"
            "expect screen key:13\n"
            "background 600\n"
            "wait for back:10\n"
            "picture seen.png\n"
            "type Aé#1\n"
            "after 0.1 seconds expect screen Aé#1\n"
            "end\n"
            "expect screen nothing\n",
            folder.path() / "pictures"),
        "passed");
    const auto file = Files::read(folder.path() / "pictures" / "seen.png");
    ASSERT_TRUE(file);
    const Picture picture = readPicture(std::as_bytes(std::span(*file)));
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->pixelWidth(), 900);
    EXPECT_EQ(picture->pixel(899, 599), 0xFF336699);
}

TEST(Walkthrough, NamesTheLineOfEveryFault) {
    // Lines are checked before they are played, so the first case gets all three complaints at
    // once. Empty lines count. A screen name may stop at a slash: game fits game/play but not
    // gameOver. A fault in an included file carries that file's name and line.
    for (const Case& one : {
             Case {
                 "wait\npress 1\n\ntap 1 x\nend",
                 "some.txt:1: not understood: wait\n"
                 "some.txt:2: not understood: press 1\n"
                 "some.txt:4: not understood: tap 1 x"},
             Case {"wait for title", "some.txt:1: after 60 seconds, expected the screen title, but it is start"},
             Case {"wait 1\nkey escape", "some.txt:2: no way out"},
             Case {"wait 1\nseed 2", "some.txt:2: this line belongs before the start, or right after a restart"},
             Case {"type bye\nwait 1\ntap 1 1", "some.txt:2: the application has ended"},
             Case {"type bye\nend\ntap 1 1", "passed"},
             Case {"include shared/opening.txt\nexpect screen key:13", "passed"},
             Case {
                 "type a\ninclude shared/opening.txt", "shared/opening.txt:2: expected the screen key:13, but it is a"},
             Case {"include nothing.txt", "some.txt:1: nothing.txt cannot be read"},
             Case {"include some.txt", "some.txt:1: some.txt includes itself"},
             Case {"type game/play\nwait for game/play\nexpect screen game", "passed"},
             Case {"type gameOver\nexpect screen game", "some.txt:2: expected the screen game, but it is gameOver"},
             Case {"picture ../x.png", "some.txt:1: ../x.png is no name for a file"},
         })
        EXPECT_EQ(resultOf(one.text), one.result);
}

TEST(Walkthrough, TapsAndExpectsOnlyWhatCanBeSeen) {
    // An expect line looks at once, while a tap waits up to 20 seconds for its target to be
    // visible, alone of its name and uncovered. It also waits for rest: sliding is hit at 510,450,
    // the middle of its last place. Texts match by whole words, so neither Draw nor 50 is found.
    for (const Case& one : {
             Case {"tap right/buy\nexpect screen click:130,410", "passed"},
             Case {"touch\ntap \"lid\"\nexpect screen touch:210,410", "passed"},
             Case {"expect no sliding\ntap sliding\nexpect screen click:510,450", "passed"},
             Case {"tap buy", "some.txt:1: after 20 seconds, 2 objects are named buy"},
             Case {"tap covered", "some.txt:1: after 20 seconds, a tap on covered would hit something in lid"},
             Case {"tap hidden", "some.txt:1: after 20 seconds, nothing named hidden is visible"},
             Case {"expect no faded\nexpect no outside\nexpect lid\nexpect no lid", "some.txt:4: lid is visible"},
             Case {"expect text Drawn into a\nexpect sign says 150\nexpect no text 50", "passed"},
             Case {"expect text Draw", "some.txt:1: no text says \"Draw\""},
             Case {"expect no text picture", "some.txt:1: a text says \"picture\""},
             Case {"expect lid says 150", "some.txt:1: lid does not say \"150\"; its texts: none"},
         })
        EXPECT_EQ(resultOf(one.text), one.result) << one.text;
}

TEST(Walkthrough, ARestartKillsTheApplicationAndKeepsItsFilesItsClockAndItsSetup) {
    // The first start and two restarts make 3, and 120 + 61 seconds make minute 3. The ends stay 0
    // because a killed application never reaches its destructor. Touch and the window size are not
    // given again, but still hold.
    EXPECT_EQ(
        resultOf("touch\nwait 120\nwindow 900 600\nrestart\n"
                 "wait 61\nrestart\n"
                 "expect text starts 3 ends 0 minute 3 touch\ntap 0 0\nexpect screen touch:-80,-60"),
        "passed");
}

TEST(Walkthrough, TheProgramTakesAWindowSizeAndEndsWithOneWhenSomethingIsNotAsExpected) {
    const TemporaryFolder folder;
    const std::string file = folder.path() / "title.txt";
    const auto run = [&](std::string_view text, const char* arguments = "") {
        Files::write(file, text);
        // Captures the file descriptor, so what the program started below writes is caught too.
        testing::internal::CaptureStderr();
        const int status = std::system((SAMPLE_PROGRAM " " + file + " " + folder.path().string() + arguments).c_str());
        return std::to_string(WEXITSTATUS(status)) + " " + testing::internal::GetCapturedStderr();
    };
    EXPECT_EQ(run("expect screen start\n"), "0 ");
    EXPECT_EQ(run("tap 0 0\nexpect screen click:-80,-60\n", " 900 600"), "0 ");
    // The line after the failure is not played, so there is only one start. The names leave out
    // what cannot be seen, such as sliding at its first place, and list buy once for two boxes.
    EXPECT_EQ(
        run("\nexpect screen title\nrestart"),
        "1 " + file + ":2: expected the screen title, but it is start\n"
            + "  screen:  start\n"
              "  names:   buy, left, right, covered, lid, sign\n"
              "  texts:   \"Drawn into a picture\", \"150\", \"starts 1 ends 0 minute 0\"\n"
              "  picture: "
            + (folder.path() / "title-failed.png").string() + "\n");
    EXPECT_TRUE(Files::read(folder.path() / "title-failed.png"));
}

} // namespace
