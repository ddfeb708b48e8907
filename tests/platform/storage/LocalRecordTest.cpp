/*
 * Checks that records survive on disk through other processes, crashes, damage and tampering.
 * openLocalRecords() gives the records of one folder, open() one of them by name, plain or sealed,
 * and its values reach the file with flush() or when the records object goes away. Most tests
 * therefore open the folder anew before they read, so that values come from the file and not from
 * memory. Some write or alter the files directly between two openings.
 */
#include "platform/storage/LocalRecord.hpp"

#include "base/Files.hpp"
#include "base/TemporaryFolder.hpp"
#include "support/Interruption.hpp"

#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>

using namespace std::string_literals;

namespace {

using List = RecordValue::List;
using Fields = RecordValue::Fields;

// Values that are easily lost in XML: outer spaces, a carriage return, markup, and empty texts and
// lists that must differ from absent ones. The least int is written as a difference because
// 2'147'483'648 does not fit an int.
const Fields EVERYTHING {
    {"text", {" Zoë & <co>\r\n"s}},
    {"empty text", {""s}},
    {"int", {-2'147'483'647 - 1}},
    {"real", {1'700'000'000'000.25}},
    {"flag", {true}},
    {"empty list", {List {}}},
    {"lists", {List {{List {{"a"s}, {""s}}}, {List {{1}, {2}}}}}},
    {"items", {List {{Fields {{"sku", {"MW-1"s}}, {"quantity", {3}}, {"paths", {List {}}}}}, {}}}},
    {"document", {readXml("<state name='Reward'><score>12</score></state>")}}};

// The file that a record of this name has in the folder.
std::filesystem::path fileOf(const TemporaryFolder& folder, const std::string& name) {
    return folder.path() / (name + ".xml");
}

TEST(LocalRecord, AnotherProcessReadsAllThatWasStored) {
    const TemporaryFolder folder;
    for (const bool sealed : {false, true}) {
        const pid_t writer = fork();
        if (writer == 0) {
            const auto records = openLocalRecords(folder.path() / "new");
            const auto record = records->open(sealed ? "sealed" : "plain", sealed);
            for (const auto& [key, value] : EVERYTHING) record->set(key, value);
            // _exit() runs no destructors, so only flush() can have written the record, and the
            // child does not delete the folder that the parent still reads. Its exit status
            // carries the result over.
            _exit(record->flush() ? 0 : 1);
        }
        int status = -1;
        waitpid(writer, &status, 0);
        ASSERT_EQ(status, 0);

        const auto records = openLocalRecords(folder.path() / "new");
        const auto record = records->open(sealed ? "sealed" : "plain", sealed);
        ASSERT_TRUE(record);
        for (const auto& [key, value] : EVERYTHING) EXPECT_EQ(record->get(key), value) << key;
        EXPECT_TRUE(record->get("never written").isAbsent());
    }
}

TEST(LocalRecord, IsOneLiveObjectThatKeepsCopies) {
    const TemporaryFolder folder;
    auto records = openLocalRecords(folder.path());
    const auto record = records->open("maps");
    List maps {{"oak"s}};
    record->set("maps", {maps});
    // Changes the caller's list only; the record must still hold one entry.
    maps.push_back({"elm"s});
    EXPECT_EQ(records->open("maps"), record);
    EXPECT_EQ(record->get("maps").as<List>()->size(), 1u);

    record->set("gone", {1});
    record->remove("gone");
    // Writes even though record still holds on to the record here.
    records.reset(); // The end of the program writes what nobody has flushed.
    records = openLocalRecords(folder.path());
    EXPECT_EQ(records->open("maps")->get("maps"), (RecordValue {List {{"oak"s}}}));
    EXPECT_TRUE(records->open("maps")->get("gone").isAbsent());

    EXPECT_TRUE(records->open("maps")->clear());
    EXPECT_TRUE(records->open("maps")->get("maps").isAbsent());
    // Clearing removes the file itself, not only the values in it.
    EXPECT_FALSE(std::filesystem::exists(fileOf(folder, "maps")));
}

TEST(LocalRecord, AnInterruptedFlushLeavesTheOldOrTheNew) {
    for (const bool sealed : {false, true}) {
        const TemporaryFolder folder;
        const auto store = [&](int score) {
            const auto records = openLocalRecords(folder.path());
            const auto record = records->open("scores", sealed);
            record->set("score", {score});
            record->flush();
        };
        int call = 0;
        // Stops the second store one call later in each round, until it runs to its end without
        // being stopped.
        for (bool interrupted = true; interrupted;) {
            // Puts the old value back, so that each round starts alike and 1 or 2 tells which
            // state the file is in.
            store(1);
            interrupted = runUntilCall(++call, [&] { store(2); });
            const auto found = openLocalRecords(folder.path())->open("scores", sealed)->get("score");
            ASSERT_TRUE(found == RecordValue {1} || found == RecordValue {2}) << "stopped before call " << call;
        }
        // Proves that the flush was in fact stopped at many points, and not finished at the first
        // try.
        EXPECT_GT(call, 10);
        EXPECT_EQ(openLocalRecords(folder.path())->open("scores", sealed)->get("score"), RecordValue {2});
    }
}

TEST(LocalRecord, ADamagedFileIsPutAsideAndTheRecordStartsEmpty) {
    // An empty file, one that breaks off, an unknown version, an unknown element, a foreign root
    // and a seal that does not open. Each is tried as a plain and as a sealed record.
    for (const std::string damage :
         {"", "<record version=\"1\">\n<text name=\"a\">b</te", "<record version=\"99\"/>",
          "<record version=\"1\"><star name=\"a\"/></record>", "<other/>", "<sealed>AAAA</sealed>"}) {
        for (const bool sealed : {false, true}) {
            const TemporaryFolder folder;
            Files::write(fileOf(folder, "scores"), damage);
            const auto records = openLocalRecords(folder.path());
            const auto record = records->open("scores", sealed);
            ASSERT_TRUE(record) << damage;
            record->set("score", {1});
            EXPECT_TRUE(record->flush());
            // The bytes are kept exactly as they were, while the new record takes over the old
            // file name.
            EXPECT_EQ(Files::read(fileOf(folder, "scores").string() + ".damaged"), damage);
        }
    }
}

TEST(LocalRecord, ASealedOneCanBeReadHereOnlyAndNotBeChangedUnnoticed) {
    const TemporaryFolder folder;
    const std::string token = "merle|0123456789";
    // The records object is a temporary and goes away at the end of this statement, which writes
    // the file.
    openLocalRecords(folder.path())->open("session", true)->set("token", {token});
    const std::string file = *Files::read(fileOf(folder, "session"));
    EXPECT_EQ(file.find(token), std::string::npos);
    // Only the owner may read or write the key.
    EXPECT_EQ(std::filesystem::status(folder.path() / "key").permissions(), std::filesystem::perms(0600));

    const auto tokenIn = [](const std::filesystem::path& path, const std::string& name) {
        return openLocalRecords(path)->open(name, true)->get("token");
    };
    EXPECT_EQ(tokenIn(folder.path(), "session"), RecordValue {token});

    // The same file and name in another folder, where this folder's key is missing.
    const TemporaryFolder elsewhere;
    Files::write(fileOf(elsewhere, "session"), file);
    EXPECT_TRUE(tokenIn(elsewhere.path(), "session").isAbsent());

    // The key is the right one here, but the contents belong to the name under which they were
    // sealed.
    Files::write(fileOf(folder, "another"), file);
    EXPECT_TRUE(tokenIn(folder.path(), "another").isAbsent());

    std::string changed = file;
    // Picks a letter that differs from the present one, so the file is changed in any case.
    changed[60] = changed[60] == 'A' ? 'B' : 'A';
    Files::write(fileOf(folder, "session"), changed);
    EXPECT_TRUE(tokenIn(folder.path(), "session").isAbsent());
}

TEST(LocalRecord, AFolderThatCannotBeUsedGivesNone) {
    const TemporaryFolder folder;
    Files::write(folder.path() / "file", "");
    // A plain file stands where the folder should be. Opening the folder still gives an object; it
    // is open() that returns nothing.
    EXPECT_FALSE(openLocalRecords(folder.path() / "file")->open("scores"));
    // A file that is there but cannot be read may be read again one day.
    std::filesystem::create_directory(fileOf(folder, "scores"));
    // A directory has the record's file name, so reading fails. Unlike damaged contents it must
    // not be moved aside, nor replaced by an empty record.
    EXPECT_FALSE(openLocalRecords(folder.path())->open("scores"));
    EXPECT_TRUE(std::filesystem::exists(fileOf(folder, "scores")));
}

} // namespace
