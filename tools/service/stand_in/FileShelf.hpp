#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace standin {

/// The pictures and packages that the build has made. They lie in one folder, since the game tells files apart by
/// their names alone.
class FileShelf {
public:
    /// Every path of a file begins with this. The folders between it and the file's name do not count.
    static constexpr std::string_view PATH_PREFIX = "/file/";

    explicit FileShelf(std::filesystem::path folder) : _folder(std::move(folder)) {}

    /// The path that answers name, with a version that follows the file's bytes. It is empty without such a file.
    std::string pathOf(const std::string& fileName) const;
    /// The name may come from outside: nothing but a file of the folder is ever read.
    std::optional<std::string> read(const std::string& fileName) const;

    static std::string contentType(std::string_view fileName);

private:
    std::filesystem::path _folder;
};

} // namespace standin
