#pragma once

#include "downloads/StoredAssetHandler.hpp"

#include <memory>
#include <string>
#include <string_view>

/// The pictures of all pet snacks, which come in one package. Until it is there, and where it lacks one, snacks show
/// the generic picture.
class SnackArtLoader {
public:
    static SnackArtLoader& getInstance();

    void loadSnackArt(const std::string& url); // In place of the package before, which is gone at once.
    bool available() const { return _snackLoader && _snackLoader->content(); }

    /// None when there is no such picture, which is also noted in the service's log. It is the package's own, to be
    /// drawn at once and not to be kept.
    std::shared_ptr<DisplayObject> getSnack(std::string_view templateId, std::string_view name) const;

private:
    SnackArtLoader() = default;
    std::shared_ptr<DisplayObject> findSnack(std::string_view templateId) const;

    std::shared_ptr<StoredAssetHandler> _snackLoader;
    Listening _failure;
};
