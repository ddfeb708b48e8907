/*
 * Checks the store that keeps downloaded files on the device together with an XML index of their
 * versions. A file is known by the last part of its address, and the version in the query decides
 * whether the stored copy still counts as current. Callers ask hasCurrentStoredAsset first and
 * retrieveAsset after it. The tests also read and write the folder directly, to see what stays on
 * the disk and how an index from before is taken up.
 */
#include "downloads/LoadedAssetStorage.hpp"

#include "base/Files.hpp"
#include "platform/device/Device.hpp"

#include <gtest/gtest.h>

namespace {

std::filesystem::path folder() {
    return Device::current().home() / "Library" / "Downloads";
}

// Counts the index as well, so one stored asset makes two files. A folder that does not exist
// makes the iterator throw.
std::size_t filesInFolder() {
    const std::filesystem::directory_iterator files(folder());
    return static_cast<std::size_t>(std::distance(begin(files), end(files)));
}

TEST(LoadedAssetStorage, HasAFileInTheVersionThatItWasStoredWith) {
    // Two addresses match when the file name and the version agree; host and folders play no part.
    // A query without a version counts as an empty version, which matches a file stored without
    // one. An address with no query at all never matches, not even the same address. In
    // "?dev=7?v=1" the version is 7, and in the last case the "v=2" is a folder and not a version.
    const struct {
        const char *stored, *asked;
        bool isThere;
    } cases[] {
        {"https://a/art/pack?lang=en&v=3", "https://b/pack?v=3", true}, // Files go by their names.
        {"https://a/pack?v=3", "https://a/pack?v=4", false},
        {"https://a/pack?v=3", "https://a/other?v=3", false},
        {"https://a/pack?v=1&rev=7", "https://a/pack?v=7", true}, // The last parameter that ends in "v".
        {"https://a/pack?v=7", "https://a/pack?dev=7?v=1", true},
        {"https://a/pack?v=3", "https://a/pack", false},
        {"https://a/pack", "https://a/pack", false}, // It may have changed since.
        {"https://a/pack", "https://a/pack?v=", true},
        {"https://a/pack", "https://a/v=2/pack?lang=en", true}};
    LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    for (const auto& [stored, asked, isThere] : cases) {
        // The address itself serves as the content, which shows below that the latest store has
        // replaced the earlier ones.
        storage.storeAsset(stored, stored);
        EXPECT_EQ(storage.hasCurrentStoredAsset(asked), isThere) << stored << ", " << asked;
        if (isThere) {
            EXPECT_EQ(storage.retrieveAsset(asked), stored);
        }
    }
    // Nine stores under the name "pack" leave one file and the index, with one entry that holds
    // the last version.
    EXPECT_EQ(filesInFolder(), 2U);
    EXPECT_EQ(
        Files::read(folder() / "assetVersions.xml"),
        "<xml><asset><fileName>pack</fileName><versionNumber/></asset></xml>");
    // Asking for a file that is not current is an error of the caller and throws, unlike a listed
    // file that is gone from the disk.
    EXPECT_THROW(storage.retrieveAsset("https://a/other?v=1"), std::logic_error);
}

TEST(LoadedAssetStorage, RemovesOneFileAndKeepsTheOthers) {
    LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    storage.storeAsset("https://a/one?v=1", "1");
    storage.storeAsset("https://a/two?v=1", "2");
    // Removal goes by the name alone: the address has no version, yet version 1 is removed from
    // both the index and the disk.
    storage.removeAsset("https://a/one");
    EXPECT_FALSE(storage.hasCurrentStoredAsset("https://a/one?v=1"));
    EXPECT_FALSE(Files::read(folder() / "one"));
    EXPECT_EQ(storage.retrieveAsset("https://a/two?v=1"), "2");
}

TEST(LoadedAssetStorage, GoesOnWithTheIndexOfAnEarlierRun) {
    // The index has to be on the disk before the storage is first asked for, as it would be at the
    // start of a new run.
    Files::write(folder() / "assetVersions.xml", R"(<xml>
    <asset><fileName>pack</fileName><versionNumber>2</versionNumber></asset>
    <asset><fileName>gone</fileName><versionNumber>2</versionNumber></asset>
    <asset><fileName>twice</fileName><versionNumber>2</versionNumber></asset>
    <asset><fileName>twice</fileName><versionNumber></versionNumber></asset>
</xml>)");
    Files::write(folder() / "pack", "art");
    const LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    ASSERT_TRUE(storage.hasCurrentStoredAsset("https://a/pack?v=2"));
    EXPECT_EQ(storage.retrieveAsset("https://a/pack?v=2"), "art");
    // The index alone decides whether a file is current. That the file is gone shows only on
    // retrieval, which then returns nothing, so callers have to check the result.
    ASSERT_TRUE(storage.hasCurrentStoredAsset("https://a/gone?v=2"));
    EXPECT_FALSE(storage.retrieveAsset("https://a/gone?v=2"));
    EXPECT_FALSE(storage.hasCurrentStoredAsset("https://a/twice?v=2")); // Something else may have replaced it.
}

TEST(LoadedAssetStorage, StartsAnewWhenTheIndexIsDamaged) {
    Files::write(folder() / "assetVersions.xml", "<xml><asset><fileName>pack</fileName>");
    LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    // The broken index names "pack" without a version, so an empty version would match if any of
    // its entries were kept.
    EXPECT_FALSE(storage.hasCurrentStoredAsset("https://a/pack?v="));
    storage.storeAsset("https://a/pack?v=1", "art");
    EXPECT_TRUE(storage.hasCurrentStoredAsset("https://a/pack?v=1"));
}

TEST(LoadedAssetStorage, LeavesOtherFilesAlone) {
    LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    storage.storeAsset("https://a/pack?v=1", "art");
    const auto index = Files::read(folder() / "assetVersions.xml");
    // Names that are empty, lead to another folder, hold a line break or belong to the index
    // itself. Storing and removing them must do nothing, without an exception.
    for (const std::string name : {"", ".", "..", "..\\pack", "pa\nck", "assetVersions.xml"}) {
        storage.storeAsset("https://a/" + name + "?v=1", "bad");
        EXPECT_FALSE(storage.hasCurrentStoredAsset("https://a/" + name + "?v=1")) << name;
        storage.removeAsset("https://a/" + name + "?v=1");
    }
    // The index is compared as a whole, so not even an entry for a refused name may remain.
    EXPECT_EQ(Files::read(folder() / "assetVersions.xml"), index);
    EXPECT_EQ(Files::read(folder() / "pack"), "art");
    EXPECT_EQ(filesInFolder(), 2U);
}

TEST(LoadedAssetStorage, AsksTheDeviceUntilItLeavesTheFolderOutOfBackups) {
    struct Device : IDoNotBackup {
        std::string heard;
        // Refuses the first time and agrees the second. The letter tells whether the right folder
        // was named.
        bool doNotBackup(const std::filesystem::path& path) override {
            heard += path == folder() ? 'x' : '?';
            return heard.size() == 2;
        }
    };
    const auto device = std::make_shared<Device>();
    LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    storage.flagIOSForNoBackup(device);
    for (int store = 0; store < 3; ++store) storage.storeAsset("https://a/pack", "art");
    // Three stores but two questions: the storage asks again after a refusal and stops once the
    // device has agreed.
    EXPECT_EQ(device->heard, "xx");
}

} // namespace
