#include "app/CommandLine.hpp"

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <cstdio>
#include <stdexcept>

TEST(CommandLine, TakesAServiceThatIsEncryptedOrOnThisMachine) {
    const BuildSwitches switches = readCommandLine({"--service", "http://127.0.0.1:8080/", "--technical-errors"});
    EXPECT_EQ(switches.serviceAddress, "http://127.0.0.1:8080");
    EXPECT_TRUE(switches.displayErrorMessages);
    EXPECT_EQ(readCommandLine({"--service", "https://games.example"}).serviceAddress, "https://games.example");

    const std::vector<std::string_view> wrong[] {
        {"--service"}, {"--service", "http://games.example"}, {"--service", "file:///etc"}, {"service"}, {"--what"}};
    for (const auto& words : wrong) EXPECT_THROW(readCommandLine(words), std::runtime_error) << words.back();
}

TEST(CommandLine, TestModeCannotReachAPlayersRecords) {
    const std::filesystem::path home = Device::quiet().home;
    const auto countRuns = [&](const BuildSwitches& switches) {
        Device::Options options = Device::quiet();
        options.home = home;
        options.homeSubfolder = deviceOptionsFor(switches).homeSubfolder;
        Device device(options);
        const auto record = device.records().open("runs");
        record->set("count", {record->get("count").integerOr(0) + 1});
        record->flush();
        return record->get("count").integerOr(0);
    };
    EXPECT_EQ(countRuns({}), 1);
    EXPECT_EQ(countRuns(readCommandLine({"--server-testing"})), 1);
    EXPECT_EQ(countRuns({}), 2);
}

TEST(CommandLine, ThePlayScriptNamesEverySwitchBeforeItInstallsOrBuilds) {
    std::string known = "--offline --service";
    try {
        readCommandLine({"--unknown"});
    } catch (const std::runtime_error& error) {
        const std::string complaint = error.what();
        known += replaceAll(complaint.substr(complaint.rfind(':') + 1), " ", " --");
    }

    // The folder passes for the sources, but it has no tools.
    const TemporaryFolder folder;
    Files::write(folder.path() / "CMakeLists.txt", "");
    std::filesystem::copy(PLAY_SCRIPT, folder.path() / "play");
    for (const auto& [words, isRight] :
         {std::pair {"--help", true}, {"--warnings --ofline", false}, {"--service", false}}) {
        FILE* const script = popen(("'" + (folder.path() / "play").string() + "' " + words + " 2>&1").c_str(), "r");
        std::string said;
        for (int character; (character = std::fgetc(script)) != EOF;) said += static_cast<char>(character);
        EXPECT_EQ(pclose(script) == 0, isRight) << words;
        for (const std::string& name : split(known, " ")) EXPECT_NE(said.find(name), std::string::npos) << name;
    }
}
