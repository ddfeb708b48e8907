/*
 * Checks how typed values are read from an XML element that may hold nonsense. XmlFields looks a
 * name up, as a child or with @ as an attribute, and returns something usable in each case, while
 * complaints gather in the XmlFaults it was given. The report is therefore read after the fields.
 */
#include "base/XmlFields.hpp"

#include <gtest/gtest.h>

namespace {

TEST(XmlFields, AnIntegerIsAlwaysUsableAndSaysWhenItWasNot) {
    const struct {
        const char* field;
        int value;
        bool isFault;
    } cases[] {
        {"", 7, false},
        {"<health> 42 </health>", 42, false},
        {"<health>4.9</health>", 4, false},
        {"<health/>", 0, false},
        {"<health>-5</health>", 0, true},
        {"<health>1e99</health>", 100, true},
        {"<health>many</health>", 0, true},
    };
    for (const auto& one : cases) {
        const XmlNode enemy = readXml(std::string("<enemy>") + one.field + "</enemy>");
        XmlFaults faults("enemies.xml");
        // The fallback 7 serves a missing element, whereas an empty one reads as 0. Out of range,
        // -5 becomes 0 and 1e99 becomes 100, both with a fault.
        EXPECT_EQ(XmlFields(enemy, faults).integer("health", {0, 100}, 7), one.value) << one.field;
        EXPECT_EQ(!faults.empty(), one.isFault) << one.field;
    }
}

TEST(XmlFields, AllFaultsAreReportedWithFileAndLine) {
    const XmlNode enemy = readXml("<enemy flies='maybe' id=' rat '>\n<speed>fast</speed>\n<school>mud</school>\n"
                                  "<boss>true</boss><size>1.5</size></enemy>");
    XmlFaults faults("enemies.xml");
    const XmlFields fields(enemy, faults);

    EXPECT_EQ(fields.text("@id"), "rat");
    EXPECT_TRUE(fields.flag("boss"));
    EXPECT_EQ(fields.real("size"), 1.5);
    // An unreadable value does not take the fallback: the flag is false despite true, and speed is
    // 0 despite 3.
    EXPECT_FALSE(fields.flag("@flies", true));
    EXPECT_EQ(fields.real("speed", 3), 0);
    EXPECT_EQ(fields.oneOf("school", {"fire", "ice"}, "ice"), "ice");
    fields.require({"@id", "health"});

    EXPECT_EQ(
        faults.report(),
        "enemies.xml:1: flies cannot be \"maybe\"\n"
        "enemies.xml:2: speed cannot be \"fast\"\n"
        "enemies.xml:3: school cannot be \"mud\"\n"
        "enemies.xml:1: enemy has no health");
}

} // namespace
