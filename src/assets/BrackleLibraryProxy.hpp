#pragma once

#include "assets/ArtFamilies.hpp"
#include "assets/ArtFolder.hpp"
#include "base/Numbers.hpp"
#include "drawing/Frames.hpp"

/// The registry of all art, sounds and definitions. Screens draw what they get into the bitmap cache, and ask again
/// only when it is no longer there.
///
/// Each call returns a new object, which is cheap because objects of one piece share their drawing. Only a downloaded
/// piece is the same object for all callers. A getter throws for an unknown key, unless its family has a fallback
/// piece.
class BrackleLibraryProxy final {
public:
    static BrackleLibraryProxy& getInstance();

    /// A key from the service may be newer than this build, so check it here before you call a getter.
    static bool knows(const ArtFamily& family, std::string_view key) { return !family.pieceOf(key).empty(); }

    std::shared_ptr<Clip> getBalloon(std::string_view color) { return get(BALLOONS, color); }
    std::shared_ptr<Clip> getChoiceCard(std::string_view petType) { return get(CHOICE_CARDS, petType); }
    std::shared_ptr<Clip> getDefaultPet(std::string_view petType) { return get(DEFAULT_PETS, petType); }
    std::shared_ptr<Clip> getDefaultStoreDisplayIcon(std::string_view shopCategory) {
        return get(STORE_DISPLAY_ICONS, shopCategory);
    }
    std::shared_ptr<Clip> getEffect(std::string_view name) { return get(EFFECTS, name); }
    std::shared_ptr<Clip> getEgg(int index) { return get(EGGS, toText(index)); }
    std::shared_ptr<Clip> getEnemySmoke(int level) { return get(ENEMY_SMOKE, toText(level)); }
    std::shared_ptr<Clip> getHelpLoginFrame(int number) { return get(HELP_LOGIN_FRAMES, toText(number)); }
    /// The medal is "gold", "silver" or "bronze".
    std::shared_ptr<Clip> getMedal(std::string_view medal);
    std::shared_ptr<Clip> getNumber(int digit) { return get(NUMBERS, toText(digit)); }
    std::shared_ptr<Clip> getPetSilhouette(std::string_view school) { return get(PET_SILHOUETTES, school); }
    std::shared_ptr<Clip> getPetTowerIcon(std::string_view school) { return get(PET_TOWER_ICONS, school); }
    std::shared_ptr<Clip> getPlayerSilhouette(std::string_view school) { return get(PLAYER_SILHOUETTES, school); }
    std::shared_ptr<Clip> getPowerUpIcon(std::string_view itemCode) { return get(POWER_UP_ICONS, itemCode); }
    std::shared_ptr<Clip> getStarShotGlow(int level) { return get(STAR_SHOT_GLOWS, toText(level)); }
    std::shared_ptr<Clip> getStoreCategoryHeader(std::string_view shopCategory) {
        return get(STORE_CATEGORY_HEADERS, shopCategory);
    }
    std::shared_ptr<Clip> getTabIcon(std::string_view shopCategory) { return get(TAB_ICONS, shopCategory); }
    std::shared_ptr<Clip> getTower(std::string_view artId) { return get(TOWERS, artId); }
    std::shared_ptr<Clip> getTowerCastingCircle(std::string_view school) { return get(CASTING_CIRCLES, school); }
    std::shared_ptr<Clip> getTowerIcon(std::string_view school) { return get(TOWER_ICONS, school); }
    std::shared_ptr<Clip> getTowerShot(std::string_view name) { return get(TOWER_SHOTS, name); }
    /// Returns null for a level that no guardian has.
    std::shared_ptr<Clip> getTowerTitle(std::string_view school, int level);

    // These also look among the downloaded pieces. For an unknown key they warn and return a placeholder.
    std::shared_ptr<Clip> getEnemy(std::string_view artKey);
    std::shared_ptr<Clip> getMapBackground(std::string_view tileset);
    std::shared_ptr<Clip> getMapPath(std::string_view tileset, std::string_view direction);
    /// Returns null for a prop that the tileset lacks.
    std::shared_ptr<Clip> getMapTile(std::string_view tileset, int prop);

    /// Digits from 0 to 9 at the present drawing scale, kept in the bitmap cache.
    Frames getBitmapNumberDataBlack(double size);
    Frames getBitmapNumberDataColored(double size);

    /// Registers a downloaded piece. It replaces an earlier one of the same name.
    void addNewContent(std::shared_ptr<Clip> piece, std::string_view name);

    /// Call this once, before any other sound is registered, because the ids follow from the order.
    void registerSounds();

    // Each call reads the file again.
    static XmlNode buttonDefinitions() { return readData("buttons"); }
    static XmlNode enemyDefinitions() { return readData("enemies"); }
    static XmlNode mapDefinitions() { return readData("maps"); }
    static XmlNode towerDefinitions() { return readData("towers"); }
    /// Returns the animation that belongs to a shop picture's file, or a null element when there is none.
    static XmlNode getStoreAnimationXML(std::string_view path);

    // The getters of all other pieces: `arrowNext()` and so on, see the list.
#define ART(getter, ...)                                                                                               \
    std::shared_ptr<Clip> getter() {                                                                                   \
        return getNamed(#getter, #__VA_ARGS__);                                                                        \
    }
#include "assets/NamedArt.inc"
#undef ART

private:
    BrackleLibraryProxy();
    std::shared_ptr<Clip> get(const ArtFamily& family, std::string_view key);
    std::shared_ptr<Clip> getNamed(std::string getter, std::string_view piece);
    std::shared_ptr<Clip> getTile(
        std::string_view getter, std::string_view tileset, std::string_view downloadedAs, std::string_view piece);
    std::shared_ptr<Clip> make(std::string_view piece);
    std::shared_ptr<Clip> findDownloaded(std::string_view name) const;
    static XmlNode readData(const std::string& name);

    ArtFolder _art;
    std::map<std::string, std::shared_ptr<Clip>, std::less<>> _additionalContent;
};

/// Short for the one instance.
inline BrackleLibraryProxy& artLibrary() {
    return BrackleLibraryProxy::getInstance();
}

/// One of the library's getters, for tables that name a piece of art.
using ArtGetter = std::shared_ptr<Clip> (BrackleLibraryProxy::*)();
