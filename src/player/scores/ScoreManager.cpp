/*
 * Holds the running score and a digest of it. add() and reset() both go through setScore(), which
 * draws new digits, so even an unchanged score gets a new salt. Listeners are told afterwards and
 * find the new total in place.
 */
#include "player/scores/ScoreManager.hpp"

#include "base/Numbers.hpp"
#include "base/Random.hpp"
#include "base/Strings.hpp"

#include <cstdint>
#include <vector>

namespace {

/// Draws 32 hexadecimal digits. They must not come from the game's random numbers, whose order decides battles.
std::string randomDigits() {
    const std::vector<std::uint8_t> bytes = secretBytes(16);
    return md5(std::string(bytes.begin(), bytes.end()));
}

} // namespace

ScoreManager& ScoreManager::getInstance() {
    static auto& instance = *new ScoreManager;
    return instance;
}

ScoreManager::ScoreManager() : _salt(randomDigits()) {}

void ScoreManager::add(int points, int x, int y) {
    // Multiplied as double, so a large product cannot overflow an int on the way. 50 points times
    // 3 give 150.
    const int gained = toInt(1.0 * points * _multiplier);
    setScore(toInt(0.0 + _score + gained));
    send(ScoreEvent(ScoreEvent::SCORE, gained, _score, x, y));
    send(CHANGE);
}

void ScoreManager::reset() {
    setScore(0);
    send(CHANGE);
}

std::string ScoreManager::hash() const {
    return md5(_salt + toText(_score));
}

void ScoreManager::setScore(int score) {
    _score = score;
    _salt = randomDigits();
}
