#pragma once

/// What decides whether a map trains the pet, which costs energy, or is played for prizes only.
struct PlaySituation {
    bool loggedIn = false;
    bool hasPet = false;
    bool trainingAvailable = false;
    bool prizeRedemptionAvailable = false;
    /// The player's last choice. It counts even while the chooser is hidden.
    bool chosePrizes = false;
    int energy = 0;
    int energyCost = 0;

    bool canTrain() const { return loggedIn && hasPet && trainingAvailable; }
    /// Whether the player is offered both ways to play.
    bool hasChoice() const { return canTrain() && prizeRedemptionAvailable; }
};

enum class PlayOutcome { Training, PrizesOnly, NotEnoughEnergy };

/// What the play button leads to.
PlayOutcome decidePlay(const PlaySituation& situation);
