/*
 * Stores frames and sprite sheets in a map of categories, each a map from key to a variant of the
 * three kinds. Every store goes through add(), which also hands the pictures to the layer, if
 * there is one. Lookups go through find(), which answers with null, or get(), which reports an
 * error instead. A category must be added before something can be stored in it. checkScale() ties
 * the entries to one drawing scale and starts their redrawing when it changes.
 */
#include "drawing/cache/BitmapCacheManager.hpp"

#include "base/ErrorReporter.hpp"

BitmapCacheManager& BitmapCacheManager::getInstance() {
    // The instance is never deleted, so code that runs while the program exits can still reach it.
    static auto& instance = *new BitmapCacheManager;
    return instance;
}

void BitmapCacheManager::addCategory(std::string_view name) {
    // Adding a category that exists changes nothing, and its entries stay.
    _categories.emplace(name, Category {});
}

void BitmapCacheManager::add(std::string_view category, std::string_view key, Entry entry, const Frames& pictures) {
    const auto found = _categories.find(category);
    if (found == _categories.end())
        ErrorReporter::getInstance().reportError(
            "BitmapCacheManager: there is no category " + std::string(category) + " for " + std::string(key));
    // A key holds one entry of one kind. Storing a sprite sheet under a key that had frames
    // removes the frames, and hasBitmapData() then returns false.
    found->second.insert_or_assign(std::string(key), std::move(entry));
    if (_layer) _layer->addNewData(pictures);
}

void BitmapCacheManager::addBitmapData(std::string_view category, std::string_view key, Frames frames) {
    // The entry gets a copy. Moving the frames into it could leave the second argument, a
    // reference to the same object, empty for the layer.
    add(category, key, frames, frames);
}

void BitmapCacheManager::addSingleBitmapData(std::string_view category, std::string_view key, Picture picture) {
    addBitmapData(category, key, std::move(picture));
}

void BitmapCacheManager::addSpriteSheet(
    std::string_view category, std::string_view key, std::shared_ptr<const SpriteSheet> sheet) {
    add(category, key, sheet, sheet->bitmapData());
}

void BitmapCacheManager::addAnimationSpriteSheet(
    std::string_view category, std::string_view key, std::shared_ptr<const AnimationSpriteSheet> sheet) {
    add(category, key, sheet, sheet->allBitmapData());
}

// Returns null in three cases: the category is unknown, the key is missing, or the entry is of
// another kind. The pointer leads into the map and is valid until the entry is replaced or
// removed.
template <class Kind> const Kind* BitmapCacheManager::find(std::string_view category, std::string_view key) const {
    const auto inCategory = _categories.find(category);
    if (inCategory == _categories.end()) return nullptr;
    const auto entry = inCategory->second.find(key);
    return entry == inCategory->second.end() ? nullptr : std::get_if<Kind>(&entry->second);
}

template <class Kind>
const Kind& BitmapCacheManager::get(std::string_view category, std::string_view key, const char* missing) const {
    const Kind* found = find<Kind>(category, key);
    if (!found)
        ErrorReporter::getInstance().reportError(
            "BitmapCacheManager." + std::string(missing) + " has been cached in the category " + std::string(category)
            + " under the name " + std::string(key));
    // Relies on reportError() not returning, since the pointer is null when it is called.
    return *found;
}

bool BitmapCacheManager::hasBitmapData(std::string_view category, std::string_view key) const {
    return find<Frames>(category, key);
}

bool BitmapCacheManager::hasSpriteSheet(std::string_view category, std::string_view key) const {
    return find<std::shared_ptr<const SpriteSheet>>(category, key);
}

bool BitmapCacheManager::hasAnimationSpriteSheet(std::string_view category, std::string_view key) const {
    return find<std::shared_ptr<const AnimationSpriteSheet>>(category, key);
}

Frames BitmapCacheManager::getBitmapData(std::string_view category, std::string_view key) const {
    return get<Frames>(category, key, "getBitmapData: no data");
}

