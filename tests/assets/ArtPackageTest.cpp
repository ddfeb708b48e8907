#include "assets/ArtPackage.hpp"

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
         "beast:1: The drawings have too many parts"},
        {"<svg><style>:root{" + colors + "}</style></svg>", "beast:1: There are too many key colours"},
    };
    for (const auto& [file, fault] : cases) {
        const ArtPackage package = ArtPackage::read(file, "beast");
        EXPECT_EQ(package.root, nullptr);
        EXPECT_EQ(package.fault, fault);
    }
}
