#include "walkthrough/Walkthrough.hpp"

#include "base/Files.hpp"

#include "base/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <cstdlib>
#include <stdexcept>

namespace {

std::string resultOf(std::string_view text, const std::filesystem::path& pictures = "/nonexistent") {
    try {
        Walkthrough("some.txt", text).play(*makeWalkthroughApplication(), pictures);
        return "passed";
    } catch (const std::runtime_error& error) {
        return error.what();
    }
}

TEST(Walkthrough, DoesWhatAPersonDoes) {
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
    struct Case {
        const char *text, *result;
    };
    for (const Case& one : {
             Case {
                 "wait\ntap 1\n\ntap 1 x\nend",
                 "some.txt:1: not understood: wait\n"
                 "some.txt:2: not understood: tap 1\n"
                 "some.txt:4: not understood: tap 1 x"},
             Case {"wait for title", "some.txt:1: expected the screen title, but it is start"},
             Case {"wait 1\nkey escape", "some.txt:2: no way out"},
             Case {"wait 1\nseed 2", "some.txt:2: the seed comes before everything but the window's size"},
             Case {"type bye\nwait 1\ntap 1 1", "some.txt:2: the application has ended"},
             Case {"type bye\nend\ntap 1 1", "passed"},
             Case {"picture ../x.png", "some.txt:1: ../x.png is no name for a file"},
         })
        EXPECT_EQ(resultOf(one.text), one.result);
}

TEST(Walkthrough, TheProgramTakesAWindowSizeAndEndsWithOneWhenSomethingIsNotAsExpected) {
    const TemporaryFolder folder;
    const std::string file = folder.path() / "title.txt";
    const auto run = [&](std::string_view text, const char* arguments = "") {
        Files::write(file, text);
        testing::internal::CaptureStderr();
        const int status = std::system((std::string(SAMPLE_PROGRAM) + " " + file + arguments).c_str());
        return std::to_string(WEXITSTATUS(status)) + " " + testing::internal::GetCapturedStderr();
    };
    EXPECT_EQ(run("expect screen start\n"), "0 ");
    EXPECT_EQ(run("tap 0 0\nexpect screen click:-80,-60\n", " pictures 900 600"), "0 ");
    EXPECT_EQ(run("\nexpect screen title\n"), "1 " + file + ":2: expected the screen title, but it is start\n");
}

} // namespace
