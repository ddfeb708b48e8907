#include "assets/ArtPackage.hpp"

#include "assets/ArtFolder.hpp"
#include "assets/svg/PaintingWork.hpp"
#include "base/Files.hpp"

#include <gtest/gtest.h>

TEST(ArtPackageTest, PiecesAreChildrenAndAMovingOneStandsAlone) {
    const ArtPackage tiles = ArtPackage::read(
        "<svg><g transform='translate(40)'><svg id='ek_map' width='20' height='9'/></g><svg id='ek_prop_1'/></svg>",
        "ek");
    ASSERT_TRUE(tiles.root) << tiles.fault;
    EXPECT_EQ(tiles.root->frameCount(), 1);
    ASSERT_EQ(tiles.root->childCount(), 2);
    EXPECT_EQ(tiles.root->childNamed("ek_map")->width(), 20);
    EXPECT_EQ(tiles.root->childNamed("ek_map")->x(), 0);

    const ArtPackage beast =
        ArtPackage::read("<svg><svg id='_grass'/><svg id='Beast' data-frames='20'/></svg>", "beast");
    ASSERT_TRUE(beast.root) << beast.fault;
    EXPECT_EQ(beast.root->frameCount(), 20);
}

TEST(ArtPackageTest, WhatIsNoArtOrTooMuchHasAFault) {
    std::string bomb = "<svg><defs><g id='a0'><path d='M0 0h1'/></g>";
    for (int i = 1; i < 25; ++i) {
        const std::string use = "<use xlink:href='#a" + std::to_string(i - 1) + "'/>";
        bomb += "<g id='a" + std::to_string(i) + "'>" + use + use + "</g>";
    }
    std::string colors;
    for (int i = 1000; i < 2000; ++i) colors += "--a" + std::to_string(i) + ":#00" + std::to_string(i) + ';';
    const std::pair<std::string, std::string> cases[] {
        {"<html>Not found</html>", "beast:1: This is no drawing"},
        {"", "beast:1: This is no drawing"},
        {"<svg/>", "beast:1: There are no pieces"},
        {std::string(ArtPackage::MAX_BYTES + 1, ' '), "beast: The file is too large"},
        {bomb + "</defs><svg id='Beast'><use xlink:href='#a24'/></svg></svg>",
         "beast:1: The drawings are too much work"},
        {"<svg><style>:root{" + colors + "}</style></svg>", "beast:1: There are too many key colours"},
    };
    for (const auto& [file, fault] : cases) {
        const ArtPackage package = ArtPackage::read(file, "beast");
        EXPECT_EQ(package.root, nullptr);
        EXPECT_EQ(package.fault, fault);
    }
}

static std::string times(int count, const std::string& text) {
    std::string all;
    for (int i = 0; i < count; ++i) all += text;
    return all;
}

TEST(ArtPackageTest, ASmallFileCannotAskForMuchTimeOrMemory) {
    const auto used = [](int count, const std::string& definitions, const std::string& size = "") {
        return "<svg><defs>" + definitions + "</defs><svg id='Beast' " + size + ">" + times(count, "<use href='#a'/>")
            + "</svg></svg>";
    };
    const std::string large = "width='2000' height='2000'";
    const std::string wriggle = "stroke='#000000' d='M0 0" + times(1000, "l9 1-9 1") + "'";
    const std::string corners = "<g><circle r='1'/><circle cx='1999' cy='1999' r='1'/></g>";
    const std::string manyLines = "<path d='M0 0" + times(20'000, "h1") + "'/>";
    const std::string tooMuch = "beast:1: The drawings are too much work";
    const struct {
        const char* what;
        std::string file, fault;
    } cases[] {
        {"long attribute", used(9000, "<g id='a' transform='" + times(50'000, "scale(1)") + "'/>"), tooMuch},
        {"long class", used(9000, "<style>.c{" + times(50'000, "opacity:1;") + "}</style><g id='a' class='c'/>"),
         tooMuch},
        {"long gradient",
         used(9000, "<linearGradient id='g' x1='" + times(500'000, " ") + "'/><rect id='a' fill='url(#g)'/>"), tooMuch},
        {"unseen children", used(9000, "<g id='a'>" + times(50'000, "<desc/>") + "</g>"), tooMuch},
        {"many points", used(9000, "<path id='a' d='M0 0" + times(100'000, "h1") + "'/>"), tooMuch},
        {"many letters", used(1, "<text id='a'>" + times(100'000, "W") + "</text>"), tooMuch},
        {"many dashes", used(1, "<path id='a' d='M0 0h999999' stroke='#000000' stroke-dasharray='.1'/>"), tooMuch},
        {"wide lines", used(1, "<path id='a' stroke-width='1000000' " + wriggle + "/>"), tooMuch},
        {"lines that a scale makes wide",
         used(1, "<path id='a' transform='scale(1000)' stroke-width='1000' " + wriggle + "/>"), tooMuch},
        {"huge curves", used(1, "<path id='a' d='M0 0" + times(100, "c999999 999999-999999 999999 1 0") + "'/>"),
         tooMuch},
        {"lines that cross under a clip",
         used(
             1,
             "<clipPath id='c'><path d='M0 0" + times(1000, "h200l-200 .2") + "'/></clipPath><path id='a' d='M0 0"
                 + times(1000, "v200l.2-200") + "' clip-path='url(#c)'/>"),
         tooMuch},
        {"large gradients",
         used(20, "<radialGradient id='g'/><rect id='a' fill='url(#g)' width='2000' height='2000'/>", large), tooMuch},
        {"translucent layers between named parts",
         "<svg><defs><g id='a'><rect data-name='n'/>" + corners + "</g></defs><svg id='Beast' " + large
             + "><g opacity='.5'>" + times(100, "<use href='#a'/>") + "</g></svg></svg>",
         tooMuch},
        {"many keys",
         used(0, "<style>@keyframes k{" + times(5000, "1%,") + "{" + times(5000, "scale:1;") + "}}</style>"),
         "beast:1: There are too many keys"},
        {"large shapes", used(100, "<rect id='a' opacity='.5' " + large + "/>", large), tooMuch},
        {"large layers", used(100, "<g id='a' opacity='.5'>" + corners + "</g>", large), tooMuch},
        {"layers within layers",
         used(40, "<g id='a'>" + times(50, "<g opacity='.5'>") + manyLines + times(50, "</g>") + "</g>"), tooMuch},
        {"large frames", used(0, "", large + " data-frames='10'"), tooMuch},
        // These are harmless, as long as no step takes the square of their size.
        {"a run of minus signs", used(1, "<rect id='a' x='" + times(900'000, "-") + "'/>"), ""},
        {"a long text", used(1, "<text id='a'>" + times(2000, "W") + "</text>"), ""},
        {"small layers", used(5000, "<g id='a' opacity='.5'><circle r='1'/><circle r='2'/></g>", large), ""},
        {"named parts", used(10'000, "<g id='a'><rect data-name='n'/><rect/></g>"), ""},
    };
    for (const auto& [what, file, fault] : cases) EXPECT_EQ(ArtPackage::read(file, "beast").fault, fault) << what;
}

TEST(ArtPackageTest, TheBudgetIsEnoughToPaintAnyPieceOfTheGame) {
    ArtFolder art(Files::resource("art"));
    for (const ArtEntry& entry : art.catalogue().entries()) {
        ArtFile package("package", "<svg/>");
        EXPECT_NO_THROW(spendOnPainting(package, *art.piece(entry.name))) << entry.name;
    }
}
