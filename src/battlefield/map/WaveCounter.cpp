#include "battlefield/map/WaveCounter.hpp"

#include "battlefield/Common.hpp"

namespace {

constexpr double NUMBER_TOP = 19;

} // namespace

WaveCounter::WaveCounter(int wave)
    : _board(add<Sprite>(std::make_shared<Sheet>(Field::library().waveCounter()))),
      _number(add<SharpNumber>(SharpNumber::Digits::SmallBlack)) {
    setPointerMode(PointerMode::None);
    setWave(wave);
}

void WaveCounter::setWave(int wave) {
    _number.show(wave);
    _number.setPosition((_board.width() - _number.width()) / 2, NUMBER_TOP);
}
