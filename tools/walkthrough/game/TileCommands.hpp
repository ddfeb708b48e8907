#pragma once

#include "base/Geometry.hpp"
#include "walkthrough/Command.hpp"

/// In the map's own units. Throws when the map has no such tile.
Point middleOfTile(int column, int row);
/// Waits until the tile can be tapped, and taps its middle. The object named "map" tells where the tile is on the
/// stage, also while it is zoomed. Columns and rows count from 0.
void tapTile(WalkthroughPlayer& player, int column, int row);

WalkthroughCommands tileCommands();
