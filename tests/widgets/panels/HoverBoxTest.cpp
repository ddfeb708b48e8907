/*
 * Counts the updates a hint waits, appears and fades. Ten pass unseen, then alpha grows by 0.1
 * each and later falls by 0.05.
 */
#include "widgets/panels/HoverBox.hpp"

#include "widgets/WidgetFixture.hpp"

struct HoverBoxTest : WidgetFixture {
    HoverBox box;
    void update(int frames) {
        while (frames--) box.update();
    }
};

TEST_F(HoverBoxTest, ComesAfterAMomentAndGoesSoftly) {
    box.setText("Strength\nhits harder");
    box.show(true);
    update(10);
    EXPECT_FALSE(box.visible());
    update(1);
    EXPECT_TRUE(box.visible());
    EXPECT_DOUBLE_EQ(box.alpha(), 0.1);
    update(20);
    EXPECT_EQ(box.alpha(), 1);

    box.show(false);
    update(10);
    EXPECT_NEAR(box.alpha(), 0.5, 1e-9);
    box.show(true); // Without another delay.
    update(1);
    EXPECT_NEAR(box.alpha(), 0.6, 1e-9);
    box.show(false);
    // From 0.6 that takes 12 updates; one more allows for rounding.
    update(13);
    EXPECT_FALSE(box.visible());

    box.show(true);
    update(9);
    box.show(false); // The pointer has gone on to the next thing with a hint.
    box.show(true);
    // The nine updates before no longer count.
    update(10);
    EXPECT_FALSE(box.visible());
}
