#pragma once

#include "base/Event.hpp"

#include <algorithm>
#include <string>

/// Points have been added to the score.
struct ScoreEvent : Event {
    static constexpr EventKind<ScoreEvent> SCORE {"score"};

    ScoreEvent(EventKind<ScoreEvent> kind, int gained, int newTotal, int placeX, int placeY)
        : Event(kind.name), score(gained), total(newTotal), x(placeX), y(placeY) {}

    /// The points that were gained, after the multiplier.
    int score;
    int total;
    int x;
    int y;
};

/// The score of the map that is being played, or was played last.
class ScoreManager : public EventSource {
public:
    static constexpr EventKind<Event> CHANGE {"change"};

    static ScoreManager& getInstance();

    /// Adds the points times the multiplier, earned at this place. It sends ScoreEvent::SCORE and then CHANGE.
    void add(int points, int x = 0, int y = 0);
    /// Sets the score to 0 and sends CHANGE.
    void reset();

    int score() const { return _score; }
    int multiplier() const { return _multiplier; }
    void setMultiplier(int multiplier) { _multiplier = std::max(multiplier, 1); }

    /// The digest of the score and its 32 random digits. It shows damage on the way, and is no defence against cheats.
    std::string hash() const;
    /// The 32 hexadecimal digits that are drawn anew for each score, followed by hash().
    std::string cipher() const { return _salt + hash(); }

private:
    ScoreManager();
    void setScore(int score);

    int _score = 0;
    int _multiplier = 1;
    std::string _salt;
};
