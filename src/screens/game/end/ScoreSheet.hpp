#pragma once

#include "platform/display/Container.hpp"
#include "screens/game/end/MapResult.hpp"

#include <memory>
#include <vector>

class ScreenView;
class SharpMover;
class SharpNumber;

/// The result of a map, shown bit by bit: the header pops in, the three parts of the score are counted up, the total
/// follows, and two seconds later the medal, the score of the next medal or the invitation to log in.
class ScoreSheet : public Container {
public:
    enum class Promotion { No, Yes };
    /// The frames between the total and what is shown under it.
    static constexpr double PAUSE_TIME = 60;

    /// The view opens the invitation's link.
    ScoreSheet(ScreenView& view, const MapResult& result, Promotion promotion);

    void update(double offset);
    /// How long the sheet has waited since it showed the total. It is 0 again once something has appeared under that.
    double framesWaited() const { return _framesWaited; }

private:
    struct Row {
        Container* line;
        SharpNumber* value;
        int points;
    };

    void addRows();
    void addHighScoreBadge();
    /// Adds what appears under the total. That may be nothing.
    Container& addFooter();
    void addPromotion(Container& footer);
    void count(double offset);
    void waitForFooter(double offset);

    ScreenView& _view;
    MapResult _result;
    Promotion _promotion;
    SharpMover& _header;
    /// The three parts, and then the total.
    std::vector<Row> _rows;
    /// The index of the row that is being counted.
    std::size_t _counting = 0;
    double _framesWaited = 0;
    bool _hasFooter = false;
    Listening _linkTaps;
};
