#pragma once

#include <string>
#include <string_view>

/// The game's spelling of a school that the service names: "Fire" gives "fire".
inline std::string lowerCaseSchool(std::string_view school) {
    std::string lower(school);
    for (char& letter : lower) {
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return lower;
}
