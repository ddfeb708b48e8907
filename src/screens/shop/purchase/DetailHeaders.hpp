#pragma once

#include "platform/display/Container.hpp"

#include <string_view>

/// A bar with a pet's school and pedigree. A school that the game does not know has no symbol.
class PetDetailHeader final : public Container {
public:
    PetDetailHeader(std::string_view school, std::string_view pedigree);
};

/// A guardian at each of its levels, in a row. It is empty for a school that the game does not know.
class TowerDetailHeader final : public Container {
public:
    explicit TowerDetailHeader(std::string_view school);
};
