/*
 * Follows SVG art from its text to the result. For most tests piece() wraps a short drawing in a
 * file with common styles and a red block, reads its one piece and makes a clip of it; the tests
 * then step the clip and look at pixels, labels, snapshots or children. The faults are tested on
 * whole texts without this wrapping, because their line numbers matter.
 */
#include "assets/svg/ArtFile.hpp"

#include "platform/painting/Draw.hpp"

#include <gtest/gtest.h>

namespace {

// The block is filled with plain #ff0000, the value of --main, and still turns blue inside .ice,
// where --main is #0000ff: a colour that equals this variable of :root follows it. The animations
// last .267s or .133s, which is 8 or 4 frames at 30 frames a second.
const std::string STYLES = ":root{--main:#ff0000;--deep:#880000}\n"
                           ".ice{--main:#0000ff}\n"
                           ".green{fill:#00ff00}\n"
                           "@keyframes slide{0%{translate:0 0}100%{translate:8px 0}}\n"
                           "@keyframes swap{0%{opacity:0;animation-timing-function:step-end}50%,100%{opacity:1}}\n"
                           "@keyframes sway{0%,100%{translate:0}50%{translate:4px}}\n"
                           ".slide{animation:slide .267s linear infinite}\n"
                           ".jump{animation:slide .267s step-end infinite}\n"
                           ".late{animation:slide .267s linear infinite;animation-delay:-.133s}\n"
                           ".swap{animation:swap .133s linear infinite}\n"
                           ".sway{animation:sway .267s linear infinite}\n";

/// A file with one piece, 16 by 16, without lines and with a red square of 4 by 4 to use.
std::shared_ptr<Clip> piece(
    const std::string& drawing, const std::string& frames = "1", const std::string& labels = "") {
    // The outer svg holds styles and definitions; the inner one with the id is the piece. The file
    // object ends with this function, so the clip must not depend on it afterwards.
    ArtFile file(
        "test.svg",
        "<svg><style>" + STYLES + "</style><defs><rect id=\"block\" width=\"4\" height=\"4\" fill=\"#ff0000\"/></defs>"
            + "<svg id=\"Piece\" width=\"16\" height=\"16\" data-frames=\"" + frames + "\" data-labels=\"" + labels
            + "\">" + drawing + "</svg></svg>");
    return std::make_shared<Clip>(file.read(*file.pieces().front()));
}

std::uint32_t pixel(const Clip& clip, int x, int y) {
    return draw(clip)->pixel(x, y);
}

// Alpha stands in the highest byte, so NOTHING is fully transparent and differs from opaque black,
// 0xFF000000.
constexpr std::uint32_t RED = 0xFFFF0000, BLUE = 0xFF0000FF, GREEN = 0xFF00FF00, NOTHING = 0;

} // namespace

