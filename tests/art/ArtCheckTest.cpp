#include "art/ArtCheck.hpp"
#include "art/BrowserRules.hpp"

#include "base/Files.hpp"
#include "base/TemporaryFolder.hpp"

#include <gtest/gtest.h>

TEST(ArtCheckTest, EveryPieceIsDrawnAsTheCatalogueSays) {
    ArtFolder art(Files::resource("art"));
    for (const std::string& file : art.fileNames())
        for (const std::string& fault : findFaults(art, file)) ADD_FAILURE() << fault;
}

TEST(ArtCheckTest, BrowsersKnowTheKeyColours) {
    const std::string css = Files::read(Files::resource("art/art.css")).value();
    EXPECT_TRUE(css == withBrowserRules(css)) << "`art keys` renews them";
}

TEST(ArtCheckTest, TellsWhatIsWrongWhere) {
    const TemporaryFolder folder;
    Files::write(folder.path() / "art.css", "");
    Files::write(
        folder.path() / "art.tsv",
        "heads\n"
        "Bun\tclip\tbuns.svg\t20\t20\tyes\t8/2\twalk:1\tall\t\tHop hop\t\n"
        "Cake\tpicture\tcakes.svg\t20\t20\tyes\t1\t\t\tcherry:fruit\t\t\n"
        "Pie\tpicture\tbuns.svg\t20\t20\tyes\t1\t\t\t\t\t\n");
    Files::write(
        folder.path() / "buns.svg",
        "<svg>\n"
        "<svg id='Bun' width='30' height='20' data-frames='8' data-labels='run:1'>\n"
        "<defs><text id='hop' y='12' font-size='8'>Hop</text></defs><use xlink:href='#hop'/><use xlink:href='#hop'/>\n"
        "<path d='M5 5h28v10h-28z'/></svg>\n"
        "<svg id='Cake' width='20' height='20'><g data-name='cherry'><circle r='4'/></g><g data-name='leaf'/></svg>\n"
        "<svg id='Bagel'/><svg id='_Sheet'/>\n"
        "</svg>");
    ArtFolder art(folder.path());
    EXPECT_EQ(
        findFaults(art, "buns.svg"),
        (std::vector<std::string> {
            "buns.svg:2: Bun: width \"30\", the catalogue has \"20\"",
            "buns.svg:2: Bun: frames \"8\", the catalogue has \"8/2\"",
            "buns.svg:2: Bun: labels \"run:1\", the catalogue has \"walk:1\"",
            "buns.svg:2: Bun: words \"Hop\", the catalogue has \"Hop hop\"",
            "buns.svg:2: Bun: 3 units are cut off at the right in frame 1",
            "buns.svg:5: Cake: file \"buns.svg\", the catalogue has \"cakes.svg\"",
            "buns.svg:5: Cake: child cherry reaches left of or above its origin",
            "buns.svg:6: Bagel: the catalogue has no such piece",
            "buns.svg: Pie: is missing",
        }));
    EXPECT_EQ(
        findFaults(art, "cakes.svg"),
        (std::vector<std::string> {"cakes.svg: The file cannot be read", "cakes.svg: Cake: is missing"}));
}
