/*
 * Hands out clips, digit pictures, sounds and data by key through one shared instance. Requests
 * for built-in art end in make(), which wraps the definition kept by the ArtFolder in a new Clip.
 * Enemies and map tiles that are not built in are looked for among the pieces from
 * addNewContent(), and then replaced by a default with a warning. Most other failures go to
 * fail(), which must not return.
 */
#include "assets/BrackleLibraryProxy.hpp"

#include "assets/svg/ArtText.hpp"
#include "base/ErrorReporter.hpp"
#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "drawing/cache/SharpCache.hpp"
#include "framework/sound/SoundManager.hpp"
#include "platform/device/Device.hpp"
#include "platform/sound/SoundFile.hpp"
#include "platform/text/TextField.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <cctype>

namespace {

/// In the order of their ids.
constexpr std::string_view SOUNDS =
    "dazidiTower backgroundMusic balanceBlast clap chainLightning chompFood cooldownCompletes enemyHit fireBlast "
    "game_over iceBlast instantKill level_complete locationAccept locationDeny megabombActive megabombUse moonTower "
    "uiMainClick uiMainHover pause pop purchase positivePurchase shieldActivates shieldCountdown shieldDeactivates "
    "snackReveal statBonus starTower_1 starTower_2 starTower_3 starTower_4 streamShoot sunTower instantUpgradeGuardian "
    "instantUpgradePet winMedal";
/// Heard hundreds of times on a map, and none holds a note for long enough to be out of tune with the music.
constexpr std::string_view REPEATED_SOUNDS =
    "balanceBlast dazidiTower enemyHit fireBlast iceBlast streamShoot sunTower";

std::string report(std::string_view fault, std::string_view key) {
    return "BrackleLibraryProxy." + std::string(fault) + " - " + std::string(key);
}

// reportError() has to leave by an exception or end the program, because returning from a noreturn
// function is undefined. Callers rely on this and have no return value after a failure.
[[noreturn]] void fail(std::string_view fault, std::string_view key) {
    ErrorReporter::getInstance().reportError(report(fault, key));
}

// Unlike fail() this comes back, so the caller must go on with a replacement.
void warn(std::string_view fault, std::string_view key) {
    ErrorReporter::getInstance().reportWarning(report(fault, key));
}

std::string readResource(const std::string& name) {
    std::optional<std::string> bytes = Files::read(Files::resource(name));
    if (!bytes) fail("readResource: unable to read", name);
    return *std::move(bytes);
}

/// Ten pictures out of the bitmap cache, drawn when they are missing or the window has changed its size.
Frames digits(const std::string& name, double size, const std::function<Picture(int digit, const DrawOptions&)>& draw) {
    const DrawOptions options {.factor = size};
    // The size is part of the cache name, so each size has its own set. The function refers to
    // locals of this call and may run only while the call lasts.
    return sharpFromCache(CACHE_EFFECTS, name + toText(size), [&] {
        std::vector<Picture> pictures;
        // The order makes the index of a picture equal to its digit.
        for (int digit = 0; digit < 10; ++digit) pictures.push_back(draw(digit, options));
        return Frames(std::move(pictures));
    });
}

} // namespace

BrackleLibraryProxy& BrackleLibraryProxy::getInstance() {
    // The instance is never deleted, so it can still be used while other static objects are
    // destroyed at exit.
    static auto& instance = *new BrackleLibraryProxy;
    return instance;
}

BrackleLibraryProxy::BrackleLibraryProxy() : _art(Files::resource("art")) {}

std::shared_ptr<Clip> BrackleLibraryProxy::make(std::string_view piece) {
    try {
        // Every call makes a new Clip, so callers can change theirs separately, while the
        // definition is shared.
        return std::make_shared<Clip>(_art.piece(piece));
    } catch (const ArtError& fault) {
        fail("make: unable to read the art", fault.what());
    }
}

std::shared_ptr<Clip> BrackleLibraryProxy::get(const ArtFamily& family, std::string_view key) {
    // A family with a piece for unknown keys gives that one here, so only the others can come back
    // empty and fail.
    const std::string_view piece = family.pieceOf(key);
    if (piece.empty()) fail(family.unknown, key);
    return make(piece);
}

std::shared_ptr<Clip> BrackleLibraryProxy::getNamed(std::string getter, std::string_view piece) {
    if (!piece.empty()) return make(piece);
    // Without a piece the getter's own name is used with a capital: "goldMedal" becomes
    // "GoldMedal". The name must not be empty. The cast is needed because toupper() is undefined
    // for negative characters.
    getter[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(getter[0])));
    return make(getter);
}

std::shared_ptr<Clip> BrackleLibraryProxy::getMedal(std::string_view medal) {
    if (medal == "gold") return goldMedal();
    // Anything but gold and silver gives bronze, even an unknown word.
    return medal == "silver" ? silverMedal() : bronzeMedal();
}

std::shared_ptr<Clip> BrackleLibraryProxy::getTowerTitle(std::string_view school, int level) {
    const std::string name(TOWER_TITLES.pieceOf(school));
    if (name.empty()) fail(TOWER_TITLES.unknown, std::string(school) + " at level " + toText(level));
    // A level out of range gives null and no error, so callers must check for it. An unknown
    // school has already failed, whatever the level.
    return level < 1 || level > ProjectSettings::maxGuardianLevel() ? nullptr : make(name + toText(level));
}