// Strength goes as in CSS: a class beats the fill attribute, a style attribute beats the class,
// and a group's fill reaches shapes that have none. Inside a contour group the outline of a shape
// is painted without its fill, and parts of class inside are left out; elsewhere such parts are
// painted as usual.
TEST(ArtFileTest, PaintsWhatABrowserPaints) {
    const struct {
        // Transforms apply from the right: with translate(8) scale(2) the block at x 1 starts at 8
        // + 2 * 1 = 10 and is 8 wide, so 9 is bare and 11 is red. In paths, z returns to the start
        // of the figure, so m-8-8 after a figure from 8,8 begins at 0,0, and the arc text 0116
        // means flag 0, flag 1 and the number 16. Dashes of 4 with gaps of 8 leave x 4 to 12 bare.
        const char* drawing;
        int x, y;
        // Compared exactly, so a point has to lie where its pixel is wholly covered or wholly
        // bare, away from smoothed edges.
        std::uint32_t color;
    } cases[] {
        {"<rect x='4' width='4' height='4' fill='#00ff00'/>", 5, 1, GREEN},
        {"<use xlink:href='#block' x='8'/>", 9, 1, RED},
        {"<use xlink:href='#block' transform='translate(8) scale(2)' x='1'/>", 9, 1, NOTHING},
        {"<use xlink:href='#block' transform='translate(8) scale(2)' x='1'/>", 11, 7, RED},
        {"<use xlink:href='#block' transform='rotate(90 8 8)'/>", 13, 1, RED},

        {"<g class='ice'><use xlink:href='#block'/></g>", 1, 1, BLUE},
        {"<rect class='green' fill='#ff0000' width='4' height='4'/>", 1, 1, GREEN},
        {"<rect class='green' style='fill:#ff0000' width='4' height='4'/>", 1, 1, RED},
        {"<g fill='#00ff00'><rect width='4' height='4'/></g>", 1, 1, GREEN},

        {"<path fill='#00ff00' d='M8 8h4v4h-4z m-8-8 4 0 0 4-4 0'/>", 1, 1, GREEN},
        {"<path fill='#00ff00' d='M8 8h4v4h-4z m-8-8 4 0 0 4-4 0'/>", 9, 9, GREEN},
        {"<path fill='#00ff00' d='M0 8a8 8 0 0116 0z'/>", 8, 2, GREEN},
        {"<path fill='#00ff00' d='M0 8a8 8 0 0116 0z'/>", 8, 9, NOTHING},
        {"<path fill='#00ff00' fill-rule='evenodd' d='M0 0h16v16h-16zM4 4h8v8h-8z'/>", 8, 8, NOTHING},
        {"<path fill='#00ff00' d='M0 16Q0 0 8 0T16 16'/>", 13, 5, GREEN},
        {"<polygon fill='#00ff00' points='0,0 16,0 16,16'/>", 12, 4, GREEN},
        {"<line x2='16' y1='8' y2='8' stroke='#00ff00' stroke-width='4'/>", 8, 9, GREEN},
        {"<line x2='16' y1='8' y2='8' stroke='#00ff00' stroke-width='4' stroke-dasharray='4 8'/>", 8, 9, NOTHING},

        {"<rect width='16' height='16' stroke='#00ff00' stroke-width='16'/>", 4, 4, GREEN},
        {"<rect width='16' height='16' stroke='#00ff00' stroke-width='16' paint-order='stroke'/>", 4, 4, 0xFF000000},
        {"<g class='contour' stroke='#00ff00' stroke-width='2'><use xlink:href='#block' x='8'/></g>", 10, 2, NOTHING},
        {"<g class='contour' stroke='#00ff00' stroke-width='2'><use xlink:href='#block' x='8'/></g>", 8, 2, GREEN},
        {"<g class='contour' stroke='#00ff00'><g class='inside'><use xlink:href='#block'/></g></g>", 0, 2, NOTHING},
        {"<g class='inside'><use xlink:href='#block'/></g>", 2, 2, RED},

        {"<clipPath id='c'><circle cx='4' cy='4' r='4'/></clipPath><rect width='8' height='8' clip-path='url(#c)'/>", 0,
         0, NOTHING},
        {"<svg width='8' height='8'><rect width='16' height='16'/></svg>", 9, 4, NOTHING},
        {"<g transform='translate(4)'><svg width='8' height='8' viewBox='0 0 4 4'><use xlink:href='#block'/></svg></g>",
         11, 7, RED},
        {"<linearGradient id='g'><stop offset='50%' stop-color='#ff0000'/><stop offset='.5' stop-color='#0000ff'/>"
         "</linearGradient><rect x='8' width='8' height='8' fill='url(#g)'/>",
         14, 4, BLUE},
        {"<linearGradient id='g' gradientUnits='userSpaceOnUse' x2='16'><stop offset='.5' stop-color='#ff0000'/>"
         "<stop offset='.5' stop-color='#0000ff'/></linearGradient><rect width='8' height='8' fill='url(#g)'/>",
         6, 4, RED},
        {"<text x='16' y='14' font-size='24' text-anchor='end'>I</text>", 2, 8, NOTHING},
        {"<text x='8' y='14' font-size='24' text-anchor='middle'>I</text>", 8, 8, 0xFF000000},
        {"<title>Words</title><metadata><x:y/></metadata><use xlink:href='#block'/>", 1, 1, RED},
    };
    for (const auto& [drawing, x, y, color] : cases)
        EXPECT_EQ(pixel(*piece(drawing), x, y), color) << drawing << " at " << x << ", " << y;
}

TEST(ArtFileTest, MovesOnWholeFrames) {
    // Slide moves 8px in 8 frames, one pixel a frame, and starts over at the ninth. A delay of
    // -.133s begins 4 frames in, at place 4. Swap is hidden for the first two of its 4 frames.
    // With 8/3 the clip has 8 frames but takes a new picture only at every third, so frames 1, 4
    // and 7 show 0, 3 and 6. A data-frame of 4 starts the group at its fourth frame, place 3.
    const struct {
        const char *drawing, *frames;
        const char* seen; // For each frame the place of the red square, or "-".
    } cases[] {
        {"<g class='slide'><use xlink:href='#block'/></g>", "9", "0 1 2 3 4 5 6 7 0"},
        {"<g class='late'><use xlink:href='#block'/></g>", "5", "4 5 6 7 0"},
        {"<g class='jump'><use xlink:href='#block'/></g>", "9", "0 0 0 0 0 0 0 0 0"},
        {"<g class='swap'><use xlink:href='#block'/></g>", "5", "- - 0 0 -"},
        {"<g class='slide'><use xlink:href='#block'/></g>", "8/3", "0 0 0 3 3 3 6 6"},
        {"<g data-frame='4'><g class='slide'><use xlink:href='#block'/></g></g>", "2", "3 4"},
    };
    for (const auto& [drawing, frames, seen] : cases) {
        const auto clip = piece(drawing, frames);
        std::string places;
        for (int frame = 1; frame <= clip->frameCount(); ++frame, clip->nextFrame()) {
            // Row 1 crosses the block, so the first red pixel is its left edge; x reaches 16 if
            // there is none.
            int x = 0;
            while (x < 16 && pixel(*clip, x, 1) != RED) ++x;
            places += (frame > 1 ? " " : "") + (x < 16 ? std::to_string(x) : "-");
        }
        EXPECT_EQ(places, seen) << drawing;
    }
}

