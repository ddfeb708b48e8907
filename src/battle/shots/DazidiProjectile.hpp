#pragma once

#include "battle/shots/AbstractProjectile.hpp"

#include <vector>

/// Chain lightning. It strikes its target at once, then hops every 7 frames to all monsters near those it struck last,
/// with a shrinking reach, until it finds nobody new.
class DazidiProjectile final : public AbstractProjectile {
public:
    ShotKind kind() const override { return ShotKind::ChainLightning; }
    bool update(double dt) override;
    void forget(const Enemy& enemy) override;

private:
    void start(Enemy& target) override;
    void strike(Enemy& enemy);
    /// Returns whether the chain goes on.
    bool hop();

    double _reach = 0;
    /// The frames since the last hop.
    double _hopCounter = 0;
    /// The chain has ended, and the shot only waits for its last rings to go.
    bool _isFading = false;
    std::vector<int> _struckIds;
    /// The monsters that the last hop struck, as far as they are still on the map.
    std::vector<const Enemy*> _lastStruck;
    /// Where the next hop starts. Between hops it holds the places at which monsters of the last hop left the map.
    std::vector<Spot> _hopSpots;
};
