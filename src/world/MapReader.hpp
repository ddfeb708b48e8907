#pragma once

#include "world/Map.hpp"

class EnemyLibrary;
class XmlFaults;
class XmlNode;

/// Reads the values and waves of one "map" element. What its world decides, and whether its layout and requirements
/// make sense, is left to MapLibrary.
MapDefinition readMapDefinition(const XmlNode& element, const EnemyLibrary& enemies, XmlFaults& faults);
