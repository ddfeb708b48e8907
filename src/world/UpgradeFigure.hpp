#pragma once

#include "world/School.hpp"
#include "world/TowerLevel.hpp"

#include <string>

/// What an upgrade adds to the speciality of a school, as the upgrade menu shows it: "+12%", "28%", "+1-3". It is empty
/// for myth and storm.
std::string upgradeFigure(School school, const TowerLevel& now, const TowerLevel& next);
