#pragma once

#include "downloads/IPurchasedArt.hpp"
#include "downloads/StoredAssetHandler.hpp"
#include "widgets/dialog/DialogPopup.hpp"

#include <string>
#include <vector>

/// Downloads the art of purchased items, one package after the other, and registers it with the BrackleLibraryProxy.
/// When the art of something that the player owns has failed, a dialog says so at the end.
///
/// Each call ends with one COMPLETE, which may be sent before the call returns, so listen first. Paths are relative to
/// the service's address, and the last one is loaded first. A path that is given several times is loaded once.
class DLCLoader : public EventSource {
public:
    explicit DLCLoader(IPurchasedArt& purchases);

    void load(std::vector<std::string> paths);
    /// Loads the art of everything that the player owns.
    void loadAll();
    /// Loads all art that was ever downloaded to this device.
    void restoreOfflineGraphics();

    const std::string& currentLoadPath() const { return _currentLoadPath; }

private:
    void loadNext();
    void takeArt();
    void storePathForOffline() const;
    void noteFailure();
    void displayAnnouncementDialog();

    IPurchasedArt& _purchases;
    /// The paths that are still to be loaded. The next one stands last.
    std::vector<std::string> _paths;
    std::string _currentLoadPath;
    std::shared_ptr<IBinaryLoader> _graphicLoader = std::make_shared<StoredAssetHandler>();
    Listenings _listenings;
    DialogPopup::Question _question;
};