std::shared_ptr<Clip> BrackleLibraryProxy::getEnemy(std::string_view artKey) {
    // Built-in enemies come first, so a downloaded piece cannot replace one of them.
    if (knows(ENEMIES, artKey)) return get(ENEMIES, artKey);
    if (auto downloaded = findDownloaded(artKey)) return downloaded;
    warn(ENEMIES.unknown, artKey);
    const int any = Device::current().random().below(10) + 1;
    // Names have two digits: 3 gives "Dev_Mob_03" and 10 gives "Dev_Mob_10".
    return make((any < 10 ? "Dev_Mob_0" : "Dev_Mob_") + toText(any));
}

std::shared_ptr<Clip> BrackleLibraryProxy::getMapBackground(std::string_view tileset) {
    return getTile("getMapBackground", tileset, "map", "Map");
}

std::shared_ptr<Clip> BrackleLibraryProxy::getMapPath(std::string_view tileset, std::string_view direction) {
    std::string_view piece;
    if (direction == "horizontal") piece = "Path_Horz";
    if (direction == "vertical") piece = "Path_Vert";
    if (direction == "intersection") piece = "Intersection";
    // An unknown direction leaves the piece empty. It still works when a downloaded tileset has a
    // tile of that name; otherwise getTile() returns null and the call fails.
    auto tile = getTile("getMapPath", tileset, direction, piece);
    if (!tile) fail("getMapPath: unable to retrieve undefined path tile direction", direction);
    return tile;
}

std::shared_ptr<Clip> BrackleLibraryProxy::getMapTile(std::string_view tileset, int prop) {
    const std::string number = toText(prop);
    // Built-in tilesets have props 1 to 9. Another number gives null without an error, unless a
    // downloaded tileset has it, as in "prop_12".
    return getTile("getMapTile", tileset, "prop_" + number, prop < 1 || prop > 9 ? "" : "Prop_" + number);
}

// Tries the built-in tileset, then a downloaded piece such as "forest_prop_3", then the default
// tiles. It returns null when the first two give nothing and piece is empty, and getter only
// serves the warning.
std::shared_ptr<Clip> BrackleLibraryProxy::getTile(
    std::string_view getter, std::string_view tileset, std::string_view downloadedAs, std::string_view piece) {
    std::string name(TILESETS.pieceOf(tileset));
    if (name.empty()) {
        if (auto downloaded = findDownloaded(std::string(tileset) + '_' + std::string(downloadedAs))) return downloaded;
        warn(std::string(getter) + ": unable to retrieve undefined tileset", tileset);
        // The other path pieces bring "Path_" with them, as in "Default_" and "Path_Horz". The
        // intersection does not, so its prefix has to add it.
        name = piece == "Intersection" ? "Default_Path_" : "Default_";
    }
    return piece.empty() ? nullptr : make(name.append(piece));
}

Frames BrackleLibraryProxy::getBitmapNumberDataBlack(double size) {
    return digits("blackNumbers", size, [](int digit, const DrawOptions& options) {
        TextField field({.font = "Verdana", .size = 26, .bold = true}, toText(digit));
        // The field has to take the size of its text before it is drawn.
        field.setAutoSize(true);
        return BitmapDataAssistant::getBitmapData(field, options)->cropped();
    });
}

Frames BrackleLibraryProxy::getBitmapNumberDataColored(double size) {
    // Unlike the black digits, these are drawn from clips and are not cropped.
    return digits("coloredNumbers", size, [this](int digit, const DrawOptions& options) {
        return BitmapDataAssistant::getBitmapData(*getNumber(digit), options);
    });
}

void BrackleLibraryProxy::addNewContent(std::shared_ptr<Clip> piece, std::string_view name) {
    // This must come before the next line, which moves the piece away and leaves the pointer null.
    if (piece->frameCount() > 1) BitmapCacheManager::getInstance().resetClip(piece);
    // A known name gets the new piece, while clips handed out earlier live on with their holders.
    _additionalContent.insert_or_assign(std::string(name), std::move(piece));
}

// Returns the stored clip itself and no copy, so all who ask for a name share one object, unlike
// with make().
std::shared_ptr<Clip> BrackleLibraryProxy::findDownloaded(std::string_view name) const {
    const auto found = _additionalContent.find(name);
    return found == _additionalContent.end() ? nullptr : found->second;
}

void BrackleLibraryProxy::registerSounds() {
    SoundManager& sounds = SoundManager::getInstance();
    // Sounds are added in the order of the list, so a name put in the middle would shift the ids
    // behind it.
    for (const std::string_view name : wordsIn(SOUNDS)) {
        // chainLightning has no recording of its own and plays that of streamShoot under a
        // separate id.
        const std::string_view recording = name == "chainLightning" ? "streamShoot" : name;
        auto sound = soundFromFile(readResource("sounds/" + std::string(recording) + ".wav"));
        if (!sound) fail("registerSounds: this is no sound", recording);
        sounds.addSound(std::move(sound), name);
    }
    // The ids are looked up by name, so this must follow the loop above, and each name here must
    // also be in SOUNDS.
    for (const std::string_view name : wordsIn(REPEATED_SOUNDS)) sounds.varySpeed(sounds.getSoundIDByName(name));
}

// The name comes without its ending. A missing file ends in fail(), but an XmlError goes through
// to the caller.
XmlNode BrackleLibraryProxy::readData(const std::string& name) {
    const std::string file = name + ".xml";
    return readXml(readResource("data/" + file), file);
}

XmlNode BrackleLibraryProxy::getStoreAnimationXML(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1); // Without a slash, npos + 1 is 0.
    // "demos/MoonTowerDemo.swf" becomes "moontowerdemo", which leads to data/moonTowerDemo.xml
    // whatever the case of the path.
    const std::string name = lowerCase(path.substr(0, path.find('.')));
    for (const std::string school : {"moon", "star", "sun"})
        if (name == school + "towerdemo") return readData(school + "TowerDemo");
    // Any other path gives an empty node and no error.
    return {};
}
