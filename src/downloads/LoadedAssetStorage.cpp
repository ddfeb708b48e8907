/*
 * Keeps downloaded files in one folder beside an XML index, which is read once on construction and
 * written anew after a file has been stored. In memory, `_index` decides what counts as stored:
 * find() needs both a listed name and a version in the address, and hasCurrentStoredAsset() then
 * compares the versions. Ask it before retrieveAsset(), which reports an error for an unlisted
 * file. Storing goes in a fixed order: the file, its entry, the index on disk, and last the backup
 * flag.
 */
#include "downloads/LoadedAssetStorage.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/Xml.hpp"
#include "platform/device/Device.hpp"

#include <algorithm>

namespace {

constexpr std::string_view STORAGE_DIRECTORY = "Library/Downloads";
constexpr std::string_view ASSET_VERSION_XML_FILENAME = "assetVersions.xml";

// The index lies in the same folder as the art, so a download with the index's name would
// overwrite it, and a removal would delete it. Both storeAsset() and removeAsset() ask here first.
bool mayBeStored(std::string_view fileName) {
    return Files::isSafeName(fileName) && fileName != ASSET_VERSION_XML_FILENAME;
}

// Any parameter will do whose name ends in "v", and the last one counts: "7" of "?v=1&rev=7".
std::string getVersionNumber(std::string_view url) {
    const std::vector<std::string> parts = split(url, "?");
    if (parts.size() < 2) return {};
    const std::vector<std::string> parameters = split(parts[1], "&");
    const auto version = std::find_if(parameters.rbegin(), parameters.rend(), [](const std::string& parameter) {
        return parameter.find("v=") != std::string::npos;
    });
    // For "pack?lang=en&v=3" the parameters are "lang=en" and "v=3"; the search from the back
    // stops at "v=3", and the part after "=" gives "3". Without a match the version is empty.
    return version == parameters.rend() ? std::string() : split(*version, "=")[1];
}

} // namespace

LoadedAssetStorage& LoadedAssetStorage::getInstance() {
    // The object is never deleted, so it can still be used while other static objects are being
    // destroyed.
    static auto& instance = *new LoadedAssetStorage;
    return instance;
}

LoadedAssetStorage::LoadedAssetStorage() : _folder(Device::current().home() / STORAGE_DIRECTORY) {
    try {
        const XmlNode index =
            readXml(Files::read(_folder / ASSET_VERSION_XML_FILENAME).value_or(""), ASSET_VERSION_XML_FILENAME);
        for (const XmlNode* asset : index.children("asset"))
            note(asset->child("fileName").text(), asset->child("versionNumber").text());
    } catch (const XmlError&) {
        // Without an index, everything is downloaded again.
    }
}

std::string_view LoadedAssetStorage::getFileName(std::string_view url) {
    url = url.substr(0, url.find('?'));
    return url.substr(url.rfind('/') + 1); // Without a slash, npos + 1 is 0.
}

bool LoadedAssetStorage::isVersionedAsset(std::string_view url) {
    return url.find('?') != std::string_view::npos && url.find("v=") != std::string_view::npos;
}

// The result points into `_index`, so use it before the next note() or removeAsset(), which may
// move or erase the entry.
const LoadedAssetStorage::Asset* LoadedAssetStorage::find(std::string_view url) const {
    const auto found = std::ranges::find(_index, getFileName(url), &Asset::fileName);
    return found == _index.end() || !isVersionedAsset(url) ? nullptr : &*found;
}

// An index may name a file twice: what was noted last says what the file is.
void LoadedAssetStorage::note(std::string_view fileName, std::string_view versionNumber) {
    // A known file keeps its place and only changes its version, so a name has one entry at most
    // and find() cannot meet an outdated second one.
    const auto known = std::ranges::find(_index, fileName, &Asset::fileName);
    Asset& asset = known == _index.end() ? _index.emplace_back(Asset {std::string(fileName), {}}) : *known;
    asset.versionNumber = versionNumber;
}

bool LoadedAssetStorage::hasCurrentStoredAsset(std::string_view url) const {
    const Asset* const asset = find(url);
    // Versions are compared as text and for equality, not by size: a stored "7" serves neither
    // "v=6" nor "v=8".
    return asset && asset->versionNumber == getVersionNumber(url);
}

std::optional<std::string> LoadedAssetStorage::retrieveAsset(std::string_view url) const {
    const Asset* const asset = find(url);
    if (!asset)
        ErrorReporter::getInstance().reportError(
            "LoadedAssetStorage.retrieveAsset: no stored asset is listed for loadPath - " + std::string(url));
    // The index may outlive its file. The empty result then makes StoredAssetHandler download the
    // art instead of failing.
    return Files::read(_folder / asset->fileName);
}

void LoadedAssetStorage::storeAsset(std::string_view url, std::string_view bytes) {
    const std::string_view fileName = getFileName(url);
    // When writing fails, the entry must stay as it was: if "3" is stored and "v=4" cannot be
    // written, noting "4" would pass off the old file as the new one.
    if (!mayBeStored(fileName) || !Files::write(_folder / fileName, bytes)) return;
    note(fileName, getVersionNumber(url));
    writeIndex();
    setNoBackup();
}

void LoadedAssetStorage::removeAsset(std::string_view url) {
    const std::string_view fileName = getFileName(url);
    if (!mayBeStored(fileName)) return;
    std::erase_if(_index, [&](const Asset& asset) { return asset.fileName == fileName; });
    // The index file is written with the next store. Until then it lists a missing file, which is harmless.
    Files::remove(_folder / fileName);
}

void LoadedAssetStorage::writeIndex() const {
    XmlNode index("xml");
    for (const Asset& asset : _index) {
        XmlNode& entry = index.addChild(XmlNode("asset"));
        entry.addChild(XmlNode("fileName")).setText(asset.fileName);
        entry.addChild(XmlNode("versionNumber")).setText(asset.versionNumber);
    }
    Files::write(_folder / ASSET_VERSION_XML_FILENAME, index.toText());
}

void LoadedAssetStorage::flagIOSForNoBackup(std::shared_ptr<IDoNotBackup> device) {
    // Files from earlier runs may already be in the folder, so the flag is tried at once and not
    // just with the next store.
    _device = std::move(device);
    setNoBackup();
}

void LoadedAssetStorage::setNoBackup() {
    // Runs after each store until the device has succeeded once; from then on it is not asked
    // again.
    if (_device && !_notBackingUp) _notBackingUp = _device->doNotBackup(_folder);
}
