#pragma once

#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/receivers/BrackleReceiver.hpp"
#include "settings/ErrorCodes.hpp"

#include <optional>
#include <string>

// The receivers that are no more than a rule and a list of what they fill. LoginReceiver and SystemInfoReceiver have
// files of their own.

/// For the session check. It fills nothing.
class ValidLoginReceiver : public BrackleReceiver {
public:
    ValidLoginReceiver()
        : BrackleReceiver(
            {.acceptsEmptyAnswer = true, .authenticationCode = ErrorCodes::INVALID_CSID, .testsClientSession = false}) {
    }

private:
    /// During maintenance the service answers with a line of text. That says nothing against the session.
    bool isUsable(const XmlNode&) const override { return true; }
};

/// For the notice of the first launch. It fills nothing and records no error.
class FirstRunReceiver : public BrackleReceiver {
public:
    FirstRunReceiver()
        : BrackleReceiver({
            .acceptsEmptyAnswer = true,
            .testsClientSession = false,
            .recordsStatus = false,
            .recordsOtherFailures = false,
        }) {}

private:
    void sendRefusal(ServerComErrorEvent& refusal) override;
};

/// Any status code above 0 marks this build as too old. It records no error.
class IsContractValidReceiver : public BrackleReceiver {
public:
    IsContractValidReceiver()
        : BrackleReceiver({
            .acceptsEmptyAnswer = true,
            .testsAuthentication = false,
            .testsClientSession = false,
            .lowestErrorCode = 1,
            .recordsStatus = false,
            .recordsOtherFailures = false,
        }) {}

private:
    void noteStatusRefused() override;
};

/// Replaces the completed maps of the login during which it was made. An answer without any takes none away.
class MapsCompletedReceiver : public BrackleReceiver {
public:
    MapsCompletedReceiver() : BrackleReceiver({.testsClientSession = false, .recordsStatus = false}) {}

private:
    void apply(const XmlNode& answer) override;

    const std::string _clientSessionId = LoginInformation::getInstance().clientSessionId();
};

/// Fills the pets with their map scores, the crowns and the character. The selected pet stays selected. When there is
/// none, or the new list lacks it, the equipped pet is selected.
class PetListReceiver : public BrackleReceiver {
public:
    PetListReceiver() : BrackleReceiver({.renews = AccountPart::PETS}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the crowns, the character and the account's items.
class UpdateCharacterReceiver : public BrackleReceiver {
public:
    UpdateCharacterReceiver() : BrackleReceiver({.testsClientSession = false, .renews = AccountPart::ITEMS}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the selected pet, the crowns and the character, and marks the selected pet as equipped.
class StartMinigameReceiver : public BrackleReceiver {
public:
    StartMinigameReceiver() : BrackleReceiver({.testsVersion = true, .changes = AccountPart::PETS}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the id of the game that is played for prizes. No status code keeps a player from that game.
class StartMinigameForCodesReceiver : public BrackleReceiver {
public:
    StartMinigameForCodesReceiver()
        : BrackleReceiver({
            .testsClientSession = false,
            .lowestErrorCode = std::nullopt,
            .changes = AccountPart::OPEN_GAME,
            .bringsChanges = false,
        }) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the selected pet, the crowns, the character and the snacks. Even after a refusal no pet counts as equipped.
class PetTrainingRewardsReceiver : public BrackleReceiver {
public:
    PetTrainingRewardsReceiver()
        : BrackleReceiver({
            .rootInFailure = "GetPetTrainingRewardsResponse",
            .changes = AccountPart::ITEMS | AccountPart::PETS | AccountPart::SNACKS,
            .renews = AccountPart::SNACKS | AccountPart::OPEN_GAME,
        }) {}

private:
    void noteSessionMatched() override;
    void apply(const XmlNode& answer) override;
};

/// For the prize claim. It fills nothing: the prizes are read from the text that "complete" carries.
class HighScoreCheckReceiver : public BrackleReceiver {
public:
    HighScoreCheckReceiver()
        : BrackleReceiver({
            .testsClientSession = false,
            .rootInFailure = "HighScorePrizeResponse",
            .changes = AccountPart::ITEMS | AccountPart::PETS,
            .bringsChanges = false,
        }) {}
};

/// Fills the crowns, the character and the snacks.
class BuySnackReceiver : public BrackleReceiver {
public:
    BuySnackReceiver()
        : BrackleReceiver({.changes = AccountPart::ITEMS | AccountPart::SNACKS, .renews = AccountPart::SNACKS}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the selected pet and how it liked the snack, the crowns and the character, and notes that the pet was fed.
class UseSnackReceiver : public BrackleReceiver {
public:
    UseSnackReceiver() : BrackleReceiver({.changes = AccountPart::PETS | AccountPart::SNACKS}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the crowns, the account's items, the character and new pets. After "complete" it plays the purchase sound.
class BuyCrownShopItemReceiver : public BrackleReceiver {
public:
    BuyCrownShopItemReceiver() : BrackleReceiver({.changes = AccountPart::ITEMS | AccountPart::PETS}) {}

private:
    void apply(const XmlNode& answer) override;
    void sendComplete(const std::string& answer) override;
};

/// Fills the two lists of pet names in the settings, with their indexes.
class PetNamesReceiver : public BrackleReceiver {
public:
    PetNamesReceiver()
        : BrackleReceiver({.acceptsEmptyAnswer = true, .testsAuthentication = false, .testsClientSession = false}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the crowns and the character.
class BuyEnergyReceiver : public BrackleReceiver {
public:
    BuyEnergyReceiver() : BrackleReceiver({.changes = AccountPart::ITEMS | AccountPart::PETS}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Replaces the account's items.
class ConsumeInventoryItemReceiver : public BrackleReceiver {
public:
    ConsumeInventoryItemReceiver() : BrackleReceiver({.testsClientSession = false}) {}

private:
    void apply(const XmlNode& answer) override;
};

/// Fills the prices of the quick shops.
class CrownsPricesReceiver : public BrackleReceiver {
public:
    CrownsPricesReceiver() : BrackleReceiver({.acceptsEmptyAnswer = true}) {}

private:
    void apply(const XmlNode& answer) override;
};
