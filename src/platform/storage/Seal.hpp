#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Keeps texts so that they can be read, and changed, on this installation only: encrypted and authenticated with a
/// random key that has a file of its own.
class Seal {
public:
    /// Takes the key from the file, or makes one. None when the file can neither be read nor written.
    static std::optional<Seal> withKeyFile(const std::filesystem::path& file);

    /// What is sealed under one name does not open under another one.
    std::string encrypt(std::string_view text, std::string_view name) const;
    std::optional<std::string> decrypt(std::string_view sealed, std::string_view name) const;

private:
    explicit Seal(std::string key) : _key(std::move(key)) {}
    std::string _key;
};
