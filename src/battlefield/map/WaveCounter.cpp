/*
 * Shows a wave number on a board and centres it again whenever the number changes.
 */
#include "battlefield/map/WaveCounter.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

namespace {

constexpr double DIGIT_SIZE = 0.5;
constexpr double NUMBER_TOP = 19;

} // namespace

WaveCounter::WaveCounter(int wave)
    : _board(add<Sprite>(std::make_shared<Sheet>(artLibrary().waveCounter()))),
      _number(add<SharpNumber>(SharpNumber::Digits::Black, DIGIT_SIZE)) {
    setPointerMode(PointerMode::None);
    setWave(wave);
}

void WaveCounter::setWave(int wave) {
    _number.setNumber(wave);
    // This must follow setNumber, because the width depends on the digits that are now shown.
    _number.setPosition((_board.width() - _number.width()) / 2, NUMBER_TOP);
}
