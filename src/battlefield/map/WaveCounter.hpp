#pragma once

#include "battlefield/sprites/Sprite.hpp"
#include "widgets/SharpNumber.hpp"

/// The board over a door that tells how many waves are still to come. It ignores taps.
class WaveCounter : public Container {
public:
    explicit WaveCounter(int wave);

    int wave() const { return _number.number(); }
    void setWave(int wave);

private:
    Sprite& _board;
    SharpNumber& _number;
};
