/*
 * Fetches a product's art and hands it to a callback as a picture, as a clip, or empty on failure.
 * load() looks in the cache first and calls back at once on a hit. Otherwise it starts a transfer,
 * and ProductArt::read() finds out from the bytes what arrived. There is one transfer at a time,
 * and a new load() drops the one before it without calling its callback.
 */
#include "screens/shop/pictures/ProductArtLoader.hpp"

#include "assets/ArtPackage.hpp"
#include "base/ErrorReporter.hpp"
#include "base/Gzip.hpp"
#include "base/Numbers.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "platform/device/Device.hpp"
#include "platform/painting/Draw.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <optional>
#include <span>
#include <utility>

namespace {

// 4 << 20 is 4,194,304 bytes, or 4 MiB.
constexpr std::size_t MAX_FILE_BYTES = 4 << 20;
constexpr int MAX_PICTURE_SIDE = 2048; // Pixels.
constexpr int TIMEOUT_SECONDS = 20;
constexpr double HIGH_RESOLUTION = 2;

/// Empty when the path would lead anywhere but to the service.
std::string addressOf(const std::string& path) {
    if (!path.starts_with('/')) return {};
    return joinAddress(ProjectSettings::getInstance().service.serverURLBase, path);
}

double downloadedArtDensity() {
    return std::min(drawingScale(), HIGH_RESOLUTION);
}

/// The cache key of a package of still art. A PNG or JPEG is kept under its address alone.
std::string drawnKeyOf(const std::string& address) {
    // The density belongs in the key because such art is drawn for it. At another density the old
    // picture no longer fits.
    return address + " at " + toText(downloadedArtDensity());
}

} // namespace

ProductArtFile ProductArtPaths::choose() const {
    const bool isLargeWindow = ProjectSettings::getInstance().projectSize == PROJECT_LARGE;
    if (isLargeWindow && !highResolution.empty()) return {highResolution, HIGH_RESOLUTION};
    return {plain};
}

ProductArt ProductArt::read(std::string_view bytes, const ProductArtFile& file) {
    // A plain picture is tried first. Bytes that are not one are taken for a gzipped package, and
    // if that fails too, the result is empty.
    if (Picture picture = readPicture(std::as_bytes(std::span(bytes)), file.density, MAX_PICTURE_SIDE))
        return {.picture = std::move(picture)};

    const std::optional<std::string> drawings = gunzip(bytes, ArtPackage::MAX_BYTES);
    if (!drawings) return {};
    const auto [root, fault] = ArtPackage::read(*drawings, file.path);
    if (!root) {
        ErrorReporter::getInstance().reportWarning(fault);
        return {};
    }
    // Art with several frames stays a clip, since a single picture would lose its motion.
    if (root->frameCount() > 1) return {.clip = root};
    return {.picture = drawDownloadedArt(*root), .isDrawn = true};
}

Picture drawDownloadedArt(const Clip& art) {
    const Rect area = art.ownBounds();
    const double longestSide = std::max({area.right(), area.bottom(), 1. * PLAY_WIDTH});
    // Only shrinks: the longest side counts as at least PLAY_WIDTH, so the factor is at most 1.
    // Art that reaches twice that width gets 0.5.
    const DrawOptions options {.density = downloadedArtDensity(), .factor = PLAY_WIDTH / longestSide};
    return draw(art, options)->cropped();
}

void ProductArtLoader::load(const ProductArtFile& file, Done done) {
    stop();
    const std::string address = addressOf(file.path);
    if (address.empty()) {
        done({});
        return;
    }
    const BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    // The kind of file is not known before it is read, so both possible keys are tried.
    for (const std::string& key : {address, drawnKeyOf(address)}) {
        if (!cache.hasBitmapData(CACHE_CROWN_STORE, key)) continue;
        done({.picture = cache.getSingleBitmapData(CACHE_CROWN_STORE, key)});
        return;
    }

    const auto complete = [this, file, address, done] {
        // The art is read before stop() lets go of the transfer that holds the bytes.
        const ProductArt art = ProductArt::read(_transfer->body(), file);
        const std::string key = art.isDrawn ? drawnKeyOf(address) : address;
        // Clips and failures have no picture and are not cached, so they are fetched again next
        // time.
        if (art.picture) BitmapCacheManager::getInstance().addSingleBitmapData(CACHE_CROWN_STORE, key, art.picture);
        // Comes before done(), which may start another load. Stopping afterwards would drop that
        // new transfer.
        stop();
        done(art);
    };
    const auto failed = [this, done] {
        stop();
        done({});
    };
    _transfer = Device::current().network().send(
        {.url = address, .maxBytes = MAX_FILE_BYTES, .timeoutSeconds = TIMEOUT_SECONDS});
    _listenings.on(*_transfer, EventType::COMPLETE, complete);
    _listenings.on(*_transfer, EventType::IO_ERROR, failed);
    _listenings.on(*_transfer, EventType::SECURITY_ERROR, failed);
}

void ProductArtLoader::stop() {
    _listenings.clear();
    _transfer = nullptr;
}
