#pragma once

#include "drawing/ArtDisplay.hpp"
#include "platform/display/Clip.hpp"
#include "widgets/Layout.hpp"

#include <memory>
#include <utility>

/// Adds a heading across the top edge of a panel that is 420 units high.
inline void addPanelHeader(Container& view, std::shared_ptr<Clip> art) {
    constexpr Point MIDDLE {SCREEN_CENTER.x, 36};
    center(view.add<ArtDisplay>(std::move(art)), MIDDLE);
}
