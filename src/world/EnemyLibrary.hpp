#pragma once

#include "world/EnemyDefinition.hpp"

#include <functional>
#include <map>
#include <string>
#include <string_view>

class XmlFaults;
class XmlNode;

/// The kinds of monsters. The game's own library is filled by loadDefinitions().
class EnemyLibrary {
public:
    using Definitions = std::map<std::string, EnemyDefinition, std::less<>>;

    static EnemyLibrary& getInstance();

    /// Adds the kinds of a document. Of two with the same key the later one stays.
    void parseXML(const XmlNode& document, XmlFaults& faults);
    bool loaded() const { return !_definitions.empty(); }

    /// An unknown key is reported as an error.
    const EnemyDefinition& getEnemyDefinition(std::string_view debugName) const;
    /// Returns null for an unknown key.
    const EnemyDefinition* find(std::string_view debugName) const;
    const Definitions& all() const { return _definitions; }

private:
    Definitions _definitions;
};
