#include "assets/ArtFolder.hpp"

#include "base/Files.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/painting/Draw.hpp"

#include <gtest/gtest.h>

TEST(ArtFolderTest, WhatIsNotDrawnYetIsACardOfItsSize) {
    const TemporaryFolder folder;
    Files::write(folder.path() / "art.css", "");
    Files::write(
        folder.path() / "art.tsv",
        "heads\n"
        "Cake\tclip\tcakes.svg\t60\t40\tyes\t20/2\tappear:1 rest:9/4\t\tcherry:fruit leaf:leaf\t\ta cake\n");
    ArtFolder art(folder.path());
    Clip cake(art.piece("Cake"));
    EXPECT_EQ(cake.width(), 60);
    EXPECT_EQ(cake.height(), 40);
    EXPECT_EQ(cake.frameCount(), 20);
    EXPECT_TRUE(cake.hasLabel("rest"));
    EXPECT_TRUE(cake.childNamed("leaf"));
    EXPECT_GT(draw(cake)->cropped()->width(), 55);
    EXPECT_THROW(art.piece("Pie"), ArtError);
}

TEST(ArtFolderTest, DrawingsUseThoseOfOtherFiles) {
    const TemporaryFolder folder;
    Files::write(folder.path() / "art.css", ":root{--main:#ff0000}\n.ice{--main:#0000ff}");
    Files::write(folder.path() / "art.tsv", "heads\nBun\tpicture\tbuns.svg\n");
    Files::write(folder.path() / "shapes.svg", "<svg><path id='box' d='M0 0h9v9h-9' fill='#ff0000'/></svg>");
    Files::write(
        folder.path() / "buns.svg",
        "<svg><svg id='Bun' width='9' height='9' class='ice'><use xlink:href='shapes.svg#box'/></svg></svg>");
    ArtFolder art(folder.path());
    EXPECT_EQ(draw(Clip(art.piece("Bun")))->pixel(4, 4), 0xFF0000FF);
}