Frames BitmapCacheManager::getBitmapData(
    std::string_view category, std::string_view key, const std::function<Frames()>& draw) {
    // Calls the callback only when the frames are missing. It runs before add() checks the
    // category, so for an unknown category the drawing is done first and the error follows.
    if (!hasBitmapData(category, key)) addBitmapData(category, key, draw());
    return getBitmapData(category, key);
}

Picture BitmapCacheManager::getSingleBitmapData(std::string_view category, std::string_view key) const {
    return getBitmapData(category, key)[0];
}

Picture BitmapCacheManager::getSingleBitmapData(
    std::string_view category, std::string_view key, const std::function<Frames()>& draw) {
    return getBitmapData(category, key, draw)[0];
}

std::shared_ptr<const SpriteSheet> BitmapCacheManager::getSpriteSheet(
    std::string_view category, std::string_view key) const {
    return get<std::shared_ptr<const SpriteSheet>>(category, key, "getSpriteSheet: no sprite sheet");
}

std::shared_ptr<const AnimationSpriteSheet> BitmapCacheManager::getAnimationSpriteSheet(
    std::string_view category, std::string_view key) const {
    return get<std::shared_ptr<const AnimationSpriteSheet>>(
        category, key, "getAnimationSpriteSheet: no animation sprite sheet");
}

std::vector<Picture> BitmapCacheManager::getCategoryData(std::string_view category) const {
    std::vector<Picture> pictures;
    const auto found = _categories.find(category);
    if (found == _categories.end()) return pictures;
    // The result is ordered by key, then by frame. If "a" has two frames and "b" has one, both
    // frames of "a" come first. A picture that is used for several frames is listed as often.
    for (const auto& [key, entry] : found->second)
        if (const auto* frames = std::get_if<Frames>(&entry))
            pictures.insert(pictures.end(), frames->begin(), frames->end());
    return pictures;
}

void BitmapCacheManager::clear() {
    // Empties the categories but keeps them, because add() reports an error for a category that is
    // not there.
    for (auto& [name, entries] : _categories) entries.clear();
}

void BitmapCacheManager::clearCategory(std::string_view category) {
    if (const auto found = _categories.find(category); found != _categories.end()) found->second.clear();
}

// Erases the entry whatever its kind, and does nothing when the category or key is missing.
void BitmapCacheManager::remove(std::string_view category, std::string_view key) {
    const auto found = _categories.find(category);
    if (found == _categories.end()) return;
    const auto entry = found->second.find(key);
    if (entry != found->second.end()) found->second.erase(entry);
}

// Changes the scale without emptying the cache, unlike checkScale().
void BitmapCacheManager::registerScale(double scale, std::shared_ptr<IRecacher> recacher) {
    if (recacher) _recacher = std::move(recacher);
    _scale = scale;
}

bool BitmapCacheManager::checkScale(double scale) {
    if (scale == _scale) return true;
    // The order matters. The new scale is set first, so a nested check with it returns true. The
    // cache is emptied before the recacher runs, because a recacher may skip what it still finds
    // there, as BrackleRecacher does with pets.
    _scale = scale;
    clear();
    if (_recacher) _recacher->recache();
    return false;
}

void BitmapCacheManager::resetClip(const std::shared_ptr<Clip>& clip) {
    if (!_layer) {
        ErrorReporter::getInstance().reportWarning("BitmapCacheManager.resetClip: there is no layer");
        return;
    }
    _layer->resetClip(clip);
}

void BitmapCacheManager::setDrawQualityHigh() {
    if (!_stage) return;
    // Saves the quality that the stage has at this moment, so setDrawQualityNormal() must follow
    // before this is called again.
    _quality = _stage->quality();
    _stage->setQuality(DrawQuality::High);
}

void BitmapCacheManager::setDrawQualityNormal() {
    if (_stage) _stage->setQuality(_quality);
}
