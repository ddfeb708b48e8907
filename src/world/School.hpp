#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <string_view>

/// The magic of a guardian, and the kind of damage that a monster may resist. Players know Dazidi as "avalon".
/// Megabomb is the damage of the super attack: no guardian has it.
enum class School { Dazidi, Balance, Death, Fire, Ice, Life, Moon, Myth, Star, Storm, Sun, Megabomb };

/// The size of a table with one entry for each School, Megabomb included.
inline constexpr std::size_t SCHOOL_COUNT = 12;

inline constexpr std::array GUARDIAN_SCHOOLS {School::Dazidi, School::Balance, School::Death, School::Fire,
                                              School::Ice,    School::Life,    School::Moon,  School::Myth,
                                              School::Star,   School::Storm,   School::Sun};

constexpr std::size_t indexOf(School school) {
    return static_cast<std::size_t>(school);
}

/// The key of the school in the definitions, the art and the service's answers.
constexpr std::string_view schoolName(School school) {
    constexpr std::array<std::string_view, SCHOOL_COUNT> NAMES {
        "dazidi", "balance", "death", "fire", "ice", "life", "moon", "myth", "star", "storm", "sun", "megabomb"};
    return NAMES[indexOf(school)];
}

/// The guardian school with exactly this key. Any other text, "megabomb" too, has none.
constexpr std::optional<School> findSchool(std::string_view name) {
    for (const School school : GUARDIAN_SCHOOLS) {
        if (schoolName(school) == name) return school;
    }
    return std::nullopt;
}
