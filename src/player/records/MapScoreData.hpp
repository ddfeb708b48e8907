#pragma once

#include <string>

/// The best score on one map.
struct MapScoreData {
    std::string name {}; // The map's debugName.
    int score = 0;

    bool operator==(const MapScoreData&) const = default;
};
