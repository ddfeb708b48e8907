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

    /// Drops the previous package at once, and starts to load this one.
    void loadSnackArt(const std::string& url);
    bool available() const { return _snackLoader && _snackLoader->content(); }

    /// Returns null, and writes to the service's log, when there is no such picture. The object belongs to the package,
    /// so draw it at once and do not keep it.
    std::shared_ptr<DisplayObject> getSnack(std::string_view templateId, std::string_view name) const;

private:
    SnackArtLoader() = default;
    std::shared_ptr<DisplayObject> findSnack(std::string_view templateId) const;

    std::shared_ptr<StoredAssetHandler> _snackLoader;
    Listening _failure;
};
