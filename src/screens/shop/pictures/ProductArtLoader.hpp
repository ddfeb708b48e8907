#pragma once

#include "base/Event.hpp"
#include "platform/display/Clip.hpp"
#include "platform/network/Http.hpp"
#include "platform/painting/Bitmap.hpp"

#include <functional>
#include <memory>
#include <string>

/// Where the service keeps a picture of a product.
struct ProductArtFile {
    /// The path below the service's address. It is empty when the product has no picture.
    std::string path;
    /// The pixels for one unit, if the file turns out to be a PNG or a JPEG.
    double density = 1;
};

/// The two files of one picture. Either path may be empty.
struct ProductArtPaths {
    std::string plain;
    std::string highResolution;

    /// Takes the file of high resolution in a large window, if there is one.
    ProductArtFile choose() const;
};

/// What a file held. Both members are null when it did not come or cannot be used.
struct ProductArt {
    /// A PNG or JPEG as it is, or a package of still art as it was drawn.
    Picture picture {};
    /// Whether the picture was drawn here, and so is sharp only at the present drawing scale.
    bool isDrawn = false;
    /// A package that holds a clip of several frames.
    std::shared_ptr<Clip> clip {};

    /// Never throws, whatever the bytes are.
    static ProductArt read(std::string_view bytes, const ProductArtFile& file);
};

/// Draws downloaded art as a still picture without its empty margins, and never larger than the screen.
Picture drawDownloadedArt(const Clip& art);

/// Fetches one picture of a product at a time. Still pictures are kept in the cache category of the shop.
class ProductArtLoader {
public:
    using Done = std::function<void(const ProductArt& art)>;

    /// Stops the running fetch and starts this one. `done` is called before the function returns when the picture is
    /// in the cache, or when the path is empty or leads away from the service.
    void load(const ProductArtFile& file, Done done);
    /// The callback of the running fetch is never called.
    void stop();
    bool isLoading() const { return _transfer != nullptr; }

private:
    std::shared_ptr<HttpTransfer> _transfer;
    Listenings _listenings;
};
