/*
 * Holds one package of snack pictures and searches the children of its root by name.
 * loadSnackArt() makes a new handler, attaches the failure listener and then loads a bundled file
 * or an address on the service's host. getSnack() works on what that handler holds at the moment,
 * so it gives null until the load is complete. Failed loads and failed searches both end in
 * report().
 */
#include "downloads/SnackArtLoader.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Files.hpp"
#include "platform/network/Address.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceCodes.hpp"
#include "settings/ServiceLog.hpp"

namespace {

void report(const std::string& logText, const std::string& warning) {
    ServiceLog::logMessage(LOG_SNACK_ART_NOT_FOUND, logText);
    ErrorReporter::getInstance().reportWarning("SnackArtLoader." + warning);
}

// "snack_12" holds the number 12, "snack_123" does not.
bool holdsNumber(std::string_view name, std::string_view number) {
    // At the start of a name, `at - 1` wraps round to the largest value. The size test rejects it,
    // so the edge of the name counts as no digit.
    const auto isDigit = [&](std::size_t place) {
        return place < name.size() && name[place] >= '0' && name[place] <= '9';
    };
    // A bad match does not end the search: in "123_12" the first 12 is followed by a digit, but
    // the second one stands alone.
    for (std::size_t at = name.find(number); at != std::string_view::npos; at = name.find(number, at + 1))
        if (!isDigit(at - 1) && !isDigit(at + number.size())) return true;
    return false;
}

} // namespace

SnackArtLoader& SnackArtLoader::getInstance() {
    static auto& instance = *new SnackArtLoader;
    return instance;
}

void SnackArtLoader::loadSnackArt(const std::string& url) {
    // Copies the address, because the failure may arrive long after this call has returned.
    const auto fail = [url] { report("Load failed", "loadSnackArt: load failed - " + url); };
    _snackLoader = std::make_shared<StoredAssetHandler>();
    // Must come before loading, since loadFile() sends its event before it returns.
    _failure = _snackLoader->on(EventType::IO_ERROR, [fail] { fail(); });

    const ProjectSettings& settings = ProjectSettings::getInstance();
    if (settings.build.serverTesting && url == settings.build.serverTestSnackPath) {
        _snackLoader->loadFile(Files::resource(url));
        return;
    }
    // The address comes from the service's answer. Never download from another host.
    if (!Address(url).hasSameHostAs(Address(settings.service.serverURLBase))) {
        // The new handler stays empty, so available() is false from here on, even if an earlier
        // package had been loaded.
        fail();
        return;
    }
    _snackLoader->load(url);
}

std::shared_ptr<DisplayObject> SnackArtLoader::getSnack(std::string_view templateId, std::string_view name) const {
    // findSnack() uses the content without a check, so available() has to be asked first.
    std::shared_ptr<DisplayObject> snack = available() ? findSnack(templateId) : nullptr;
    if (!snack) {
        const std::string id(templateId), title(name);
        report(
            "Name: " + title + " Template Id: " + id,
            "getSnack: unable to locate snack in snack library - name: " + title + " template id: " + id);
    }
    return snack;
}

std::shared_ptr<DisplayObject> SnackArtLoader::findSnack(std::string_view templateId) const {
    const auto snacks = _snackLoader->content();
    std::shared_ptr<DisplayObject> similar;
    for (int i = snacks->childCount(); i-- > 0;) {
        const auto& snack = snacks->childAt(i);
        // A name with the exact number wins at once, while a looser match waits until all children
        // have been seen. For "12", "snack_123" is kept as similar, but "snack_12" is returned
        // wherever it stands.
        if (holdsNumber(snack->name(), templateId)) return snack;
        if (!similar && snack->name().find(templateId) != std::string::npos) similar = snack;
    }
    return similar;
}
