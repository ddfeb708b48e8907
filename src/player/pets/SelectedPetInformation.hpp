#pragma once

#include "base/Event.hpp"
#include "platform/device/Timer.hpp"
#include "player/pets/PetArt.hpp"
#include "player/records/PetData.hpp"
#include "player/records/SnackData.hpp"

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The level, the experience and the five stats of a pet.
using PetGrowth = std::array<int, 7>;

/// The selected character's pets, the one that goes into a game, what it has gained, and the art of them all.
///
/// A player without a pet plays with a built-in substitute. A list or a selection that arrives meanwhile waits until
/// clearSelectedPet() ends the substitute.
class SelectedPetInformation : public EventSource {
public:
    /// An egg's time is over. The settings' reloadPetData is set as well, and the listener fetches the list again.
    static constexpr EventKind<Event> HATCHED {"hatched"};
    enum class ClearArt { No, Yes };

    static SelectedPetInformation& getInstance();

    // The list and the selection.

    /// Replaces and stores the list, drops all art and waits for the first egg to hatch. The selection stays.
    void populatePets(std::vector<PetData> pets);
    /// Appends bought pets, the last one first.
    void addNewPets(std::vector<PetData> pets);
    const std::vector<PetData>& allPetData() const { return _pets; }
    /// Selects the last pet with this id, and its map scores. Another pet's gains are forgotten. Without such a pet
    /// nothing happens.
    void selectPetByPetId(std::string_view id);
    /// Selects the default pet with this art name as the substitute. Any other name is an error of ours.
    void setNonPlayerPet(std::string_view artName);
    /// Also forgets the gains and the equipped pet.
    void clearSelectedPet(ClearArt clearArt);
    /// Drops the selection, the art and the list, also on the device.
    void clear();
    /// Does the same when another character or user takes over, except that the substitute of a running game stays.
    void forgetPets();
    /// Sends HATCHED now when the awaited egg's time has passed.
    void verifyHatchTimer();

    /// Whether a pet is selected, the player's own or the substitute.
    bool hasPet() const { return _selectedIndex >= 0; }
    bool usingNonPlayerPet() const { return _usingNonPlayerPet; }
    /// It is -1 when no pet is selected, and 0 for the substitute.
    int selectedPetIndex() const { return _selectedIndex; }

    /// The pet that the service has equipped, or an empty id when that is not known.
    std::string equippedPetId;

    // The selected pet. While there is none, its numbers are 0 and its texts are empty.

    const PetData& selectedPet() const;
    const std::string& petId() const { return selectedPet().petId; }
    const std::string& petName() const { return selectedPet().petName; }
    const std::string& displayName() const { return selectedPet().displayName; }
    const std::string& petClass() const { return selectedPet().petClass; }
    const std::string& capitalizedPetClass() const { return selectedPet().capitalizedPetClass; }
    int petLevel() const { return selectedPet().petLevel(); }
    std::string petLevelText() const { return hasPet() ? selectedPet().petLevelText() : ""; }
    int exp() const { return selectedPet().exp; }
    PetGrowth growth() const { return {petLevel(), exp(), strength(), agility(), will(), intellect(), power()}; }
    int nextLevel() const { return selectedPet().nextLevel; }
    int strength() const { return selectedPet().strength; }
    int maxStrength() const { return selectedPet().maxStrength; }
    int agility() const { return selectedPet().agility; }
    int maxAgility() const { return selectedPet().maxAgility; }
    int will() const { return selectedPet().will; }
    int maxWill() const { return selectedPet().maxWill; }
    int intellect() const { return selectedPet().intellect; }
    int maxIntellect() const { return selectedPet().maxIntellect; }
    int power() const { return selectedPet().power; }
    int maxPower() const { return selectedPet().maxPower; }
    std::string getMostRecentTalentName() const;
    std::string getMostRecentPawdashTalentName() const;
    /// The energy that a game with this pet costs.
    int mapEnergyCost() const;
    /// Whether the pet has the highest level and all five stats at their maximum.
    bool hasStatsMaxedOut() const;

