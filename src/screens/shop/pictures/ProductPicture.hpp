#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"
#include "screens/shop/pictures/AnimatedStoreDisplay.hpp"
#include "screens/shop/pictures/ProductArtLoader.hpp"

#include <string>

/// A picture that comes over the network, centred in an area and no larger than it.
///
/// Its one child tells the state by its name: "pictureLoading", "picture", "demo" or "noPicture".
class ProductPicture : public Container, public IRedrawable {
public:
    /// Moves the loading animation on by one frame, or a demo by the offset.
    void update(double offset);
    /// Fetches the file that suits the new window. The old picture stays until that has come, and a demo begins anew.
    void redraw() override;

protected:
    /// Ends whatever was shown or fetched before.
    void fetch(const ProductArtPaths& paths, const Rect& area);

    /// Returns what shows a clip that has arrived, or null when it cannot be shown.
    virtual std::shared_ptr<DisplayObject> displayOf(const Clip& clip, const std::string& path) = 0;
    /// The art that stands in for a picture that did not come.
    virtual std::shared_ptr<Clip> substitute() const = 0;

private:
    void load();
    void showArt(const ProductArt& art, const std::string& path);
    void showLoadingFrame();
    void show(std::shared_ptr<DisplayObject> content, std::string_view name);

    ProductArtPaths _paths;
    Rect _area;
    ProductArtLoader _loader;
    int _loadingFrame = 0;
    /// Whether the fetched art is shown, and not the loading animation or the substitute.
    bool _showsArt = false;
    /// Null unless a demo plays.
    std::shared_ptr<AnimatedStoreDisplay> _demo;
};

/// The small picture on a card. Each category has a default icon.
class StoreItemDisplayIcon final : public ProductPicture {
public:
    void setIcon(const std::string& category, const ProductArtPaths& paths, const Rect& area);

private:
    std::shared_ptr<DisplayObject> displayOf(const Clip& clip, const std::string& path) override;
    std::shared_ptr<Clip> substitute() const override;

    std::string _category;
};

/// The large picture of the item panel. A clip for which the game has an animation file plays as a demo.
class StoreItemDetailImage final : public ProductPicture {
public:
    void setImage(const ProductArtPaths& paths, const Rect& area) { fetch(paths, area); }

private:
    std::shared_ptr<DisplayObject> displayOf(const Clip& clip, const std::string& path) override;
    std::shared_ptr<Clip> substitute() const override;
};
