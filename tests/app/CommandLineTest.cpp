#include "app/CommandLine.hpp"

#include <gtest/gtest.h>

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
