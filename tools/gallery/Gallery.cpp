#include "gallery/Gallery.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "gallery/pages/Pages.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"
#include "widgets/dialog/DialogPopup.hpp"

#include <algorithm>

std::shared_ptr<Gallery> Gallery::start(Stage& stage, std::string_view page) {
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    for (const std::string_view category : CACHE_CATEGORIES) cache.addCategory(category);
    cache.registerStage(stage);
    artLibrary().registerSounds();
    ButtonDescriptorLibrary::getInstance().parseButtons(BrackleLibraryProxy::buttonDefinitions());
    DialogPopup& dialog = DialogPopup::getInstance();
    dialog.initialize(400, 200);
    dialog.setAutosize(true);
    dialog.registerDisplayContainer(stage);

    auto gallery = std::make_shared<Gallery>(stage);
    stage.addChild(gallery);
    GameStateManager& manager = GameStateManager::getInstance();
    manager.addUpdater(std::dynamic_pointer_cast<IUpdater>(dialog.shared_from_this()));
    manager.addState(gallery);
    manager.setStage(stage);
    manager.initializeState(gallery->stateName(), page);
    return gallery;
}

Gallery::Gallery(Stage& stage)
    : _stage(stage), _paper(add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, GalleryPage::PAPER))) {
    _stateName = "gallery";
    _frameRate = ProjectSettings::defaultFrameRate();
    _listenings.on(stage, EventType::RESIZE, [this] { layOut(); });
    _listenings.on(stage, EventType::KEY_DOWN, [this](KeyEvent& event) { handleKey(event.code); });
    _listenings.on(stage, EventType::SWIPE, [this](SwipeEvent& event) { scroll(-event.offsetY); });
    layOut();
}

std::string_view Gallery::pageName() const {
    return _entry->name;
}

void Gallery::display(std::string_view page, bool) {
    _entry = &findPage(page);
    fill();
}

void Gallery::update(double offset) {
    const std::shared_ptr<GalleryPage> page = _page; // It may open another one.
    page->update(offset);
}

void Gallery::layOut() {
    const double width = _stage.pixelWidth(), height = _stage.pixelHeight();
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.setProjectScale(pixelsPerUnit(width, height));
    BitmapCacheManager::getInstance().checkScale(settings.projectScale());

    const double scale = settings.projectDisplayScale();
    setScale(scale);
    setPosition((1 - scale) * PLAY_WIDTH / 2, (1 - scale) * PLAY_HEIGHT / 2);
    DialogPopup::getInstance().resize();
    DialogPopup::getInstance().setPosition(x(), y());
    const Point corner = toLocal(_stage.corner());
    _paper.setPosition(corner.x, corner.y);
    _paper.setWidth(width / scale);
    _paper.setHeight(height / scale);
    if (_page) fill();
}

void Gallery::fill() {
    const std::shared_ptr<GalleryPage> before = std::move(_page); // The new one may take over what it holds.
    if (before) before->removeFromParent();
    _page = std::make_shared<GalleryPage>(_entry->name, [this](std::string_view page) { display(page); });
    addChild(_page);
    if (!_entry->parent.empty()) {
        _page->addTab({8, 5, 104, 22}, _entry->parent, _entry->parent);
        _page->addTab({572, 5, 28, 22}, "<", pageBeside(*_entry, -1).name);
        _page->addTab({604, 5, 28, 22}, ">", pageBeside(*_entry, 1).name);
    }
    _entry->fill(*_page);
}

void Gallery::scroll(int screens) {
    constexpr double SCREEN = 440; // What stood at the edge can still be seen.
    const double lowest = std::min(0., ProjectSettings::defaultHeight() - _page->ownBounds().bottom());
    _page->setY(std::clamp(_page->y() - screens * SCREEN, lowest, 0.));
}

void Gallery::handleKey(int code) {
    if (code == Key::ESCAPE && !_entry->parent.empty()) display(_entry->parent);
    if (code == Key::LEFT) display(pageBeside(*_entry, -1).name);
    if (code == Key::RIGHT) display(pageBeside(*_entry, 1).name);
    if (code == Key::UP) scroll(-1);
    if (code == Key::DOWN) scroll(1);
}
