#include "world/MapLayout.hpp"

#include "base/Strings.hpp"
#include "world/SampleLayout.hpp"

#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

namespace {

using Rows = std::vector<std::string>;

const PathMapTile& road(const MapLayout& layout, int column, int row) {
    return *layout.getGridSpot(column, row)->asPath();
}

/// The distances of all road tiles, laid out as the rows of a sample are.
std::string distances(const MapLayout& layout) {
    Rows rows(12);
    for (int row = 0; row < 12; ++row) {
        for (int column = 0; column < 18; ++column) {
            const PathMapTile* tile = layout.getGridSpot(column, row)->asPath();
            rows[row] += tile ? std::to_string(tile->distanceToEnd()) + " " : "x ";
        }
    }
    return sampleLayout(rows);
}

TEST(MapLayout, EveryRoadTileCountsItsShortestWay) {
    const struct {
        const char* name;
        Rows codes, steps;
    } cases[] {
        {"a bend", {"s r d", "x x e"}, {"3 2 1", "x x 0"}},
        {"two doors that join", {"s2 r d", "s1 r r e"}, {"4 3 2", "3 2 1 0"}},
        {"a longer first branch", {"x r1 r d", "s c  r2 r e"}, {"x 4 3 2", "4 3 2 1 0"}},
        {"a crossroad right before a meeting point",
         {"s c r2 r e", "x d1 u", "x d u", "x r u"},
         {"4 3 2 1 0", "x 8 3", "x 7 4", "x 6 5"}},
        {"a branch that circles back", {"s r r c r1 e", "x u l l2"}, {"5 4 3 2 1 0", "x 5 6 7"}},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(distances(MapLayout(sampleLayout(one.codes), "M")), sampleLayout(one.steps)) << one.name;
    }
}

TEST(MapLayout, BranchesGoByTheirDigitsAndDoorsByTheirNumbers) {
    // The "r1" left of the crossroad points into it, and the "d1" above it too: neither is a branch.
    const MapLayout layout(sampleLayout({"x  s2 d1", "s1 r1 c  d2", "x  x  r1 r e"}), "M");
    const PathMapTile& crossroad = road(layout, 2, 1);
    EXPECT_EQ(crossroad.numberOfNextTiles(), 2);
    EXPECT_EQ(crossroad.getNextTile(0), &road(layout, 2, 2));
    EXPECT_EQ(crossroad.getNextTile(1), &road(layout, 3, 1));
    EXPECT_EQ(crossroad.getNextTile(2), nullptr);
    EXPECT_EQ(crossroad.previousTiles().size(), 2U);
    EXPECT_EQ(road(layout, 1, 1).getNextTile(2), &crossroad);
    EXPECT_EQ(layout.pathEnd().getNextTile(), nullptr);

    ASSERT_EQ(layout.pathStarts().size(), 2U);
    EXPECT_EQ(layout.pathStarts()[0], &road(layout, 0, 1));
    EXPECT_EQ(layout.pathStarts()[1], &road(layout, 1, 0));
    EXPECT_EQ(layout.pathStarts()[1]->getNextTile(), &road(layout, 2, 0)) << "Right comes before below.";
}

TEST(MapLayout, CornersAndMeetingPointsShowTheIntersection) {
    const MapLayout layout(sampleLayout({"s1 r d", "x  x d", "s2 r r r e"}), "M");
    EXPECT_EQ(road(layout, 1, 0).displayType(), PathPiece::Horizontal);
    EXPECT_EQ(road(layout, 2, 0).displayType(), PathPiece::Intersection);
    EXPECT_EQ(road(layout, 2, 1).displayType(), PathPiece::Vertical);
    EXPECT_EQ(road(layout, 2, 2).displayType(), PathPiece::Intersection);
    EXPECT_EQ(road(layout, 3, 2).displayType(), PathPiece::Horizontal);
}

TEST(MapLayout, BlankLinesAndWhatLiesBeyondTheGridAreIgnored) {
    const std::string plain = sampleLayout({"x 7", "s r e"});
    const MapLayout layout("\n\t\n" + replaceAll(plain, "\n", ",?\r\n\n") + "e,e\n", "M");
    EXPECT_EQ(distances(layout), distances(MapLayout(plain, "M")));
    EXPECT_EQ(layout.getGridSpot(1, 0)->asEmpty()->scenery(), 7);
    EXPECT_TRUE(layout.isBuildable(1, 0));
    EXPECT_FALSE(layout.isBuildable(1, 1));
}

TEST(MapLayout, PointsFindTheirTiles) {
    const MapLayout layout(sampleLayout({"s e"}), "M");
    const AbstractMapTile* corner = layout.getGridSpot(layout.xToColumn(607), layout.yToRow(426));
    ASSERT_NE(corner, nullptr);
    EXPECT_EQ(std::pair(corner->x(), corner->y()), std::pair(576, 395));
    EXPECT_EQ(layout.xToColumn(31), 0);
    EXPECT_TRUE(layout.hasGridSpot(33, 44));
    for (const auto& [x, y] : {std::pair {32, 100}, {608, 100}, {100, 43}, {100, 427}}) {
        EXPECT_FALSE(layout.hasGridSpot(x, y)) << x << ' ' << y;
    }
    for (const auto& [column, row] : {std::pair {18, 0}, {0, 12}, {-1, 1}, {0, -1}}) {
        EXPECT_EQ(layout.getGridSpot(column, row), nullptr) << column << ' ' << row;
    }
}

TEST(MapLayout, ALayoutThatCannotBePlayedNamesItsFaultAndLine) {
    const struct {
        std::string text;
        int line;
        const char* message;
    } cases[] {
        {sampleLayout({"s1 r e", "s u"}), 1, "at least one is unnumbered"},
        {sampleLayout({"s1 r e", "s1 u"}), 1, "the way the start tiles are numbered"},
        {sampleLayout({"s1 r e", "s3 u"}), 1, "the way the start tiles are numbered"},
        {sampleLayout({"s0 r e", "s1 u"}), 0, "the way the start tiles are numbered"},
        {sampleLayout({"r e"}), 0, "no door"},
        {sampleLayout({"s r"}), 0, "no bowl"},
        {sampleLayout({"s e", "e"}), 1, "more than one bowl"},
        {sampleLayout({"x", "s r x r e"}), 1, "connecting to the end: M (column 1, row 1)"},
        {sampleLayout({"s r r r r r r r r r r r r r r r r r", "e"}), 0, "(column 17, row 0)"},
        {sampleLayout({"s c r e"}), 0, "(column 1, row 0)"},
        {sampleLayout({"s c r1 e", "x d2"}), 1, "(column 1, row 1)"},
        {sampleLayout({"s r d x e", "x u l"}), 0, "a circle"},
        {sampleLayout({"s c r1 e", "x r3"}), 1, "no door leads to the road at column 1, row 1"},
        {"x, x\n" + sampleLayout({"s e"}), 0, "row 0 has 2 tiles"},
        {split(sampleLayout({"s e"}), "\n").front(), 0, "has 1 rows"},
    };
    for (const auto& one : cases) {
        try {
            const MapLayout layout(one.text, "M");
            ADD_FAILURE() << "No fault: " << one.message;
        } catch (const LayoutError& error) {
            ASSERT_EQ(error.faults.size(), 1U) << error.what();
            EXPECT_EQ(error.faults[0].line, one.line) << error.what();
            EXPECT_NE(error.faults[0].message.find(one.message), std::string::npos) << error.what();
        }
    }
}

} // namespace
