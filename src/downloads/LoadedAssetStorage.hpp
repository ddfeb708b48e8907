#pragma once

#include "downloads/IDoNotBackup.hpp"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Keeps downloaded art on the device: the files as they came, and beside them an index of their versions,
/// "assetVersions.xml".
///
/// A file goes by its name alone, wherever the address has it from. Its version is the address's parameter "v". What
/// comes without a version may have changed since, so it is kept but always fetched again.
class LoadedAssetStorage {
public:
    static LoadedAssetStorage& getInstance();

    static std::string_view getFileName(std::string_view url); // "pack" of "https://.../art/pack?lang=en&v=3"
    static bool isVersionedAsset(std::string_view url);

    bool hasCurrentStoredAsset(std::string_view url) const;               // In the version that the address asks for.
    std::optional<std::string> retrieveAsset(std::string_view url) const; // None when the file has gone.
    /// Replaces what has the same name. Where that is no name for a file, or the device has no room, nothing is kept.
    void storeAsset(std::string_view url, std::string_view bytes);
    void removeAsset(std::string_view url);

    void flagIOSForNoBackup(std::shared_ptr<IDoNotBackup> device);

private:
    struct Asset {
        std::string fileName, versionNumber;
    };

    LoadedAssetStorage();
    const Asset* find(std::string_view url) const;
    void note(std::string_view fileName, std::string_view versionNumber);
    void writeIndex() const;
    void setNoBackup();

    const std::filesystem::path _folder;
    std::vector<Asset> _index; // In the order in which the files first came.
    std::shared_ptr<IDoNotBackup> _device;
    bool _notBackingUp = false;
};
