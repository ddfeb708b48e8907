#pragma once

/// What decides whether a map trains the pet, which costs energy, or is played for prizes only.
struct PlaySituation {
    bool loggedIn = false;
    bool hasPet = false;
    bool trainingAvailable = false;
    bool prizeRedemptionAvailable = false;
    int energy = 0;
    int energyCost = 0;

    bool canTrain() const { return loggedIn && hasPet && trainingAvailable; }
    /// Whether the player is offered both ways to play.
    bool hasChoice() const { return canTrain() && prizeRedemptionAvailable; }
};

/// The two flags of ProjectSettings that carry the way to play from screen to screen.
struct PlayMode {
    bool sessionPrizesOnly = false;
    bool optionCodesSelected = false;
};

enum class PlayOutcome { Training, PrizesOnly, NotEnoughEnergy };

/// The mode with which the map selection opens. `chosePrizes` is the player's choice of the last time.
PlayMode openingPlayMode(const PlaySituation& situation, bool chosePrizes);
/// What the play button leads to. The choice of prizes counts even while the chooser is hidden.
PlayOutcome decidePlay(const PlaySituation& situation, PlayMode mode);