    // Gains and snacks.

    /// Takes over the values that the update has, and adds the differences to the gains. It needs a selected pet.
    void updateSelectedPetData(const PetData& update);
    /// The sum of the gains since they were last cleared. There is none before the first update.
    const std::optional<AttributeGainData>& rewardAttributeGains() const { return _gains; }
    /// Forgets the gains, the last snack and its enjoyment.
    void clearAttributeGains();
    /// Whether an update has raised the level since the flag was last cleared.
    bool petLevelChanged() const { return _petLevelChanged; }
    void clearPetLevelChanged() { _petLevelChanged = false; }
    /// Compares what a feeding has brought with what lastSnackUsed promised.
    void checkSnackEnjoyment(const AttributeGainData& gains);
    /// By how much the last feeding exceeded the snack's listed gain.
    int snackEnjoyment() const { return _snackEnjoyment; }

    /// The snack that is being fed. The screen sets it before the call.
    std::optional<SnackData> lastSnackUsed;
    /// How far the pet had grown when it was last offered a snack. A lost answer leaves open whether it has eaten.
    std::optional<PetGrowth> growthBeforeSnack;
    /// Whether the account has shown since that it has eaten.
    bool hasEaten() const { return growthBeforeSnack && growthBeforeSnack != growth(); }

    // Art. A callback may come before its call returns. It also comes when the art is cleared.

    /// Calls back when the selected pet has frames in the cache, its own or those of a fallback.
    void loadSelectedPetGraphics(std::function<void()> callback);
    /// Calls back when every pet has frames in the cache. While a load runs it does nothing and never calls back.
    void loadAllGraphics(std::function<void()> callback);
    /// It stays false for the substitute, whose frames are in the cache from the start.
    bool selectedPetGraphicLoaded() const;
    bool allGraphicsLoaded() const;
    /// The first frame of the pet at this index, or the picture of an unknown pet when it has no art of its own.
    Picture getPetIcon(int index) const;
    /// The key of the selected pet's frames in the cache's category of pets: "idle_left", then "attack_left".
    std::string creatureType() const { return hasPet() ? _art.artName(selectedPet()) : ""; }
    /// Whether the selected pet's art failed, so that a default pet is shown in its place.
    bool errorLoadingPet() const { return fallback() != nullptr; }
    /// The printed name of the default pet that is shown in place of the selected pet, or an empty one.
    std::string errorPetName() const;
    /// The art name of the default pet that is shown in place of the selected pet, or an empty one.
    std::string errorCreatureName() const;
    /// The clips with their art names, from which the frames are drawn again at another scale.
    const std::vector<BrackleRecacher::Pet>& petArtClips() const { return _art.clips(); }

private:
    SelectedPetInformation();

    PetData& selectedRecord();
    const DefaultPet* fallback() const { return hasPet() ? _art.fallback(selectedPet()) : nullptr; }
    void addGains(const PetData& update);
    void applyWhatWaited();
    /// Waits for the first egg to hatch, of those that have at least so many milliseconds left.
    void armHatchTimer(int shortestTime);
    void hatch();
    void store() const;

    std::vector<PetData> _pets;
    int _selectedIndex = -1;
    /// The selected pet when it is not in the list: the substitute, or a pet of an earlier list.
    std::optional<PetData> _unlisted;
    bool _usingNonPlayerPet = false;
    std::optional<std::vector<PetData>> _waitingPets;
    std::optional<std::string> _waitingPetId;

    std::optional<AttributeGainData> _gains;
    bool _petLevelChanged = false;
    int _snackEnjoyment = 0;

    Timer _hatchTimer {0, false};
    Listening _hatching;
    double _awaitedHatchTime = 0; // Wall time.

    PetArt _art;
};
