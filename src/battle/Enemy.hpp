#pragma once

#include "battle/Arena.hpp"
#include "battle/Hit.hpp"
#include "world/EnemyWave.hpp"
#include "world/MapTiles.hpp"

/// One monster: it walks from its door to the bowl, takes hits, and carries at most one slow and one burn.
class Enemy {
public:
    Enemy() = default;
    /// Puts the monster on its door.
    Enemy(Arena& arena, const EnemyWave::Entry& entry);

    int id() const { return _id; }
    const EnemyDefinition& definition() const { return *_definition; }
    int reward() const { return _definition->reward; }
    /// It may be 0 or less: a dead monster stays on the map until its next update.
    int health() const { return _health; }

    /// The top-left corner of the tile-sized box in which it stands.
    Spot position() const { return _position; }
    int x() const { return _position.x; }
    int y() const { return _position.y; }
    /// The row of the tile that it reached last.
    int row() const { return _currentTile->row(); }
    Facing facing() const { return _facing; }
    /// The width by which craters catch it.
    double width() const { return _width; }
    /// The steps from the tile that it reached last to the bowl.
    int pathCountToEnd() const { return _currentTile->distanceToEnd(); }
    /// Whether it has reached the first tile after its door.
    bool startTileClear() const { return _startTileClear; }

    bool isSlowed() const { return _slow.isRunning; }
    bool isBurning() const { return _burn.isRunning; }
    /// Whether a moon guardian had it in range in the last step.
    bool moonTowerAffecting() const { return _isMoonMarked; }
    /// It is dead or on the bowl, and leaves the map at its next update.
    bool isLeaving() const { return _isLeaving; }

    /// Deals a hit without its splash, which is the manager's work. Returns false when the monster was already dead.
    bool damage(const Hit& hit);
    /// A crater touches the monster in this frame. The slow counts for the next step only.
    void addEnvironmentEffect(double slow, double dotDamage, int dotDuration);
    /// A moon guardian has the monster in range in this frame.
    void addMoonEffect() { _hasNewMoonMark = true; }

    /// Lets the slow, the burn and the moon mark run for one step.
    void updateStatus(double dt);
    /// Walks for one step. While the bowl is shielded, a monster next to it stands still.
    void walk(double dt, bool isBowlShielded);

private:
    struct Timer {
        bool isRunning = false;
        double counter = 0;
        int frames = 0;

        void start(int length) { *this = {.isRunning = true, .frames = length}; }
        /// Returns true when the time runs out.
        bool advance(double dt);
    };

    void slowDown(double factor, int frames, double multiplier);
    void setOnFire(double damagePerFrame, int frames, double multiplier);
    void loseHealth(int amount);
    void walkPixels(int distance, bool isBowlShielded);
    void arrive(int overshoot, bool isBowlShielded);
    int chooseBranch() const;

    Arena* _arena = nullptr;
    const EnemyDefinition* _definition = nullptr;
    int _id = 0;
    int _health = 0;
    double _width = 0;
    bool _isLeaving = false;

    Spot _position;
    Facing _facing = Facing::Left;
    const PathMapTile* _currentTile = nullptr;
    const PathMapTile* _targetTile = nullptr;
    /// The branch to take at crossroads, from 1.
    int _pathNumber = 0;
    bool _startTileClear = false;
    /// The fraction of a pixel that is carried to the next step.
    double _leftoverMove = 0;

    Timer _slow;
    double _slowModifier = 1;
    double _environmentSlowModifier = 1;
    Timer _burn;
    /// Health a frame. It outlasts the burn, so a later and weaker burn hurts as much.
    double _dotDamage = 0;
    double _dotRemainder = 0;
    bool _hasNewMoonMark = false;
    bool _isMoonMarked = false;
};
