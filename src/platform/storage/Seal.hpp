#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Encrypts and authenticates texts with a random key that is kept in a file, so that only this installation can read
/// or change them.
class Seal {
public:
    /// Reads the key from the file, or creates the file. Returns nothing when that fails.
    static std::optional<Seal> withKeyFile(const std::filesystem::path& file);

    /// The result can be decrypted only with the same name.
    std::string encrypt(std::string_view text, std::string_view name) const;
    /// Returns nothing when the text was changed, or was encrypted with another key or name.
    std::optional<std::string> decrypt(std::string_view sealed, std::string_view name) const;

private:
    explicit Seal(std::string key) : _key(std::move(key)) {}
    std::string _key;
};
