#include "battlefield/effects/MoneyIncreaseIcon.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"
#include "battlefield/sprites/Sprite.hpp"

#include <algorithm>

namespace {

constexpr int LIFE = 60; // Updates.
constexpr double RISE = 50;
constexpr double SPEED = 5; // Units a frame.
/// The number overlaps the coins and stands lower than they do by this much.
constexpr double NUMBER_INSET = 3;

} // namespace

MoneyIncreaseIcon::MoneyIncreaseIcon(SheetStore& sheets, int amount) {
    const auto& coins = add<Sprite>(sheets.get(artLibrary().moneyIncrease()));
    _number = &add<SharpNumber>(SharpNumber::Digits::Colored);
    _number->setNumber(amount);
    _number->setPosition(coins.width() - NUMBER_INSET, NUMBER_INSET);
}

void MoneyIncreaseIcon::update(double step) {
    ++_updates;
    const double rise = std::min(SPEED * step, RISE - _risen);
    _risen += rise;
    setY(y() - rise);
    _number->setNumber(amount());
}

bool MoneyIncreaseIcon::isOver() const {
    return _updates >= LIFE;
}
