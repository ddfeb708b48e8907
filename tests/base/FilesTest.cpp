/*
 * Checks that files are replaced whole or not at all, even when a write is cut short or hits a
 * size limit, and which outside names are accepted. The tests that write use temporary folders of
 * their own.
 */
#include "base/Files.hpp"

#include "base/TemporaryFolder.hpp"
#include "support/Interruption.hpp"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>

using namespace std::string_literals;

namespace {

TEST(Files, AreWrittenWholeForTheirOwnerAlone) {
    const TemporaryFolder folder;
    const auto path = folder.path() / "new" / "deep" / "record";
    EXPECT_EQ(Files::read(path), std::nullopt);
    ASSERT_TRUE(Files::write(path, "a\0b"s));
    EXPECT_EQ(Files::read(path), "a\0b"s);
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));

    EXPECT_EQ(Files::read(folder.path()), std::nullopt);
    EXPECT_FALSE(Files::write(folder.path() / "new", "a folder stands there"));
    EXPECT_FALSE(Files::write(path / "below a file", ""));

    EXPECT_TRUE(Files::remove(path));
    // Removing what is already gone counts as success.
    EXPECT_TRUE(Files::remove(path));
    EXPECT_TRUE(std::filesystem::is_empty(path.parent_path()));
}

TEST(Files, AnInterruptedWriteLeavesTheOldOrTheNew) {
    const TemporaryFolder folder;
    const auto path = folder.path() / "record";
    const std::string before(100'000, 'o'), after(200'000, 'n');
    int calls = 0, leftOld = 0;
    for (bool interrupted = true; interrupted; ++calls) {
        ASSERT_TRUE(Files::write(path, before)); // Also over what an earlier interruption left behind.
        // Each round stops the write one call later than the last, until a round runs through;
        // after every stop the file must hold one full version.
        interrupted = runUntilCall(calls + 1, [&] { Files::write(path, after); });
        const auto found = Files::read(path);
        ASSERT_TRUE(found == before || found == after) << "stopped before call " << calls + 1;
        leftOld += found == before;
    }
    EXPECT_EQ(Files::read(path), after);
    EXPECT_GT(leftOld, 4); // Opened, written, flushed, renamed: the watch has seen these calls.
}

TEST(Files, AFullDiskLeavesTheOldFile) {
    const TemporaryFolder folder;
    const auto path = folder.path() / "record";
    ASSERT_TRUE(Files::write(path, "old"));
    // Without this, writing past the size limit would end the process by a signal instead of
    // failing the write.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    // Only the soft limit drops to 1000 bytes; the hard one stays, so the old limit can be set
    // again below.
    const rlimit small {1000, limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    EXPECT_FALSE(Files::write(path, std::string(5000, 'n')));
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_EQ(Files::read(path), "old");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path()), {}), 1); // Nothing is left beside it.
}

TEST(Files, OnlyPlainNamesFromOutsideBecomeFileNames) {
    for (const auto& name : {"pack"s, "pet 1.svg"s, "..."s, "é"s, ".hidden"s})
        EXPECT_TRUE(Files::isSafeName(name)) << name;
    // The s suffix keeps the zero byte inside the name instead of ending it there.
    for (const auto& name :
         {""s, "."s, ".."s, "a/b"s, "/"s, "..\\x"s, "a\nb"s, "a\0b"s, "\x7F"s, std::string(300, 'a')})
        EXPECT_FALSE(Files::isSafeName(name)) << name;
}

} // namespace
