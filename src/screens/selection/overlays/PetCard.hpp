#pragma once

#include "platform/display/Container.hpp"
#include "player/records/PetData.hpp"

class HatchTimerDisplay;

/// What the pet overlay's flip box says about one pet: its species, level and talents, or its egg and the countdown.
class PetCard : public Container {
public:
    /// The flip box that this is laid out for is so many times as large as its art.
    static constexpr double BOX_SIZE = 1.8;
    enum class Kind { Equippable, Unhatched, Disabled };

    /// An egg that cannot be equipped counts as disabled.
    static Kind kindOf(const PetData& pet);

    explicit PetCard(const PetData& pet);

    /// Moves an egg's countdown on.
    void update();

private:
    void showPet(const PetData& pet);
    void showTalents(const PetData& pet);
    void showEgg(const PetData& pet);
    void stampAsDisabled();

    /// It is null unless the card shows an egg.
    HatchTimerDisplay* _hatchTimer = nullptr;
};
