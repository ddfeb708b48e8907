#include "world/EnemyLibrary.hpp"

#include "base/XmlFields.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

TEST(EnemyLibrary, LaterEntriesCountAndAVulnerabilityBeatsAResistance) {
    XmlFaults faults("enemies.xml");
    EnemyLibrary library;
    testing::internal::CaptureStderr();
    library.parseXML(
        readXml(R"(<xml>
        <enemy><debugName>Mob</debugName><speed>1</speed></enemy>
        <enemy><debugName>Mob</debugName><speed>15.9</speed>
            <resistance/>
            <resistance><school>death</school></resistance>
            <resistance><school>storm</school><amount>.5</amount></resistance>
            <resistance><school>megabomb</school><amount>.25</amount></resistance>
            <vulnerability><school>storm</school><amount>2</amount></vulnerability>
            <vulnerability><school>storm</school><amount>3</amount></vulnerability>
            <vulnerability><school>ice</school><amount>0.8</amount></vulnerability>
        </enemy></xml>)"),
        faults);
    EXPECT_EQ(
        testing::internal::GetCapturedStderr(), "warning: Enemy XML - the Mob has a vulnerability less than 1.\n");
    EXPECT_EQ(faults.report(), "");

    const EnemyDefinition& enemy = library.getEnemyDefinition("Mob");
    EXPECT_EQ(enemy.speed, 15);
    EXPECT_EQ(enemy.multiplier(School::Death), 0);
    EXPECT_EQ(enemy.multiplier(School::Storm), 3);
    EXPECT_EQ(enemy.multiplier(School::Megabomb), 0.25);
    EXPECT_EQ(enemy.multiplier(School::Ice), 0.8);
    EXPECT_EQ(enemy.multiplier(School::Fire), 1);
    EXPECT_TRUE(enemy.isResistant(School::Death));
    EXPECT_FALSE(enemy.isVulnerable(School::Death));
    EXPECT_THROW(library.getEnemyDefinition("mob"), std::logic_error);
}

} // namespace
