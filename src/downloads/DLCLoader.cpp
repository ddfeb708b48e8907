/*
 * Downloads art files one after another and adds their clips to the art library. load fills a
 * queue, and loadNext takes one path from its end. Success and failure both lead back to loadNext,
 * so one bad file does not stop the rest. COMPLETE follows when the queue is empty, or after a
 * notice if the purchases report errors to show. The path of each loaded file is also stored on
 * the device, where restoreOfflineGraphics finds it.
 */
#include "downloads/DLCLoader.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "downloads/LoadedAssetStorage.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/network/Address.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"
#include "settings/ServiceCodes.hpp"
#include "settings/ServiceLog.hpp"
#include "widgets/dialog/Questions.hpp"

#include <algorithm>
#include <set>

namespace {

constexpr std::string_view STORED_PATHS = "storedOfflineContentPaths";
constexpr DialogLook WIDE_DIALOG {.width = 0.9 * ProjectSettings::defaultWidth(), .textSize = 18};

RecordValue::List storedPaths(const LocalRecord& record) {
    // A record without the entry, or with a value of another type, counts as an empty list.
    const auto* const paths = record.get(STORED_PATHS).as<RecordValue::List>();
    return paths ? *paths : RecordValue::List {};
}

std::string_view withoutVersion(std::string_view path) {
    // Without a question mark, find gives npos and the whole path is kept. "art/ice?2" becomes
    // "art/ice".
    return path.substr(0, path.find('?'));
}

const std::string& serviceAddress() {
    return ProjectSettings::getInstance().service.serverURLBase;
}

} // namespace

DLCLoader::DLCLoader(IPurchasedArt& purchases) : _purchases(purchases) {
    _listenings.on(*_graphicLoader, EventType::COMPLETE, [this] { takeArt(); });
    for (const auto failure : {EventType::IO_ERROR, EventType::SECURITY_ERROR})
        _listenings.on(*_graphicLoader, failure, [this] { noteFailure(); });
}

void DLCLoader::load(std::vector<std::string> paths) {
    // Several items may share a file. Its first path stays: it is loaded last, when its art replaces that of other
    // files.
    std::set<std::string> known {""};
    // The set starts with the empty path, so empty paths are dropped as if they were repeats. The
    // paths a, empty, b, a leave a and b, of which b is loaded first.
    std::erase_if(paths, [&known](const std::string& path) { return !known.insert(path).second; });
    _paths = std::move(paths);
    if (_paths.empty()) {
        // This is sent from within the call, so listeners have to be in place before load is
        // called.
        send(EventType::COMPLETE);
        return;
    }
    loadNext();
}

void DLCLoader::loadAll() {
    load(_purchases.assetPaths());
}

void DLCLoader::restoreOfflineGraphics() {
    std::vector<std::string> paths;
    if (const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA))
        for (const RecordValue& stored : storedPaths(*record)) {
            const auto* const path = stored.as<std::string>();
            if (!path) continue;
            // A later version takes the place of the one before.
            std::erase_if(
                paths, [&](const std::string& earlier) { return withoutVersion(earlier) == withoutVersion(*path); });
            paths.push_back(*path);
        }
    load(std::move(paths));
}

void DLCLoader::loadNext() {
    if (!_paths.empty()) {
        // The path is kept because the handlers need it when the loader answers.
        _currentLoadPath = std::move(_paths.back());
        _paths.pop_back();
        _graphicLoader->load(joinAddress(serviceAddress(), _currentLoadPath));
    } else if (_purchases.displayInventoryGraphicErrorNotification() && !_purchases.getInventoryErrorNames().empty()) {
        // COMPLETE is not sent here but by the notice, through its callback.
        displayAnnouncementDialog();
    } else {
        send(EventType::COMPLETE);
    }
}

void DLCLoader::takeArt() {
    BrackleLibraryProxy& library = artLibrary();
    const auto root = _graphicLoader->content();
    // A root with several frames is itself one animated clip and is named after its file, up to
    // the first dot. A root with a single frame only holds pieces that bear their own names.
    if (root->frameCount() > 1) {
        const std::string_view file = LoadedAssetStorage::getFileName(_currentLoadPath);
        library.addNewContent(root, file.substr(0, file.find('.')));
    } else {
        while (root->childCount() > 0) {
            // The cast is unchecked, so every child of such a root must be a Clip. The pointer
            // also keeps the piece alive once it is taken off the root.
            const auto piece = std::static_pointer_cast<Clip>(root->childAt(root->childCount() - 1));
            root->removeChild(*piece);
            library.addNewContent(piece, piece->name());
        }
    }
    // The path must be stored first, because loadNext puts the next one in its place.
    storePathForOffline();
    loadNext();
}

void DLCLoader::storePathForOffline() const {
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    RecordValue::List paths = storedPaths(*record);
    const RecordValue path {_currentLoadPath};
    const auto known = std::ranges::find(paths, path);
    if (known != paths.end()) {
        // Of the versions of a file, the one that was loaded last must stand last: the device keeps only that one.
        const auto isOtherVersion = [&](const RecordValue& other) {
            return other != path && withoutVersion(other.textOr("")) == withoutVersion(_currentLoadPath);
        };
        // A known path moves only if another version stands behind it. With a?1, a?2, b stored,
        // loading a?1 gives a?2, b, a?1, while loading b changes nothing.
        if (std::none_of(known, paths.end(), isOtherVersion)) return;
        paths.erase(known);
    }
    paths.push_back(path);
    record->set(STORED_PATHS, {std::move(paths)});
}

void DLCLoader::noteFailure() {
    // The failure is flagged before going on, since loadNext may find the queue empty and ask at
    // once for the names to report.
    _purchases.flagInventoryGraphicLoadError(_currentLoadPath);
    ServiceLog::logMessage(LOG_DLC_ART_NOT_DOWNLOADED, serviceAddress() + _currentLoadPath);
    loadNext();
}

void DLCLoader::displayAnnouncementDialog() {
    std::string message(ProjectSettings::getInstance().texts.message_DLCGraphicLoadFail);
    const std::vector<std::string> names = _purchases.getInventoryErrorNames();
    // The names are listed from last to first, one to a line.
    for (auto name = names.rbegin(); name != names.rend(); ++name) message += *name + '\n';
    _question = showNotice(
        message, [this] { send(EventType::COMPLETE); }, WIDE_DIALOG);
}
