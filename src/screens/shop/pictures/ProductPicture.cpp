#include "screens/shop/pictures/ProductPicture.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"
#include "drawing/SharedArt.hpp"
#include "drawing/SharpArt.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr double LOADING_SIZE = 0.5;

} // namespace

void ProductPicture::fetch(const ProductArtPaths& paths, const Rect& area) {
    _paths = paths;
    _area = area;
    _demo = nullptr;
    _showsArt = false;
    load();
    // For a cached picture or an empty path showArt() has already run by now, and a loading frame
    // would replace its result.
    if (_loader.isLoading()) showLoadingFrame();
}

void ProductPicture::redraw() {
    if (_showsArt || _loader.isLoading()) load();
}

void ProductPicture::load() {
    const ProductArtFile file = _paths.choose();
    _loader.load(file, [this, path = file.path](const ProductArt& art) { showArt(art, path); });
}

void ProductPicture::update(double offset) {
    if (_loader.isLoading() && !_showsArt) showLoadingFrame();
    if (_demo) _demo->update(offset);
}

void ProductPicture::showArt(const ProductArt& art, const std::string& path) {
    std::shared_ptr<DisplayObject> content;
    if (art.picture) content = std::make_shared<BitmapDisplay>(art.picture);
    if (art.clip) content = displayOf(*art.clip, path);
    if (!content) {
        // When a fetch after a redraw fails, the old art stays, and its demo plays on.
        if (!_showsArt) show(std::make_shared<ArtDisplay>(stillOf(substitute())), "noPicture");
        return;
    }
    _showsArt = true;
    // The cast gives null for a still picture, which also ends an earlier demo.
    _demo = std::dynamic_pointer_cast<AnimatedStoreDisplay>(content);
    show(content, _demo ? "demo" : "picture");
}

void ProductPicture::showLoadingFrame() {
    const Frames frames = drawOnce(*artLibrary().loadingIcon(), LOADING_SIZE);
    // With 8 frames, frame 7 is followed by (7 + 1) % 8 = 0.
    _loadingFrame = (_loadingFrame + 1) % frames.count();
    show(std::make_shared<BitmapDisplay>(frames[_loadingFrame]), "pictureLoading");
}

void ProductPicture::show(std::shared_ptr<DisplayObject> content, std::string_view name) {
    content->setName(name);
    scaleInto(*content, _area);
    removeChildren();
    addChild(std::move(content));
}

void StoreItemDisplayIcon::setIcon(const std::string& category, const ProductArtPaths& paths, const Rect& area) {
    // This must come before fetch(), which may need substitute(), and so the category, before it
    // returns.
    _category = category;
    fetch(paths, area);
}

std::shared_ptr<DisplayObject> StoreItemDisplayIcon::displayOf(const Clip& clip, const std::string&) {
    return std::make_shared<BitmapDisplay>(drawDownloadedArt(clip));
}

std::shared_ptr<Clip> StoreItemDisplayIcon::substitute() const {
    BrackleLibraryProxy& library = artLibrary();
    if (BrackleLibraryProxy::knows(STORE_DISPLAY_ICONS, _category))
        return library.getDefaultStoreDisplayIcon(_category);
    ErrorReporter::getInstance().reportWarning(
        "StoreItemDisplayIcon.addDefaultDisplay: unable to find undefined category -" + _category);
    return library.getDefaultStoreDisplayIcon(CROWN_SHOP_PETS);
}

std::shared_ptr<DisplayObject> StoreItemDetailImage::displayOf(const Clip& clip, const std::string& path) {
    if (const XmlNode animation = BrackleLibraryProxy::getStoreAnimationXML(path))
        return std::make_shared<AnimatedStoreDisplay>(clip, animation);
    ErrorReporter::getInstance().reportWarning(
        "StoreItemDetailImage.event_customDisplayLoader_complete: unable to show animation because no animation XML "
        "file was found in the library for - "
        + path);
    // Null makes showArt() fall back to substitute(), or keep the art that is already there.
    return nullptr;
}

std::shared_ptr<Clip> StoreItemDetailImage::substitute() const {
    return artLibrary().couldNotLoadIcon();
}
