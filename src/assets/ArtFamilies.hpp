#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

/// Pieces of one kind, told apart by a key that comes from a definition or from the service.
struct ArtFamily {
    /// Names of pieces by key.
    struct Pieces : std::map<std::string, std::string, std::less<>> {
        Pieces() = default;
        Pieces(std::initializer_list<std::pair<std::string_view, std::string_view>> names) {
            for (const auto& [key, name] : names) emplace(key, name);
        }
    };

    std::string_view unknown; // What is reported of any other key.
    Pieces pieces;
    std::string_view otherwise {}; // The piece of any other key, if it has one: then nothing is reported.

    std::string_view pieceOf(std::string_view key) const; // Empty when it has none.
};

extern const ArtFamily BALLOONS;               // By colour.
extern const ArtFamily CASTING_CIRCLES;        // By school.
extern const ArtFamily CHOICE_CARDS;           // By pet type.
extern const ArtFamily DEFAULT_PETS;           // By pet type.
extern const ArtFamily EFFECTS;                // "splashDamage_ice"
extern const ArtFamily EGGS;                   // By number, from 0.
extern const ArtFamily ENEMIES;                // "bearWarrior"
extern const ArtFamily ENEMY_SMOKE;            // By level.
extern const ArtFamily HELP_LOGIN_FRAMES;      // By number, from 1.
extern const ArtFamily NUMBERS;                // By digit.
extern const ArtFamily PET_SILHOUETTES;        // By school.
extern const ArtFamily PET_TOWER_ICONS;        // By school, or "white" or "pet".
extern const ArtFamily PLAYER_SILHOUETTES;     // By school.
extern const ArtFamily POWER_UP_ICONS;         // By item code.
extern const ArtFamily STAR_SHOT_GLOWS;        // By level.
extern const ArtFamily STORE_CATEGORY_HEADERS; // By shop category.
extern const ArtFamily STORE_DISPLAY_ICONS;    // By shop category.
extern const ArtFamily TAB_ICONS;              // By shop category.
extern const ArtFamily TILESETS;               // "qa": how the names of its pieces begin.
extern const ArtFamily TOWERS;                 // "Tower-Fire-01"
extern const ArtFamily TOWER_ICONS;            // By school, or "white" or "pet".
extern const ArtFamily TOWER_SHOTS;            // "dazidiLarge"
extern const ArtFamily TOWER_TITLES;           // By school: how the names for its levels begin.
