#pragma once

#include "drawing/SharedArt.hpp"
#include "platform/display/Container.hpp"
#include "world/TowerDefinition.hpp"

#include <string>
#include <vector>

/// A bar that shows the rank of a guardian's next level and what that level adds: fire rate, damage and speciality.
class UpgradeStatRow : public Container {
public:
    /// The level is the guardian's present one, counted from 0. The school must have a level after it.
    UpgradeStatRow(const TowerDefinition& school, int level);

    /// The gain in fire rate for a cooldown that becomes so many seconds shorter: "+50%" for 0.5.
    static std::string fireRateText(double seconds);

private:
    int barWidth() const;
    void addGain(PictureSource icon, const std::string& text, double textIndent);
    void spreadGains(double left);

    std::vector<Container*> _gains;
};
