/*
 * Derives a pet's school spellings, hatching end, level name and art name from the raw fields that
 * the service or storage gave.
 */
#include "player/records/PetData.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "platform/device/Device.hpp"

#include <limits>

void PetData::setSchool(std::string_view school) {
    capitalizedPetClass = school;
    petClass = lowerCase(school);
}

void PetData::startHatching(double milliseconds) {
    using Limits = std::numeric_limits<int>;
    hatchTime = toInt(std::clamp<double>(milliseconds, Limits::min(), Limits::max()));
    // Uses the clamped hatchTime, so a wait of 5000 ends 6001 after now.
    endHatchTime = Device::current().clock().wallTime() + hatchTime + HATCH_MARGIN;
}

std::string PetData::petLevelText() const {
    static constexpr const char* NAMES[MAX_LEVEL + 1] {"Baby", "Teen", "Adult", "Ancient", "Epic", "Mega"};
    return level >= 0 && level <= MAX_LEVEL ? NAMES[level] : "";
}

// "Pets/Imp.v2.swf" gives "Imp". Without a slash or dot, the whole text remains.
std::string PetData::creatureType() const {
    const std::size_t slash = graphicsLoadPath.rfind('/');
    const std::string file = slash == std::string::npos ? graphicsLoadPath : graphicsLoadPath.substr(slash + 1);
    return file.substr(0, file.find('.'));
}
