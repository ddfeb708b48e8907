/*
 * Holds the snacks of the selected character and works out what each new list adds or changes.
 * populateSnacks() compares the new list with the current one, which then becomes the prior one.
 * After clearSnacks() there is nothing to compare with, so the next list counts as new in full.
 */
#include "player/items/AvailableSnackInformation.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "player/records/LastIndex.hpp"
#include "player/session/AccountSync.hpp"

#include <algorithm>
#include <string>
#include <utility>

namespace {

// Going from 3 to 5 of a snack gives an entry with quantity 2, and from 5 to 3 one with -2. Snacks
// missing from `now` are not reported.
std::vector<SnackData> changesBetween(const std::vector<SnackData>& before, const std::vector<SnackData>& now) {
    std::vector<SnackData> changes;
    for (SnackData snack : now) {
        const int index = lastIndexOf(before, &SnackData::templateId, snack.templateId);
        if (index >= 0) {
            if (before[index].quantity == snack.quantity) continue;
            // Adding 0.0 makes the subtraction run in double, where it cannot overflow an int.
            snack.quantity = toInt(0.0 + snack.quantity - before[index].quantity);
        }
        changes.push_back(std::move(snack));
    }
    return changes;
}

} // namespace

AvailableSnackInformation& AvailableSnackInformation::getInstance() {
    static auto& instance = *new AvailableSnackInformation;
    return instance;
}

void AvailableSnackInformation::populateSnacks(std::vector<SnackData> snacks) {
    std::ranges::stable_sort(snacks, {}, [](const SnackData& snack) { return snack.attributeGains.totalValue(); });
    // Must come before the exchange, which moves `snacks` away.
    _delta = _current ? changesBetween(*_current, snacks) : snacks;
    _prior = std::exchange(_current, std::move(snacks));
}

void AvailableSnackInformation::removeSnack(std::string_view templateId) {
    // An unknown list is treated like a missing id.
    const int index = _current ? lastIndexOf(*_current, &SnackData::templateId, templateId) : -1;
    if (index < 0) {
        ErrorReporter::getInstance().reportWarning(
            "AvailableSnackInformation.removeSnack: unable to find snack with the following id - "
            + std::string(templateId));
        return;
    }
    _current->erase(_current->begin() + index);
}

void AvailableSnackInformation::recordFeeding() {
    fedPetSnack = true;
    send(PET_FED);
}

void AvailableSnackInformation::clearSnacks() {
    _current.reset();
    fedPetSnack = false;
    // An unknown list cannot be wrong.
    AccountSync::getInstance().markFresh(AccountPart::SNACKS);
}
