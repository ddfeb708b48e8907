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
    /// The address and the bytes of the last successful load.
    std::string _lastPath, _lastBytes;

    /// Delays the start of a load to the next turn of the main loop.
    Timer _nextTurn {0, false};
    std::shared_ptr<HttpTransfer> _transfer; // Null when the file was not downloaded.
    Listenings _listenings;
};
