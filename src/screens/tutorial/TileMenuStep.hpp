#pragma once

#include "screens/phase/TileTaps.hpp"
#include "screens/tutorial/AbstractTutorialSection.hpp"
#include "screens/tutorial/Signpost.hpp"
#include "world/School.hpp"

#include <functional>
#include <optional>
#include <string_view>

class FadingTitle;

/// A step in which the player taps a tile and makes one deal in its menu. It ends a second after the deal, or after the
/// build that the deal has begun; that wait goes on while the step is paused.
class TileMenuStep : public AbstractTutorialSection {
public:
    /// Takes the deal back, with its silver.
    void restoreToInitialState() final;

protected:
    struct Titles {
        ArtGetter selectTile;
        /// It takes the other title's place when the menu opens.
        ArtGetter useMenu;
    };
    struct Deal {
        const AbstractMapTile* tile = nullptr;
        /// The school of the guardian that stood on the tile before.
        std::optional<School> formerSchool;
        /// It is negative for a sale.
        int price = 0;
    };

    TileMenuStep(IGameHost& game, std::string_view name, Titles titles);

    /// Whether a tap on the tile opens its menu. All other tiles are refused with a sound.
    virtual bool accepts(const AbstractMapTile& tile) const = 0;
    /// Puts the map back to how it was before the deal.
    virtual void undo(const Deal& deal) = 0;

private:
    void build() final;
    void step() final;
    void tapped(Point tap) final;
    void pauseChanged() final;
    void released() final;

    void listenToTiles();
    bool refuse(Point tap) const;
    template <class... Arguments> void recordCallsOf(std::function<void(Arguments...)>& callback);
    void makeDeal(const std::function<void()>& command);
    bool isBuilding() const;

    const Titles _titles;
    FadingTitle* _tileTitle = nullptr;
    FadingTitle* _menuTitle = nullptr;
    std::optional<TileTaps> _taps;
    int _framesToWait = 0;
    /// The last deal. It outlasts the visit.
    std::optional<Deal> _deal;
};
