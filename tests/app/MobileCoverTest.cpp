#include "app/MobileCover.hpp"

#include <gtest/gtest.h>

static std::ostream& operator<<(std::ostream& out, const Rect& box) {
    return out << box.x << ' ' << box.y << ' ' << box.width << ' ' << box.height;
}

TEST(MobileCover, EndsWhereThePlayAreaBegins) {
    struct Case {
        int width, height;
        Rect first, second;
    };
    MobileCover cover(640, 480, 0);
    for (const Case& one : {
             Case {0, 0, {-1, 0, 1, 0}, {0, 0, 1, 0}},
             Case {900, 600, {-1, 0, 51, 600}, {850, 0, 51, 600}},
             Case {800, 800, {0, -1, 800, 101}, {0, 700, 800, 101}},
             Case {1024, 768, {-1, 0, 1, 768}, {1024, 0, 1, 768}}, // Outside: there is no margin.
             Case {641, 480, {-1, 0, 2, 480}, {640, 0, 2, 480}},
         }) {
        cover.resize(one.width, one.height);
        for (const int bar : {0, 1}) {
            const DisplayObject& child = *cover.childAt(bar);
            EXPECT_EQ((Rect {child.x(), child.y(), child.width(), child.height()}), bar == 0 ? one.first : one.second)
                << one.width << " by " << one.height;
        }
    }
}
