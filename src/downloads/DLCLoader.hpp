#pragma once

#include "downloads/IPurchasedArt.hpp"
#include "downloads/StoredAssetHandler.hpp"
#include "widgets/DialogPopup.hpp"

#include <string>
#include <vector>

/// Fetches the art of what players buy, one package after the other, and hands it to the BrackleLibraryProxy. When the
/// player owns something whose art did not come, a dialog says so at the end.
///
/// Each call ends with one "complete", which may come before it returns: listen first. Paths lie below the service's
/// address; the last one is fetched first.
class DLCLoader : public EventSource {
public:
    explicit DLCLoader(IPurchasedArt& purchases);

    void load(std::vector<std::string> paths);
    void loadAll();                // What the player owns.
    void restoreOfflineGraphics(); // What has ever come to this device.

    const std::string& currentLoadPath() const { return _currentLoadPath; }

private:
    void loadNext();
    void takeArt();
    void storePathForOffline() const;
    void noteFailure();
    void displayAnnouncementDialog();

    IPurchasedArt& _purchases;
    std::vector<std::string> _paths; // Still to be loaded, the next one last.
    std::string _currentLoadPath;
    std::shared_ptr<IBinaryLoader> _graphicLoader = std::make_shared<StoredAssetHandler>();
    Listenings _listenings;
    DialogPopup::Question _question;
};
