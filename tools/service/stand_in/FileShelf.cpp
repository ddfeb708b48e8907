/*
 * Gives out the bytes, content type and versioned path of files in one folder, reading the file
 * afresh for each path or content request.
 */
#include "stand_in/FileShelf.hpp"

#include "base/Files.hpp"

namespace standin {

std::string FileShelf::pathOf(const std::string& fileName) const {
    constexpr std::size_t VERSION_COUNT = 1'000'000'000;
    const auto bytes = read(fileName);
    if (!bytes) return "";
    // std::hash promises equal results only within one run of the program, so a version means
    // nothing after a restart.
    const std::size_t version = std::hash<std::string>()(*bytes) % VERSION_COUNT;
    return std::string(PATH_PREFIX) + fileName + "?v=" + std::to_string(version);
}

std::optional<std::string> FileShelf::read(const std::string& fileName) const {
    if (!Files::isSafeName(fileName)) return std::nullopt;
    return Files::read(_folder / fileName);
}

std::string FileShelf::contentType(std::string_view fileName) {
    return fileName.ends_with(".png") ? "image/png" : "application/octet-stream";
}

} // namespace standin
