#pragma once

#include <filesystem>

/// Keeps a folder out of the device's backups, where the device has such a thing.
class IDoNotBackup {
public:
    virtual ~IDoNotBackup() = default;
    virtual bool doNotBackup(const std::filesystem::path& folder) = 0; // False: it could not be done, ask again.
};
