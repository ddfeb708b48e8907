#pragma once

#include "base/Event.hpp"
#include "player/records/CharacterData.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The account's characters, the one that the player plays with, and its energy.
///
/// The service spends energy. Between its answers the character regains one point in each period.
class SelectedCharacterInformation : public EventSource {
public:
    static SelectedCharacterInformation& getInstance();

    /// Replaces and stores the list. A selected character is selected again by its id.
    void populateCharacters(std::vector<CharacterData> characters);
    const std::vector<CharacterData>& characters() const { return _characters; }
    /// Selects the last character with this id and starts its energy period. Without one it warns and returns false.
    /// Pets and snacks belong to a character, so those of another one are forgotten.
    bool selectCharacterByCharId(std::string_view id);
    /// Takes over the values that the update has. A value for the energy starts a new period.
    void updateSelectedCharacter(const CharacterData& update);
    void clearSelectedCharacter();
    /// Drops the selection and the list, also on the device.
    void clear();

    /// Credits the energy that has become due. If there was any, it sends EVENT_ENERGY_UPDATE.
    void checkEnergyTimer();
    /// Credits the energy that was regained since this wall time. It sends no event. When the time lies in the future,
    /// the clock has been set back, and the service has to be asked for the energy.
    void checkEnergyLevelFromStoredTime(double storedTime);

    bool hasSelectedCharacter() const { return _selectedIndex >= 0; }
    /// It is -1 when no character is selected.
    int selectedCharacterIndex() const { return _selectedIndex; }
    /// While no character is selected, its numbers are 0 and its texts are empty.
    const CharacterData& selectedCharacter() const;
    const std::string& charId() const { return selectedCharacter().charId; }
    const std::string& charNameId() const { return selectedCharacter().charNameId; }
    const std::string& name() const { return selectedCharacter().name; }
    const std::string& school() const { return selectedCharacter().school; }
    int level() const { return selectedCharacter().level; }
    int energy() const { return selectedCharacter().energy; }
    int maxEnergy() const { return selectedCharacter().maxEnergy; }
    /// Sets the energy, no higher than its maximum. It starts no period and stores nothing.
    void setEnergy(int energy);

private:
    SelectedCharacterInformation() = default;

    CharacterData& selectedRecord();
    void forgetBelongings();
    void startEnergyPeriod();
    void creditEnergySince(double start);
    void storeCharacters() const;

    std::vector<CharacterData> _characters;
    int _selectedIndex = -1;
    /// The selected character when a new list came that lacks it.
    std::optional<CharacterData> _unlisted;
    int _energyPeriod = 0;   // Milliseconds.
    double _periodStart = 0; // Wall time.
};
