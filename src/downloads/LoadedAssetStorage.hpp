#pragma once

#include "downloads/IDoNotBackup.hpp"

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Stores downloaded art on the device, with an index of the versions in "assetVersions.xml".
///
/// A file is identified by its name alone, without the folders of its address. Its version is the address's parameter
/// "v". A file without a version is stored too, but always downloaded again, because it may have changed.
class LoadedAssetStorage {
public:
    static LoadedAssetStorage& getInstance();

    /// Returns "pack" for "https://.../art/pack?lang=en&v=3".
    static std::string_view getFileName(std::string_view url);
    static bool isVersionedAsset(std::string_view url);

    /// Whether the file is stored in the version that the address asks for.
    bool hasCurrentStoredAsset(std::string_view url) const;
    /// Returns nothing when the file has gone. Throws when the index does not list it.
    std::optional<std::string> retrieveAsset(std::string_view url) const;
    /// Replaces the file of the same name. Stores nothing when the name is unsafe or writing fails.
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
    /// The files in the order in which they were first stored.
    std::vector<Asset> _index;
    std::shared_ptr<IDoNotBackup> _device;
    bool _notBackingUp = false;
};
