/*
 * Puts two shapes into a RowContainer, moves one to another row and checks their rows and their
 * order.
 */
#include "widgets/RowContainer.hpp"

#include "platform/display/Shape.hpp"

#include <gtest/gtest.h>

TEST(RowContainerTest, ShowsLowerRowsInFront) {
    RowContainer rows(3);
    const auto rowOf = [&](const DisplayObject& child) { return rows.indexOf(*child.parent()); };
    const auto one = std::make_shared<Shape>(), two = std::make_shared<Shape>();
    rows.addChildToRow(one, 2);
    // Behind puts two at index 0 and so moves one up to 1.
    rows.addChildToRow(two, 2, InRow::Behind);
    EXPECT_EQ(rowOf(*one), 2);
    EXPECT_EQ(one->parent()->indexOf(*one), 1);
    EXPECT_EQ(one->parent()->indexOf(*two), 0);
    rows.changeRows(one, 0);
    EXPECT_EQ(rowOf(*one), 0);
    EXPECT_EQ(two->parent()->childCount(), 1);
    // With three rows, only 0 to 2 are valid.
    EXPECT_THROW(rows.addChildToRow(one, 3), std::logic_error);
    EXPECT_THROW(rows.addChildToRow(one, -1), std::logic_error);
}