TEST(ArtFileTest, LabelsHaveTheirOwnPace) {
    const auto clip = piece("<g class='slide'><use xlink:href='#block'/></g>", "8/2", "idle:1/4 attack:5 end:8/3");
    // Entry i holds the picture of frame i + 1. Idle keeps each picture for 4 frames, so frames 1
    // to 4 show 1. Attack begins at 5 without a pace of its own and takes the 2 of the file,
    // giving 5, 5, 7. End cuts this off at 8.
    EXPECT_EQ(clip->definition().pictures, (std::vector {1, 1, 1, 1, 5, 5, 7, 8}));
    clip->goToLabel("attack");
    EXPECT_EQ(clip->frame(), 5);
}

TEST(ArtFileTest, FramesThatLookAlikeAreKnownBeforeTheyAreDrawn) {
    const auto clip = piece("<g class='sway'><use xlink:href='#block'/></g>", "8");
    std::vector<Snapshot> frames;
    // The square stands at 0, 1, 2, 3, 4, 3, 2, 1, so indexes 2 and 6 both see it at 2 and index 4
    // sees it at 4. A snapshot has to keep its frame while the clip moves on.
    for (int frame = 1; frame <= 8; ++frame, clip->nextFrame()) frames.emplace_back(*clip, DrawOptions {});
    EXPECT_TRUE(frames[2].looksLike(frames[6]));
    EXPECT_FALSE(frames[2].looksLike(frames[4]));
}

TEST(ArtFileTest, NamedPartsBecomeChildren) {
    const auto clip = piece(
        "<g transform='translate(4 2)'><g class='slide' data-name='arrow'><use xlink:href='#block'/></g></g>", "8");
    const auto arrow = clip->childNamed("arrow");
    ASSERT_TRUE(arrow);
    clip->goToFrame(4);
    // The group's 4 plus the 3 pixels that the slide has made by frame 4. The child was fetched
    // before the jump and follows its parent's frame.
    EXPECT_EQ(arrow->x(), 7);
    EXPECT_EQ(arrow->y(), 2);
    EXPECT_EQ(arrow->width(), 4);
}

TEST(ArtFileTest, FaultsHaveTheirFileAndLine) {
    // Lines count from 1, through styles and their comments as well. An entry with only a line and
    // a colon checks the place and leaves the words open.
    const std::pair<std::string, std::string> cases[] {
        {"<svg>\n<svg id='a'", "2: "},
        {"<html/>", "1: This is no drawing"},
        {"<svg><style>\n.a{fill:red}\n\n:root{--main:red}</style></svg>", "4: \"red\" is no colour"},
        {"<svg><style>/*\n*/\n@keyframes a{0%{scale:x}}</style></svg>", "3: scale needs a number"},
        {"<svg><svg id='a' width='3000' height='1'/></svg>", "1: The piece is too large"},
        {"<svg><svg id='a' data-frames='301'/></svg>", "1: There are too many frames"},
        {"<svg><svg id='a'>\n<rect fill='red' width='1' height='1'/></svg></svg>", "2: \"red\" is no colour"},
        {"<svg><svg id='a'>\n<rect fill='url(#b)' width='1' height='1'/></svg></svg>",
         "2: There is nothing called url(#b)"},
        {"<svg><svg id='a'>\n<use xlink:href='#b'/></svg></svg>", "2: There is nothing called #b"},
        {"<svg><svg id='a'>\n<use xlink:href='b.svg#b'/></svg></svg>", "2: Other files cannot be used here"},
        {"<svg><svg id='a'>\n<g id='b'><use xlink:href='#b'/></g></svg></svg>",
         "2: This is nested too deeply, or it uses itself"},
        {"<svg><svg id='a'>\n<image/></svg></svg>", "2: <image> is no part of the format"},
        {"<svg><svg id='a'>\n<g filter='url(#b)'/></svg></svg>",
         "2: Filters, masks, markers and blending are no part of the format"},
        {"<svg><svg id='a'>\n<path d='M0 0L1'/></svg></svg>", "2: "},
        {"<svg><svg id='a'>\n<g transform='spin(4)'/></svg></svg>", "2: \"spin\" is no transform"},
        {"<svg><svg id='a'>\n<g style='animation:b 1s linear infinite'/></svg></svg>", "2: There are no @keyframes b"},
        {"<svg><svg id='a'>\n<g stroke-dasharray='0'/></svg></svg>", "2: \"0\" are no dashes"},
    };
    for (const auto& [text, fault] : cases) {
        try {
            ArtFile file("test.svg", text);
            // A fault may come up while the file is taken in or only when a piece is read, so the
            // try block covers both steps.
            for (const XmlNode* const piece : file.pieces()) file.read(*piece);
            ADD_FAILURE() << "No fault in " << text;
        } catch (const ArtError& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with("test.svg:" + fault))
                << error.what() << " in " << text;
        }
    }
}
