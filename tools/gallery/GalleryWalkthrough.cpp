#include "gallery/Gallery.hpp"
#include "gallery/pages/Pages.hpp"
#include "walkthrough/Walkthrough.hpp"

namespace {

/// Lets a text file tap through the gallery. Its screens are the pages.
class GalleryApplication : public WalkthroughApplication {
public:
    void start(Device& device) override { _gallery = Gallery::start(device.stage(), allPages().front().name); }
    std::string currentScreen() const override { return std::string(_gallery->pageName()); }

private:
    std::shared_ptr<Gallery> _gallery;
};

} // namespace

std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication() {
    return std::make_unique<GalleryApplication>();
}
