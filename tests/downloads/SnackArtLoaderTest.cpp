/*
 * Checks how snack pictures are loaded and found by template id. Art has to arrive before getSnack
 * can find anything; until then, and for unknown ids, it returns nothing and leaves a note at the
 * service.
 */
#include "downloads/SnackArtLoader.hpp"

#include "downloads/DownloadTest.hpp"

namespace {

struct SnackArtLoaderTest : DownloadTest {
    std::string find(const std::string& templateId) {
        const auto snack = loader.getSnack(templateId, "Sundae");
        return snack ? snack->name() : "nothing";
    }

    SnackArtLoader& loader = SnackArtLoader::getInstance();
};

TEST_F(SnackArtLoaderTest, FindsPicturesByTheWholeNumber) {
    server.answer("/snacks.svgz", {package("snacks")});
    loader.loadSnackArt(server.address("/snacks.svgz"));
    EXPECT_FALSE(loader.available());
    // Asking too early is harmless but noted: this is the first of the two notes expected below.
    EXPECT_EQ(find("12"), "nothing");
    runUntil([this] { return loader.available(); });

    EXPECT_EQ(find("12"), "snack_12"); // Though "snack_123" comes later.
    EXPECT_EQ(find("123"), "snack_123");
    EXPECT_EQ(find("3"), "snack_123"); // Better than none.
    // An empty id still gets a picture, and like the partial match for "3" it leaves no note.
    EXPECT_EQ(find(""), "snack_40");
    EXPECT_EQ(find("5"), "nothing");
    EXPECT_EQ(
        log,
        (std::vector<std::string> {
            "SNACK_ART_NOT_FOUND: Name: Sundae Template Id: 12", "SNACK_ART_NOT_FOUND: Name: Sundae Template Id: 5"}));

    server.answer("/empty", {.silent = true});
    // A new load drops the old art at once. As this server never answers, "12" is no longer found.
    loader.loadSnackArt(server.address("/empty"));
    EXPECT_FALSE(loader.available());
    EXPECT_EQ(find("12"), "nothing");
}

TEST_F(SnackArtLoaderTest, NotesAFailureOnce) {
    loader.loadSnackArt(server.address("/missing"));
    runUntil([this] { return !log.empty(); });
    loader.loadSnackArt(server.address("@elsewhere.example/snacks.svgz"));
    // Leaves time for a second note on the same failure, which would make the log longer than two.
    device.run(100);
    EXPECT_EQ(log, (std::vector<std::string>(2, "SNACK_ART_NOT_FOUND: Load failed")));
    EXPECT_FALSE(loader.available());
    // The second address never reaches the server, yet its failure is noted in the same words.
    EXPECT_EQ(requests().size(), 1U);
}

} // namespace
