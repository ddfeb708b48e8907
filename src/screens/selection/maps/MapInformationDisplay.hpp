#pragma once

#include "platform/display/Container.hpp"
#include "world/School.hpp"

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class TextField;

/// The panel beside the previews: a map's waves, silver and difficulty, and the schools that it offers. Below them
/// stand the premium schools, with a lock on each one that the player does not own.
class MapInformationDisplay : public Container {
public:
    /// The callback is called for a tap on the premium schools while one of them is locked.
    explicit MapInformationDisplay(std::function<void()> openShop);

    /// What the panel says of a map. By default nothing is known.
    struct Info {
        std::string waves = "??";
        std::string silver = "??";
        std::string difficulty = "??";
        /// Basic schools that are not among them are veiled. Premium schools change nothing here.
        std::span<const School> schools {};
    };
    void setMapInfo(const Info& map);
    /// Reads again which premium schools the player owns.
    void checkDLCSellPointDisplay();

private:
    struct Figure {
        TextField& label;
        TextField& value;

        /// Returns where the figure ends at the right.
        double show(std::string_view text, Point place);
    };

    struct Icon {
        School school;
        /// The item that unlocks a premium school. It is empty for a basic one.
        std::string_view sku;
        /// The veil, and the lock of a premium school.
        DisplayObject* cover;
    };

    Figure addFigure(std::string_view label);
    void addIcon(Container& parent, School school, std::string_view sku, Point place);

    Figure _waves = addFigure("Waves:");
    Figure _silver = addFigure("Silver:");
    Figure _difficulty = addFigure("Difficulty:");
    Container& _premium = add<Container>();
    std::vector<Icon> _icons;
    const std::function<void()> _openShop;
    Listening _premiumTaps;
};
