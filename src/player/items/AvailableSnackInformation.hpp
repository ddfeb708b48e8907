#pragma once

#include "base/Event.hpp"
#include "player/records/SnackData.hpp"

#include <optional>
#include <string_view>
#include <vector>

/// The selected character's snacks, and what the last update has brought. Every list is sorted by total gain, with the
/// best snack last.
class AvailableSnackInformation : public EventSource {
public:
    /// It is sent when the service has confirmed a feeding.
    static constexpr EventKind<Event> PET_FED {"petFed"};

    /// Without a value the list is not known, which is not the same as having no snacks.
    using Snacks = std::optional<std::vector<SnackData>>;

    static AvailableSnackInformation& getInstance();

    /// Takes the character's whole list, and works out how it differs from the one before.
    void populateSnacks(std::vector<SnackData> snacks);
    /// Removes the last entry with this id, whatever its quantity. Without one it warns.
    void removeSnack(std::string_view templateId);
    /// Sets fedPetSnack and sends PET_FED.
    void recordFeeding();
    /// Forgets the current list and the feeding. In the next list every snack counts as new.
    void clearSnacks();

    /// The current list.
    const Snacks& newSnacks() const { return _current; }
    bool hasSnacks() const { return _current && !_current->empty(); }
    const Snacks& priorSnacks() const { return _prior; }
    /// The snacks whose number the last update changed, each with the difference as its quantity.
    const Snacks& deltaSnacks() const { return _delta; }

    /// The pet has been fed since the last clearSnacks().
    bool fedPetSnack = false;

private:
    AvailableSnackInformation() = default;

    Snacks _current;
    Snacks _prior;
    Snacks _delta;
};
