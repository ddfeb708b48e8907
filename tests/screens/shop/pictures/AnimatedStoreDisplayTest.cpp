/*
 * Plays small hand-made animations and reads back which objects show, in which order and how they
 * are placed. The helpers build the XML of objects and frames, `makeDemo` joins it with a drawing
 * of two symbols, and `shown` turns the current picture into a text of object names.
 */
#include "screens/shop/pictures/AnimatedStoreDisplay.hpp"

#include "assets/ArtPackage.hpp"

#include <gtest/gtest.h>

namespace {

std::string object(const std::string& name, const std::string& fields, const std::string& symbol = "wide") {
    return "<animationObject name='" + name + "' symbolName='" + symbol + "'>" + fields + "</animationObject>";
}

std::string frame(int count, const std::string& objects) {
    return "<frame count='" + std::to_string(count) + "'>" + objects + "</frame>";
}

const std::string SHOWN = "<visible> true </visible>";

AnimatedStoreDisplay makeDemo(int frameCount, const std::string& frames) {
    const std::string drawing = "<svg><svg id='demo' width='50' height='40' data-frames='9'>"
                                "<g data-name='wide'><rect width='30' height='10' fill='#ff0000'/></g>"
                                "<g data-name='top'><rect width='10' height='10' fill='#00ff00'/></g></svg></svg>";
    // The definition is copied, so the frame count can be set freely for each demo.
    auto definition = std::make_shared<ClipDefinition>(ArtPackage::read(drawing, "demo").root->definition());
    definition->frameCount = frameCount;
    return {Clip(definition), readXml("<xml>" + frames + "</xml>")};
}

/// The names of what shows, from the back to the front.
std::string shown(const Container& demo) {
    std::string names;
    for (int i = 0; i < demo.childCount(); ++i) names += demo.childAt(i)->name();
    return names;
}

} // namespace

// Frames go by their `count` and not by their place in the list: the first one listed is -1 and
// never shows. A frame count of 4 plays 1, 2, 3 and starts over at 1, while a count of 1 leaves
// only frame 0 to show.
TEST(AnimatedStoreDisplay, RepeatsAllFramesButTheFirst) {
    std::string frames;
    for (int count = -1; count <= 4; ++count) frames += frame(count, object(std::to_string(count), SHOWN));
    for (const auto& [frameCount, expected] : {std::pair {4, "1231231"}, {2, "1111111"}, {1, "0000000"}}) {
        AnimatedStoreDisplay demo = makeDemo(frameCount, frames);
        std::string played;
        for (int i = 0; i < 7; ++i, demo.update(1)) played += shown(demo);
        EXPECT_EQ(played, expected);
    }
}

// Both frames have the count 1, so their objects appear together. "unsaid" does not say that it is
// visible and stays away, just as "hidden" does. "a" has layer 20 and stands in front of "b",
// which has none.
TEST(AnimatedStoreDisplay, PlacesVisibleObjectsByLayer) {
    const std::string matrix = "<matrix><a>2</a><d>1</d><tx>5</tx><ty>7</ty></matrix>";
    const AnimatedStoreDisplay demo = makeDemo(
        2,
        frame(1, object("a", SHOWN + "<layer>20</layer><alpha>50</alpha>" + matrix) + object("unsaid", ""))
            + frame(1, object("hidden", "<visible>false</visible>") + object("b", SHOWN, "unknown")));

    ASSERT_EQ(shown(demo), "ba");
    // The drawing has no symbol "unknown", yet "b" still shows and is 10 wide, as the symbol "top"
    // is.
    EXPECT_EQ(demo.childAt(0)->ownBounds().width, 10);
    EXPECT_EQ(demo.childAt(1)->ownBounds().width, 30);
    EXPECT_EQ(demo.childAt(1)->matrix(), (Matrix {2, 0, 0, 1, 5, 7}));
    EXPECT_EQ(demo.childAt(1)->alpha(), 0.5);
    // The width stays that of the drawing, although "a", doubled to 60, reaches beyond it.
    EXPECT_EQ(demo.width(), 50);
}
