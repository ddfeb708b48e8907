#pragma once

#include "downloads/IBinaryLoader.hpp"
#include "platform/device/Timer.hpp"
#include "platform/network/Http.hpp"

#include <filesystem>
#include <vector>

/// Loads packages of art: from this device when it has the version that the address asks for, else from the network.
class StoredAssetHandler : public IBinaryLoader {
public:
    void load(std::string_view url) override;
    /// Reads a package that came with the game. Its event is sent before this returns.
    void loadFile(const std::filesystem::path& file);
    void reload() override;
    void close() override;

    std::shared_ptr<Clip> content() const override { return _content; }
    const std::string& loadPath() const override { return _loadPath; }
    bool loaded() const override { return !_lastBytes.empty(); }

private:
    void begin();
    void download();
    void makeArt(std::string bytes);

    std::string _loadPath;
    std::shared_ptr<Clip> _content;
    std::string _lastPath, _lastBytes; // Of the last load that was completed.

    Timer _nextTurn {0, false};              // Runs until a load begins.
    std::shared_ptr<HttpTransfer> _transfer; // None: the device had it.
    Listenings _listenings;
};
