#include "walkthrough/Walkthrough.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/TemporaryFolder.hpp"
#include "walkthrough/Player.hpp"
#include "walkthrough/Script.hpp"
#include "walkthrough/StageContents.hpp"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <span>
#include <stdexcept>

namespace {

using Kind = WalkthroughCommand::Kind;
using Steps = std::span<const WalkthroughStep>;

auto is(Kind kind) {
    return [kind](const WalkthroughStep& step) { return step.command->kind == kind; };
}

WalkthroughCommands allCommands(WalkthroughApplication& application) {
    WalkthroughCommands all {{"restart", nullptr, Kind::Restart}, {"end", nullptr, Kind::End}};
    for (const auto& table : {deviceCommands(), pointerCommands(), expectCommands(), application.commands()})
        all.insert(all.end(), table.begin(), table.end());
    return all;
}

/// Saves a picture, and returns the lines that tell what could be seen.
std::string reportScene(WalkthroughPlayer& player, const std::string& pictureName) {
    if (!player.isRunning()) return "";
    std::string report;
    try {
        report += "\n  screen:  " + player.screen();
        const StageContents contents = player.look();
        report += "\n  names:   " + contents.listNames();
        report += "\n  texts:   " + contents.listTexts();
        report += "\n  picture: " + player.savePicture(pictureName).string();
    } catch (const std::exception& error) {
        report += std::string("\n  no more can be told: ") + error.what();
    }
    return report;
}

/// One run of the application, from a start to a restart or the end.
struct Run {
    void playWith(WalkthroughPlayer& player) const {
        for (const WalkthroughStep& step : earlierSteps)
            if (is(Kind::Setup)(step)) step.command->play(player, step);
        for (const WalkthroughStep& step : steps) {
            try {
                step.command->play(player, step);
            } catch (const std::exception& error) {
                throw std::runtime_error(step.place + ": " + error.what() + reportScene(player, failurePicture));
            }
        }
    }

    /// Plays in a child process that dies without saving anything. Returns the wall time at which it died.
    double playAndKill(WalkthroughPlayer& player) const {
        const TemporaryFolder folder;
        const std::filesystem::path resultFile = folder.path() / "result";
        std::fflush(nullptr);
        const pid_t child = fork();
        if (child == 0) std::_Exit(playInto(resultFile, player));

        int status = 0;
        const bool hasEnded = child > 0 && waitpid(child, &status, 0) == child;
        const auto result = Files::read(resultFile);
        if (!hasEnded || !result) throw std::runtime_error("the application crashed before a restart");
        if (status != EXIT_SUCCESS) throw std::runtime_error(*result);
        return parseReal(*result);
    }

    int playInto(const std::filesystem::path& resultFile, WalkthroughPlayer& player) const {
        try {
            playWith(player);
            Files::write(resultFile, toText(player.options().clock->wallTime()));
            return EXIT_SUCCESS;
        } catch (const std::exception& error) {
            Files::write(resultFile, error.what());
            return EXIT_FAILURE;
        }
    }

    Steps earlierSteps, steps;
    std::string failurePicture;
};

} // namespace

void playWalkthrough(
    const std::filesystem::path& file, WalkthroughApplication& application, const std::filesystem::path& pictureFolder,
    const Device::Options& options) {
    const WalkthroughCommands commands = allCommands(application);
    const std::vector<WalkthroughStep> steps = readScript(file, commands);
    const auto end = std::ranges::find_if(steps, is(Kind::End));

    Device::Options runOptions = options;
    auto first = steps.begin();
    for (int restarts = 0;; ++restarts) {
        const auto last = std::find_if(first, end, is(Kind::Restart));
        const Run run {{steps.begin(), first}, {first, last}, file.stem().string() + "-failed.png"};
        WalkthroughPlayer player(application, pictureFolder, runOptions, restarts);
        if (last == end) {
            run.playWith(player);
            return;
        }
        runOptions.clock = std::make_shared<ManualClock>(run.playAndKill(player));
        first = last + 1;
    }
}
