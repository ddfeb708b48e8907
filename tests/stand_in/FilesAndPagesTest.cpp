#include "Client.hpp"
#include "assets/ArtPackage.hpp"
#include "base/Files.hpp"
#include "base/Gzip.hpp"
#include "stand_in/Content.hpp"
#include "stand_in/FileShelf.hpp"

namespace {

using FilesAndPages = StandInTest;

// A PNG stores its width in bytes 16 to 19, highest first, and the lower two are enough here: 1
// and 44 give 300. Anything without the PNG mark counts as 0.
int pngWidth(const std::string& bytes) {
    if (!bytes.starts_with("\x89PNG")) return 0;
    return static_cast<unsigned char>(bytes[18]) * 256 + static_cast<unsigned char>(bytes[19]);
}

// A body that cannot be unpacked reaches the reader as empty text, and callers check the pointer
// before using it.
std::shared_ptr<Clip> readPackage(const standin::Response& response) {
    return ArtPackage::read(gunzip(response.body, 1 << 20).value_or(""), "package").root;
}

TEST_F(FilesAndPages, EveryFileThatAnAnswerNamesIsServed) {
    const auto get = [&](const std::string& path) { return client.send({standIn->address() + path}); };
    const auto expectPair = [&](const std::string& path, const std::string& highPath) {
        // Without this check, two missing pictures would pass the next line, since 0 is twice 0.
        EXPECT_GT(pngWidth(get(path).body), 0) << path;
        EXPECT_EQ(pngWidth(get(highPath).body), 2 * pngWidth(get(path).body)) << highPath;
    };
    const XmlNode catalogue = client.call("getCrownShopItems");
    EXPECT_EQ(catalogue.children("Item").size(), 15);
    for (const XmlNode* const item : catalogue.children("Item")) {
        expectPair(textAt(*item, "ItemArtPath"), textAt(*item, "ItemArtHiResPath"));
        const std::string detail = textAt(*item, "DetailImagePath");
        // A detail is either a packed drawing, which has no second size to compare, or a pair of
        // pictures. Consumables without a drawing are passed over here.
        if (detail.find(".svgz?v=") != std::string::npos)
            EXPECT_TRUE(readPackage(get(detail))) << detail;
        else if (textAt(*item, "SalesType") != "CONSUMABLE")
            expectPair(detail, textAt(*item, "DetailImageHiResPath"));
    }
    for (const char* const name :
         {"Detail/snackPack", "Detail/megaSnackPack", "Icon/icon_snackPack", "Icon/icon_megaSnackPack"}) {
        const std::string path = std::string("/file/free/VERaduZuvuv/Crown-Shop/Munchwall/") + name;
        expectPair(path + ".png", path + "_high.png");
    }

    const auto pet = readPackage(get(textAt(recordOf(login, "PetData", "DisplayName", "Teapup"), "ArtAsset")));
    ASSERT_TRUE(pet);
    EXPECT_TRUE(pet->hasLabel("idle_left") && pet->hasLabel("attack_left"));

    const auto snacks = readPackage(get(textAt(client.call("getSystemInfo"), "PetSnackArtPath")));
    ASSERT_TRUE(snacks);
    // Loads the content directly from the resources to learn the ids of the snacks, then looks for
    // each in the package that was served.
    const standin::Content content(
        Files::resource("service/content"), standin::FileShelf(Files::resource("service/files")));
    for (const standin::Snack& snack : content.snacks) EXPECT_TRUE(snacks->childNamed("snack_" + snack.id)) << snack.id;
}

TEST_F(FilesAndPages, ADemoReplacesTheLargePictureAndAFaultInTheContentNamesItsLine) {
    // The test overwrites files, so it works on a copy and leaves the resources as they are.
    const TemporaryFolder copy;
    std::filesystem::copy(Files::resource("service/content"), copy.path() / "content");
    std::filesystem::copy(Files::resource("service/files"), copy.path() / "files");
    // Builds the content anew at each call, so it sees what was written just before.
    const auto read = [&] {
        return standin::Content(copy.path() / "content", standin::FileShelf(copy.path() / "files"));
    };
    const auto moonDetail = [&](std::string_view demo) {
        Files::write(copy.path() / "files/moonTowerDemo.svgz", demo);
        const standin::Content content = read();
        return standin::findBy(content.products, &standin::Product::sku, "MW-TOWER-MOON")->detailHigh;
    };
    EXPECT_TRUE(moonDetail("one").starts_with("/file/moonTowerDemo.svgz?v="));
    // The address has to change with the bytes of the file, even though its name stays the same.
    EXPECT_NE(moonDetail("one"), moonDetail("another"));

    Files::write(copy.path() / "content/catalogue.xml", "<catalogue>\n<product price='cheap'/></catalogue>");
    try {
        read();
        ADD_FAILURE() << "The fault was not found";
    } catch (const std::runtime_error& fault) {
        EXPECT_STREQ(fault.what(), "catalogue.xml:2: price cannot be \"cheap\"");
    }
}

TEST_F(FilesAndPages, EveryLinkLeadsToAPageAndTheCrownsPageGrantsCrowns) {
    const XmlNode info = client.call("getSystemInfo");
    for (const char* const link : {"DownloadUrl", "RegistrationUrl", "PurchaseCrownsUrl", "MobileRegistrationUrl"})
        EXPECT_NE(client.send({textAt(info, link)}).body.find("This is a stand-in"), std::string::npos) << link;
    EXPECT_EQ(client.crowns(), 10'000);
    // The name is written "Demo" although the account logged in as "demo", so this also shows that
    // case does not matter.
    client.send({textAt(info, "PurchaseCrownsUrl"), true, {{"username", "Demo"}}});
    EXPECT_EQ(client.crowns(), 15'000);
}

TEST_F(FilesAndPages, ABadSignUpGetsTheFormBackWithoutAToken) {
    // In turn: a taken name in other letters, a name of two letters, one with the bar that also
    // appears in tokens, one with markup, and a password of five letters.
    const std::pair<std::string, std::string> attempts[] {
        {"DEMO", "password"}, {"ab", "password"}, {"a|b|c", "password"}, {"\"><script>", "password"}, {"fine", "short"},
    };
    for (const auto& [name, password] : attempts) {
        const standin::Response page = client.send({"/sign-up", true, {{"username", name}, {"password", password}}});
        EXPECT_EQ(page.status, 400) << name;
        EXPECT_NE(page.body.find("<form"), std::string::npos) << name;
        EXPECT_EQ(page.body.find("id=\"token\""), std::string::npos) << name;
        // Finding this tag would mean that the name was put into the page unescaped.
        EXPECT_EQ(page.body.find("<script>"), std::string::npos) << name;
    }
}

} // namespace
