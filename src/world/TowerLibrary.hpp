#pragma once

#include "world/School.hpp"
#include "world/TowerDefinition.hpp"

#include <array>
#include <optional>
#include <string_view>

class XmlFaults;
class XmlNode;

/// The schools of guardians. The game's own library is filled by loadDefinitions().
class TowerLibrary {
public:
    static TowerLibrary& getInstance();

    /// Adds the schools of a document, and hands its startingPetTowerLevel to the settings. Of two with the same name
    /// the later one stays.
    void parseXML(const XmlNode& document, XmlFaults& faults);
    bool loaded() const;

    /// Returns null for a school without a definition. The game's own library has all eleven.
    const TowerDefinition* getTowerDefinition(School school) const;
    /// Returns null also for a text that is not exactly the key of a school.
    const TowerDefinition* getTowerDefinition(std::string_view school) const;

private:
    std::array<std::optional<TowerDefinition>, SCHOOL_COUNT> _definitions;
};
