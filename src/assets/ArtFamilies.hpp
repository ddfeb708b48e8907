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

    /// The error message for an unknown key.
    std::string_view unknown;
    Pieces pieces;
    /// The piece for an unknown key. When this is set, an unknown key is no error.
    std::string_view otherwise {};

    /// Returns the name of the piece, or an empty text when the key has none.
    std::string_view pieceOf(std::string_view key) const;
};

extern const ArtFamily BALLOONS;               // By colour.
extern const ArtFamily CASTING_CIRCLES;        // By school.
extern const ArtFamily CHOICE_CARDS;           // By pet type.
extern const ArtFamily DEFAULT_PETS;           // By pet type.
extern const ArtFamily EFFECTS;                // By a key such as "splashDamage_ice".
extern const ArtFamily EGGS;                   // By number, from 0.
extern const ArtFamily ENEMIES;                // By a key such as "bearWarrior".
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
extern const ArtFamily TILESETS;               // By a key such as "qa". Gives the prefix of the pieces' names.
extern const ArtFamily TOWERS;                 // By a key such as "Tower-Fire-01".
extern const ArtFamily TOWER_ICONS;            // By school, or "white" or "pet".
extern const ArtFamily TOWER_SHOTS;            // By a key such as "dazidiLarge".
extern const ArtFamily TOWER_TITLES;           // By school. Gives the name without the level.
