#include "player/records/AttributeGainData.hpp"

#include "base/Numbers.hpp"

int AttributeGainData::totalValue() const {
    // The gains come from outside, so their sum may not fit into an int.
    return toInt(0.0 + strength + agility + will + intellect + power + experience);
}
