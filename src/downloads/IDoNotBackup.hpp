#pragma once

#include <filesystem>

/// Keeps a folder out of the device's backups, where the device has such a thing.
class IDoNotBackup {
public:
    virtual ~IDoNotBackup() = default;
    /// Returns false on failure, and is then called again later.
    virtual bool doNotBackup(const std::filesystem::path& folder) = 0;
};
