#include "screens/selection/overlays/PetCard.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "screens/common/PetPortrait.hpp"
#include "screens/selection/overlays/CardParts.hpp"
#include "screens/selection/overlays/HatchTimerDisplay.hpp"

#include <algorithm>

namespace {

constexpr Point MIDDLE {144, 171};
constexpr TextStyle HEADING_STYLE {.size = 22, .bold = true};
constexpr TextStyle LINE_STYLE {.size = 18};
constexpr Rect PET_NAME_AREA {44, 26, 200, 58};

constexpr Rect SPECIES_AREA {82, 92, 124, 26};
constexpr Rect PET_LEVEL_AREA {82, 116, 124, 26};
constexpr Point ICON_MIDDLE {54, 116};
constexpr double MAX_ICON_SIDE = 60;
constexpr Point PET_SCHOOL_MIDDLE {234, 116};
constexpr Rect TALENTS_HEADING_AREA {30, 156, 228, 32};
constexpr Rect FIRST_TALENT_AREA {44, 188, 200, 25};
constexpr std::size_t MAX_TALENTS = 5;

constexpr Point EGG_MIDDLE {MIDDLE.x, 138};
constexpr Rect EGG_NAME_AREA {30, 198, 228, 30};
constexpr double TIMER_TOP = 239;

} // namespace

PetCard::Kind PetCard::kindOf(const PetData& pet) {
    if (!pet.canEquip) return Kind::Disabled;
    return pet.isEgg() ? Kind::Unhatched : Kind::Equippable;
}

PetCard::PetCard(const PetData& pet) {
    const Kind kind = kindOf(pet);
    if (kind == Kind::Unhatched) {
        showEgg(pet);
        return;
    }
    showPet(pet);
    showTalents(pet);
    if (kind == Kind::Disabled) stampAsDisabled();
}

void PetCard::showPet(const PetData& pet) {
    addCardText(*this, onTwoLines(pet.petName), HEADING_STYLE, PET_NAME_AREA);
    addCardText(*this, pet.displayName, LINE_STYLE, SPECIES_AREA);
    addCardText(*this, pet.petLevelText(), LINE_STYLE, PET_LEVEL_AREA);
    addSchoolIcon(*this, pet.petClass, PET_SCHOOL_MIDDLE);
    center(add<PetPortrait>(pet, MAX_ICON_SIDE), ICON_MIDDLE);
}

void PetCard::showTalents(const PetData& pet) {
    addCardText(*this, "Talents:", HEADING_STYLE, TALENTS_HEADING_AREA);
    Rect line = FIRST_TALENT_AREA;
    if (pet.talentNames.empty()) addCardText(*this, "none", LINE_STYLE, line);
    for (std::size_t i = 0; i < std::min(pet.talentNames.size(), MAX_TALENTS); ++i) {
        addCardText(*this, pet.talentNames[i], LINE_STYLE, line);
        line.y += line.height;
    }
}

void PetCard::showEgg(const PetData& pet) {
    addCardText(*this, pet.petName, HEADING_STYLE, PET_NAME_AREA);
    // The colour comes from the service, which may know more eggs than the game does.
    const int color = BrackleLibraryProxy::knows(EGGS, toText(pet.eggColor)) ? pet.eggColor : 0;
    auto& egg = add<ArtDisplay>(artLibrary().getEgg(color));
    egg.setName("egg");
    center(egg, EGG_MIDDLE);
    addCardText(*this, pet.eggName, LINE_STYLE, EGG_NAME_AREA);

    _hatchTimer = &add<HatchTimerDisplay>(pet.endHatchTime);
    _hatchTimer->setY(TIMER_TOP);
    update();
}

void PetCard::stampAsDisabled() {
    auto& stamp = add<ArtDisplay>(artLibrary().disabledLabel());
    stamp.setName("disabledLabel");
    center(stamp, MIDDLE);
}

void PetCard::update() {
    if (!_hatchTimer) return;
    _hatchTimer->update();
    centerX(*_hatchTimer, MIDDLE.x);
}
