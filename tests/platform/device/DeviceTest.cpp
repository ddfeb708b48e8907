/*
 * Drives a Device turn by turn, or for a span of its clock, and checks what its loop does with
 * records, timers, answers, frames, window sizes, web links and the player's folder. To leap over
 * a stall or a sleep, a test shares a ManualClock with the device and advances it between turns.
 * Times are in milliseconds. A listener stays connected only while its Listening lives, so the
 * tests keep these in local variables.
 */
#include "platform/device/Device.hpp"

#include "platform/device/Timer.hpp"

#include "base/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <stdexcept>
#include <thread>

namespace {

constexpr double MINUTE = 60'000;

/// Lets one answer in as soon as the loop looks.
class WaitingAnswer : public Network {
public:
    std::shared_ptr<HttpTransfer> send(HttpRequest) override { return nullptr; }
    void sendAndForget(HttpRequest) override {}
    void step() override {
        // The function is dropped after its call, so an answer arrives in one turn only.
        if (arrived) arrived();
        arrived = nullptr;
    }
    std::function<void()> arrived;
};

TEST(Device, WritesChangedRecordsByItselfAndWaitsAfterAFailure) {
    Device device(Device::quiet());
    const auto record = device.records().open("score");
    const std::filesystem::path file = device.home() / "records" / "score.xml";
    const std::filesystem::path obstacle = file.string() + ".new";
    // A folder now stands where the device wants to write the new file, so the write in the first
    // turn fails.
    std::filesystem::create_directories(obstacle);
    record->set("best", {1});
    device.turn();
    std::filesystem::remove(obstacle);
    // The way is free again, but the device lets this second pass without a new attempt. It tries
    // again within the minute after it.
    device.run(1000);
    EXPECT_FALSE(std::filesystem::exists(file));
    device.run(MINUTE);
    // The result of removing tells whether the file was there. With it gone, the next check proves
    // a fresh write, which no longer waits.
    EXPECT_TRUE(std::filesystem::remove(file));

    record->set("best", {2});
    device.turn();
    EXPECT_TRUE(std::filesystem::exists(file));
}

TEST(Device, AnAnswerThatCameDuringAStallBeatsItsTimeOut) {
    auto clock = std::make_shared<ManualClock>();
    auto network = std::make_shared<WaitingAnswer>();
    Device::Options options = Device::quiet();
    options.clock = clock;
    options.network = network;
    Device device(options);
    device.stage().setFrameRate(30);
    device.run(1000);

    std::string happened;
    Timer timeOut(10'000, false);
    timeOut.start();
    Listening late = timeOut.on(EventType::TIMER, [&] { happened += "time-out "; });
    network->arrived = [&] {
        happened += "answer ";
        timeOut.stop();
    };
    Listening frame = device.stage().on(EventType::FRAME, [&] { happened += "frame "; });
    const double before = device.frameTime();
    // The leap passes the time-out at 10,000 and many frames. The answer must be let in before the
    // timers are looked at, or it could not stop its own time-out. The missed frames then become a
    // single one, which moves the frame time by 250 at most.
    clock->advance(12'000);
    device.turn();
    // The clock stands still here, so this turn would bring out a time-out or a frame that was
    // merely put off.
    device.turn();
    EXPECT_EQ(happened, "answer frame ");
    EXPECT_LE(device.frameTime() - before, 250);
}

// What the game does: one frame a second in the background, and an end after fifteen minutes of it.
TEST(Device, ComesBackFromTheBackgroundAsIfNothingHadHappened) {
    Device device(Device::quiet());
    Stage& stage = device.stage();
    stage.setFrameRate(30);
    Timer end(15 * MINUTE);
    int frames = 0;
    double atReturn = 0, firstStep = 0;
    Listening listenings[] = {
        stage.on(
            EventType::DEACTIVATE,
            [&] {
                stage.setFrameRate(1);
                end.start();
            }),
        stage.on(
            EventType::ACTIVATE,
            [&] {
                stage.setFrameRate(30);
                end.stop();
                atReturn = device.frameTime();
            }),
        stage.on(
            EventType::FRAME,
            [&] {
                ++frames;
                // Keeps only the first step after the return. It must be that of 30 frames a
                // second, not the whole second between two frames in the background.
                if (atReturn > 0 && firstStep == 0) firstStep = device.frameTime() - atReturn;
            }),
        end.on(EventType::TIMER, [&] { device.exit(); }),
    };
    device.setInBackground(true);
    device.run(14 * MINUTE);
    EXPECT_NEAR(frames, 14 * 60, 1);
    device.setInBackground(false);
    // Together with the 14 minutes before, these two exceed the timer's 15, so the device would
    // have ended if the return had not stopped it.
    device.run(MINUTE * 2);
    EXPECT_TRUE(device.turn());
    EXPECT_NEAR(firstStep, 1000 / 30., 1e-6);

    device.setInBackground(true);
    device.run(16 * MINUTE);
    EXPECT_FALSE(device.turn()) << "the time-out counts anew, and ends it now";
}

TEST(Device, TimersTellOnceAfterASleepAndMayDoAnythingMeanwhile) {
    auto clock = std::make_shared<ManualClock>();
    Device::Options options = Device::quiet();
    options.clock = clock;
    Device device(options);
    std::string told;
    auto every = std::make_unique<Timer>(100), once = std::make_unique<Timer>(150, false);
    Listening listenings[] = {every->on(EventType::TIMER, [&] { told += 'e'; }), once->on(EventType::TIMER, [&] {
                                  told += 'o';
                                  every.reset();
                                  once.reset(); // The one that is telling.
                              })};
    every->start();
    once->start();
    clock->advance(99);
    device.turn();
    EXPECT_EQ(told, "");
    clock->advance(1);
    device.turn();
    EXPECT_EQ(told, "e");
    every->start(); // The period begins anew.
    clock->advance(49);
    device.turn();
    EXPECT_EQ(told, "e");
    // The single timer is due at 150 and the repeating one at 200. The earlier one tells first and
    // destroys both, so the other is never heard.
    clock->advance(86'400'000);
    device.turn();
    device.turn();
    EXPECT_EQ(told, "eo") << "due first, told first; the other one has gone";

    Timer beat(100);
    Listening beats = beat.on(EventType::TIMER, [&] { told += 'b'; });
    beat.start();
    // A day holds 864,000 periods of 100, but the timer tells once for all of them.
    clock->advance(86'400'000);
    device.turn();
    device.turn();
    EXPECT_EQ(told, "eob");
}

TEST(Device, LogsWhatListenersThrowOnceAndPlaysOn) {
    Device::Options options = Device::quiet();
    Device strict(options);
    Listening bad = strict.stage().on(EventType::FRAME, [] { throw std::runtime_error("no such spoon"); });
    EXPECT_THROW(strict.run(1000), std::runtime_error);
    bad.end();

    options.strict = false;
    Device device(options);
    int frames = 0;
    bad = device.stage().on(EventType::FRAME, [&] {
        ++frames;
        throw std::runtime_error("no such spoon");
    });
    testing::internal::CaptureStderr();
    device.run(1000);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "error in frame: no such spoon\n");
    EXPECT_GT(frames, 20);
}

TEST(Device, HasAtMostTwoAndAHalfPixelsForAUnit) {
    struct Case {
        int width, height, stageWidth, stageHeight;
        Point corner;
    };
    Device device(Device::quiet());
    // The corner is half of what is left of 640 by 480 after taking off the stage's size, rounded
    // down: (640 - 641) / 2 gives -1. The stage shrinks only when width / 640 and height / 480
    // both exceed 2.5. For 2880 by 2160 both are 4.5, which leaves 1600 by 1200; 3840 by 1200
    // stays, as its height gives just 2.5.
    for (const Case& one :
         {Case {900, 600, 900, 600, {-130, -60}}, Case {641, 480, 641, 480, {-1, 0}},
          Case {2880, 2160, 1600, 1200, {-480, -360}}, Case {0, 0, 0, 0, {320, 240}},
          Case {3840, 1200, 3840, 1200, {-1600, -360}}}) {
        device.resizeWindow(one.width, one.height);
        EXPECT_EQ(device.stage().pixelWidth(), one.stageWidth);
        EXPECT_EQ(device.stage().pixelHeight(), one.stageHeight);
        EXPECT_EQ(device.stage().corner(), one.corner);
    }
}

TEST(Device, KeepsItsFilesInThePlayersOwnFolder) {
    const TemporaryFolder folder;
    setenv("HOME", folder.path().c_str(), 1);
    Device::Options options = Device::quiet();
    options.home.clear();
    for (const char* const dataFolder : {"data", ""}) {
        // An empty variable counts like a missing one, so the folder below HOME is used.
        setenv("XDG_DATA_HOME", *dataFolder ? (folder.path() / dataFolder).c_str() : "", 1);
        // No turn follows, so the record must be on the disk by the time this temporary Device is
        // gone.
        Device(options).records().open("scores")->set("score", {1});
        const std::string expected = *dataFolder ? dataFolder : ".local/share";
        EXPECT_TRUE(std::filesystem::exists(folder.path() / expected / "munchwall/records/scores.xml")) << expected;
    }

    // No folder can be made below a device file. Opening then gives nothing instead of throwing.
    setenv("XDG_DATA_HOME", "/dev/null/nowhere", 1);
    EXPECT_FALSE(Device(options).records().open("scores"));
}

TEST(Device, LeavesAFolderToTheGameThatUsesItUntilThatIsKilled) {
    // Made before the fork, so that both processes ask for the same folder.
    const Device::Options options = Device::quiet();
    int started[2];
    ASSERT_EQ(pipe(started), 0);
    const pid_t other = fork();
    if (other == 0) {
        const Device device(options);
        // The byte tells that the folder is taken, and pause keeps the Device alive until the
        // kill.
        if (write(started[1], "1", 1) == 1) pause();
        _exit(EXIT_FAILURE);
    }
    // With this end closed, the read returns 0 if the other process dies early, instead of waiting
    // for ever.
    close(started[1]);
    char byte = 0;
    EXPECT_EQ(read(started[0], &byte, 1), 1);
    EXPECT_THROW(Device second(options), std::runtime_error);

    // A killed process runs no destructor, so the folder must become free without one.
    kill(other, SIGKILL);
    waitpid(other, nullptr, 0);
    EXPECT_NO_THROW(Device next(options));
}

TEST(Device, HandsWebLinksToTheBrowserAndTellsWhetherThereIsOne) {
    // A browser that writes down what it was started with, found where the real one would be.
    TemporaryFolder folder;
    const std::filesystem::path log = folder.path() / "log", program = folder.path() / "xdg-open";
    std::ofstream(program) << "#!/bin/sh\nfor word; do echo \"<$word>\"; done >> '" << log.string()
                           << "'\ncase $1 in *lost*) exit 3; esac\n";
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    setenv("PATH", (folder.path().string() + ":" + getenv("PATH")).c_str(), 1);
    Device::Options options = Device::quiet();
    options.openLink = nullptr;
    options.clock = nullptr; // Another program has its own time.
    Device device(options);
    const auto opens = [&device](std::string_view address) {
        std::optional<bool> outcome;
        device.openLink(address, [&](bool isOpen) { outcome = isOpen; });
        while (!outcome) device.run(10);
        return *outcome;
    };

    // None of these may reach the program: the log, compared at the end, would show them.
    for (const char* bad :
         {"file:///etc/passwd", "javascript:alert(1)", "http:/example.org", "https://", "--help", "",
          "https://example.org/\" ; touch x", "https://example.org/'$(touch x)'", "https://example.org/\nfile:///"})
        EXPECT_FALSE(opens(bad)) << bad;
    // The address must arrive as a single, unchanged word, although a shell would split it at ;
    // and &.
    EXPECT_TRUE(opens("HTTPS://example.org/shop?a=1;b=2&c=%20#top"));
    // The script ends with 3 for this one, which counts as not opened.
    EXPECT_FALSE(opens("https://example.org/lost"));
    setenv("PATH", "/nowhere", 1);
    EXPECT_FALSE(opens("https://example.org"));

    std::string opened;
    std::getline(std::ifstream(log), opened, '\0');
    EXPECT_EQ(opened, "<HTTPS://example.org/shop?a=1;b=2&c=%20#top>\n<https://example.org/lost>\n");
}

} // namespace
