#pragma once

#include "drawing/Frames.hpp"
#include "drawing/cache/BitmapCacheDisplayLayer.hpp"
#include "drawing/cache/IRecacher.hpp"
#include "drawing/spare/AnimationSpriteSheet.hpp"
#include "drawing/spare/SpriteSheet.hpp"
#include "platform/display/Stage.hpp"

#include <functional>
#include <map>
#include <string>
#include <variant>

/// Keeps what has been drawn, by category and key, so that it is drawn once and shown by many. The art of a running
/// map is not here: the battlefield has its own sheets. The cache could also hold sprite sheets, but the game has none.
///
/// Screens and widgets take their pictures from it through SharedArt.hpp and SharpArt.hpp, which draw what is missing,
/// and draw it again when the window has changed its size:
///
///     addArt(*this, artLibrary().getMedal("gold"), {20, 30});
///     const Frames frames = drawOnce(*artLibrary().loadingIcon());
class BitmapCacheManager {
public:
    static BitmapCacheManager& getInstance();

    void addCategory(std::string_view name);
    bool hasCategory(std::string_view name) const { return _categories.contains(name); }

    // These replace what is stored under the key. They throw for an unknown category.
    void addBitmapData(std::string_view category, std::string_view key, Frames frames);
    void addSingleBitmapData(std::string_view category, std::string_view key, Picture picture);
    void addSpriteSheet(std::string_view category, std::string_view key, std::shared_ptr<const SpriteSheet> sheet);
    void addAnimationSpriteSheet(
        std::string_view category, std::string_view key, std::shared_ptr<const AnimationSpriteSheet> sheet);

    bool hasBitmapData(std::string_view category, std::string_view key) const;
    bool hasSpriteSheet(std::string_view category, std::string_view key) const;
    bool hasAnimationSpriteSheet(std::string_view category, std::string_view key) const;

    // These throw for a missing key, except those that take a callback to draw it.
    Frames getBitmapData(std::string_view category, std::string_view key) const;
    Frames getBitmapData(std::string_view category, std::string_view key, const std::function<Frames()>& draw);
    Picture getSingleBitmapData(std::string_view category, std::string_view key) const;
    Picture getSingleBitmapData(std::string_view category, std::string_view key, const std::function<Frames()>& draw);
    std::shared_ptr<const SpriteSheet> getSpriteSheet(std::string_view category, std::string_view key) const;
    std::shared_ptr<const AnimationSpriteSheet> getAnimationSpriteSheet(
        std::string_view category, std::string_view key) const;
    /// Returns the frames of all entries in the category, without sprite sheets.
    std::vector<Picture> getCategoryData(std::string_view category) const;

    // These only remove entries from the cache. A picture stays alive while something shows it.
    void clear();
    void clearCategory(std::string_view category);
    void clearBitmapData(std::string_view category, std::string_view key) { remove(category, key); }
    void clearSpriteSheet(std::string_view category, std::string_view key) { remove(category, key); }
    void clearAnimationSpriteSheet(std::string_view category, std::string_view key) { remove(category, key); }

    /// Records the scale at which the cached pictures are drawn. A null recacher keeps the current one.
    void registerScale(double scale, std::shared_ptr<IRecacher> recacher = nullptr);
    /// Returns true when the scale is the registered one. Otherwise it registers it, empties the cache, calls the
    /// recacher and returns false.
    bool checkScale(double scale);

    /// New pictures are put on this layer for one frame. It may be null.
    const std::shared_ptr<BitmapCacheDisplayLayer>& cacheDisplayLayer() const { return _layer; }
    void setCacheDisplayLayer(std::shared_ptr<BitmapCacheDisplayLayer> layer) { _layer = std::move(layer); }
    void resetClip(const std::shared_ptr<Clip>& clip);

    /// The stage must outlive all drawing.
    void registerStage(Stage& stage) { _stage = &stage; }
    void setDrawQualityHigh();
    /// Restores the quality that the stage had before setDrawQualityHigh().
    void setDrawQualityNormal();

private:
    using Entry = std::variant<Frames, std::shared_ptr<const SpriteSheet>, std::shared_ptr<const AnimationSpriteSheet>>;
    using Category = std::map<std::string, Entry, std::less<>>;

    BitmapCacheManager() = default;
    void add(std::string_view category, std::string_view key, Entry entry, const Frames& pictures);
    void remove(std::string_view category, std::string_view key);
    template <class Kind> const Kind* find(std::string_view category, std::string_view key) const;
    template <class Kind> const Kind& get(std::string_view category, std::string_view key, const char* missing) const;

    std::map<std::string, Category, std::less<>> _categories;
    double _scale = 1;
    std::shared_ptr<IRecacher> _recacher;
    std::shared_ptr<BitmapCacheDisplayLayer> _layer;
    Stage* _stage = nullptr;
    DrawQuality _quality = DrawQuality::High;
};
