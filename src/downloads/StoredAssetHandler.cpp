/*
 * Turns an address into a Clip in stages: load() starts a timer, begin() takes the bytes from
 * memory, storage or network, and makeArt() unpacks them and sends the result. `_transfer` tells
 * makeArt() whether the bytes were downloaded, which decides between storing and removing. Both
 * ways of loading call close() first, so a handler has one load at a time.
 */
#include "downloads/StoredAssetHandler.hpp"

#include "assets/ArtPackage.hpp"
#include "base/Files.hpp"
#include "base/Gzip.hpp"
#include "downloads/LoadedAssetStorage.hpp"
#include "platform/device/Device.hpp"

#include <optional>

void StoredAssetHandler::load(std::string_view url) {
    close();
    _loadPath = url;
    _content = nullptr;
    // Waiting a turn keeps events out of load() itself, so a caller can still attach its listeners
    // afterwards.
    _listenings.on(_nextTurn, EventType::TIMER, [this] { begin(); });
    _nextTurn.start();
}

void StoredAssetHandler::loadFile(const std::filesystem::path& file) {
    close();
    _loadPath = file.string();
    _content = nullptr;
    makeArt(Files::read(file).value_or(""));
}

void StoredAssetHandler::reload() {
    // begin() finds the address equal to `_lastPath` and unpacks `_lastBytes` again, without
    // touching storage or network.
    if (loaded()) load(_lastPath);
}

void StoredAssetHandler::close() {
    _nextTurn.stop();
    _listenings.clear();
    _transfer = nullptr;
}

void StoredAssetHandler::begin() {
    const LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    std::optional<std::string> bytes;
    if (loaded() && _loadPath == _lastPath)
        bytes = _lastBytes;
    else if (storage.hasCurrentStoredAsset(_loadPath))
        bytes = storage.retrieveAsset(_loadPath);
    if (bytes) {
        makeArt(*std::move(bytes));
    } else {
        download();
    }
}

void StoredAssetHandler::download() {
    _transfer = Device::current().network().send(
        {.url = _loadPath, .maxBytes = ArtPackage::MAX_BYTES, .timeoutSeconds = 30}); // Players wait for the end of it.
    _listenings.on(*_transfer, EventType::COMPLETE, [this] { makeArt(_transfer->body()); });
    for (const auto failure : {EventType::IO_ERROR, EventType::SECURITY_ERROR})
        _listenings.on(*_transfer, failure, [this](FailureEvent& event) {
            FailureEvent same = event;
            send(same);
        });
}

void StoredAssetHandler::makeArt(std::string bytes) {
    LoadedAssetStorage& storage = LoadedAssetStorage::getInstance();
    const std::string name(LoadedAssetStorage::getFileName(_loadPath));
    const auto drawings = gunzip(bytes, ArtPackage::MAX_BYTES);
    ArtPackage package = drawings ? ArtPackage::read(*drawings, name) : ArtPackage {{}, name + ": This is no package"};
    if (!package.root) {
        // Unreadable bytes that were not downloaded may come from the storage. With the file gone,
        // a later load fetches it anew. `_lastPath` and `_lastBytes` keep the previous success, so
        // reload() still works.
        if (!_transfer) storage.removeAsset(_loadPath);
        FailureEvent failure(EventType::IO_ERROR, package.fault, 0);
        send(failure);
        return;
    }
    // Stored only after the package has proved readable, and before `bytes` is moved away below.
    if (_transfer) storage.storeAsset(_loadPath, bytes);
    _content = std::move(package.root);
    _lastPath = _loadPath;
    _lastBytes = std::move(bytes);
    // Comes last, because a listener may read the content or start another load right away.
    send(EventType::COMPLETE);
}
