/*
 * Reads whole files, and replaces them by writing a temporary neighbour that is renamed over the
 * old one, so that a reader finds either the old or the new content. Handle closes each descriptor
 * on every way out, and read() and write() report failures through their results.
 */
#include "base/Files.hpp"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <utility>

namespace {

/// A file descriptor that is closed by its destructor.
class Handle {
public:
    Handle(const std::filesystem::path& path, int flags) : _number(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~Handle() { close(); }
    Handle(const Handle&) = delete;
    Handle& operator=(const Handle&) = delete;

    explicit operator bool() const { return _number >= 0; }
    int number() const { return _number; }
    // The number is given up before closing, so that the destructor does not close it again.
    // Closing a second time counts as success.
    bool close() { return _number < 0 || ::close(std::exchange(_number, -1)) == 0; }

private:
    int _number;
};

bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        // This may take fewer bytes than offered: if 60 of 100 are taken, the next round offers
        // the last 40.
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

} // namespace

std::optional<std::string> Files::read(const std::filesystem::path& path) {
    const Handle file(path, O_RDONLY);
    struct stat status;
    // A folder can be opened for reading too, so the type has to be checked.
    if (!file || fstat(file.number(), &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
    std::string bytes(static_cast<std::size_t>(status.st_size), '\0');
    std::size_t done = 0;
    while (done < bytes.size()) {
        const ssize_t count = ::read(file.number(), bytes.data() + done, bytes.size() - done);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return std::nullopt;
        if (count == 0) break; // It has become shorter meanwhile.
        done += static_cast<std::size_t>(count);
    }
    bytes.resize(done);
    return bytes;
}

bool Files::write(const std::filesystem::path& path, std::string_view bytes) {
    std::error_code ignored;
    const std::filesystem::path folder = path.has_parent_path() ? path.parent_path() : ".";
    std::filesystem::create_directories(folder, ignored);
    // This descriptor carries the lock until the function returns, and is needed again to sync the
    // folder.
    const Handle openFolder(folder, O_RDONLY | O_DIRECTORY);
    if (!openFolder) return false;
    // Two programs that write at the same time must not use the temporary file together.
    flock(openFolder.number(), LOCK_EX);

    std::filesystem::path temporary = path;
    temporary += ".new";
    Handle file(temporary, O_WRONLY | O_CREAT | O_TRUNC);
    if (!file) return false;
    // The order matters: the bytes must be on the disk before the final name points to them, and
    // closing can still report an error. The first failure skips the rest, so the old file stays
    // as it was.
    const bool written = writeAll(file.number(), bytes) && fsync(file.number()) == 0 && file.close()
        && std::rename(temporary.c_str(), path.c_str()) == 0;
    if (!written) {
        unlink(temporary.c_str());
        return false;
    }
    fsync(openFolder.number()); // The new name must reach the disk too.
    return true;
}

bool Files::remove(const std::filesystem::path& path) {
    std::error_code error;
    std::filesystem::remove(path, error);
    return !error;
}

bool Files::isSafeName(std::string_view name) {
    // File systems allow 255 bytes, and the temporary file's name needs a few more than this one.
    constexpr std::size_t MAX_NAME_BYTES = 240;
    const auto isUnsafe = [](char character) {
        // Without the cast, the bytes of non-ASCII letters in UTF-8 would be negative where char
        // is signed, and pass for control characters.
        return character == '/' || character == '\\' || static_cast<unsigned char>(character) < ' ' || character == 127;
    };
    return !name.empty() && name != "." && name != ".." && name.size() <= MAX_NAME_BYTES
        && std::ranges::none_of(name, isUnsafe);
}

std::filesystem::path Files::resource(std::string_view name) {
    // Worked out once: a program at /opt/game/bin/game finds its files in /opt/game/resources.
    static const std::filesystem::path FOLDER =
        std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "resources";
    return FOLDER / name;
}
