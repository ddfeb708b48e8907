/*
 * Collects the wording that the game shows to players, so that screens share one version of each
 * sentence. Fixed texts are constant views of literals, while those that can be replaced at run
 * time are strings that each object owns. Longer texts with keys, and the power-up lines, are
 * static and can be used without an object. A view of a fixed text may outlive the object, but a
 * view or reference to one of the strings may not, and replacing that string can leave a view of
 * it dangling.
 */
#pragma once

#include <string>
#include <string_view>

/// The texts that the game uses in more than one place, and those that the server may replace. Where a sentence breaks
/// off, the caller appends a name, a price or a list.
struct GameTexts {
    // Defined in the source file because one of the markup texts contains the sign-up address,
    // which is joined in at compile time. The constant members allow an object to be copied but
    // not assigned, so replacing texts means setting the single strings and not the whole object.
    GameTexts();

    // Questions and notices during a game.
    const std::string_view notEnoughEnergyText =
        "You don't have enough energy to play this map. You can either buy more energy or play for Runeholt prizes.";
    // The same notice without the offer of Runeholt prizes, for when playing on would bring none.
    const std::string_view notEnoughEnergyNoPrizesText =
        "You don't have enough energy to play this map. You can either buy more energy or just play this map for fun.";
    const std::string_view exitGameConfirmationText = "Are you sure you want to go back to the map selection screen?";
    const std::string_view resetGameConfirmationText =
        "Are you sure you want to restart this map?  You won't keep any Runeholt prizes, pet experience, medals or "
        "high scores you may have earned.";
    const std::string_view exitingMapText = "Exiting Map";
    // Ends in a space because the name of the substitute follows directly.
    const std::string_view petNotAvailableText =
        "Sorry, it looks like your pet isn't available for Munchwall yet. The part of your pet will be played by ";
    const std::string_view progressSavedText = "Scores and map progress will be saved.";

    // Shops.
    const std::string_view purchaseConfirmText = "Are you sure you would like to buy";
    const std::string_view purchaseAlreadyPurchased =
        "You have previously purchased this item. No crowns will be deducted from your account.";
    // The space at the end belongs to the text, and the item's name follows it.
    // `purchaseConfirmText` has no such space, so there the caller has to add one.
    const std::string_view purchaseCompleteText = "You have successfully purchased ";
    const std::string_view priceChangeText =
        "The price of the item you were trying to buy has changed. Please look at the new price and try again.";
    // This version sends the player to Runeholt to buy crowns and has a fixed line break.
    // `message_notEnoughCrowns` states the same problem in one plain sentence.
    const std::string_view notEnoughCrownsText =
        "You don't have enough crowns to make this purchase.\nPlease log in to Runeholt to buy more.";
    const std::string_view message_notEnoughCrowns = "You do not have enough crowns to purchase this item.";
    const std::string_view message_noCrownsPrice = "Purchasing is currently unavailable for this item.";
    /// %s stands for the pet's name.
    const std::string_view message_noOfflinePetSupport =
        "In order to use the %s pet, you must have internet access and be logged in.";
    const std::string_view message_inAppPurchasingUnavailable = "In app purchasing is not available.";
    const std::string_view itemUnavailableText = "Unavailable";
    const std::string_view nothingSelectedText = "Nothing has been selected.";
    const std::string_view megaSnackPackHeader = "Quickly Power Up Your Pets";
    const std::string_view snackPackHeader = "Feed Your Growing Pets";
    const std::string_view noSnacksText = "Oh no, you're out of snacks for your pet!  Play Runeholt to earn more "
                                          "snacks for your pet or buy a snack pack right now with crowns.";
    // Show this text as it stands. In a printf-style function, the % at its end would start a
    // conversion, unlike the %s in `message_noOfflinePetSupport`, which is meant to be filled in.
    const std::string_view promoText_refillEnergy =
        "Refill your Energy and train your Pets Faster!\nTap Buy Energy now and instantly refill your energy to 100%";
    // The \n breaks the line at a fixed place in the middle of a sentence, so a new wording or a
    // different width calls for another look at it.
    const std::string_view promoText_upgradePet =
        "Buy an upgrade now and temporarily raise your pet's level in\nMunchwall. Your pet will stay upgraded until "
        "you get a medal for this map!";
    const std::string_view message_noCharacterForPet =
        "You need a Runeholt character before you can buy a pet. Please create one in Runeholt first.";
    const std::string_view message_noConnectionNoPowerUp =
        "There is no connection, so the shop is closed. Your guardians will have to manage without it!";
    // The number of maps is written out both here and in `detail_mapPackIntro`. A pack of another
    // size would need both texts changed.
    const std::string_view text_purchaseMapDescription = "This map pack contains four maps of varying difficulties.";
    /// This text is markup.
    const std::string_view detail_mapPackIntro = "<b>Contains 4 new maps:</b><br />";

    // After a game.
    const std::string_view hasPrizeText = "You have received the following Runeholt reward:";
    // For two or more rewards, while `hasPrizeText` is for exactly one. Both end in a colon, and
    // the rewards come after it.
    const std::string_view hasMultiplePrizeText = "You have received the following Runeholt rewards:";
    const std::string_view noPrizeText = "Keep playing to win prizes for your character in Runeholt.";
    const std::string_view noTrainingRewardText = "Keep playing to train your pet and make it stronger.";
    const std::string_view trainingDeactivatedAtRewardText =
        "The ability to receive pet experience has been temporarily deactivated. We apologize for the inconvenience "
        "and will give you a Runeholt prize instead.";
    const std::string_view prizesDeactivatedAtRewardText =
        "The ability to receive Runeholt prizes has been temporarily deactivated. We apologize for the inconvenience.";
    const std::string_view message_rewardLogin =
        "In order to claim your reward, you will need to log in with your Fenmarch account.";
    const std::string_view message_noConnectionNoReward =
        "We were unable to establish an internet connection to check for your Runeholt prize. If you would like to try "
        "again, tap the button below.";

    /// The address follows.
    const std::string_view message_noBrowser =
        "We couldn't open a web browser on this device. You can find the page at this address:\n\n";

    // Accounts, characters and pets.
    const std::string_view message_autoLogin = "Welcome back ";
    const std::string_view message_registrationFormLoginError = "An error occurred during login. Please try again.";
    const std::string_view message_noConnectionFound = "Unable to establish connection.";
    const std::string_view sessionExpireWarning =
        "Your session is going to expire soon. Tap the button or keep playing to prevent being logged out.";
    const std::string_view signUpLead = "Don't have an account?";
    const std::string_view signUpText = "Sign up for free!";
    // The typographic apostrophes and the dash are not ASCII. In UTF-8 each takes three bytes, so
    // size() is larger than the number of characters, and cutting the text at an arbitrary byte
    // can split one. The space at the end lets another sentence follow.
    const std::string_view noCharactersText = "It looks like you haven’t created a character for Runeholt yet, but "
                                              "that’s okay – you can still play all the fun levels of Munchwall! ";
    const std::string_view needToDownloadText =
        "If you want to receive Runeholt prizes, make sure your Wizard character is set-up by logging into the "
        "Runeholt game on your Windows computer.\n\nWant to download Runeholt?";
    const std::string_view noPetsText = "It looks like you don’t have any pets yet or they haven't hatched. Don’t "
                                        "worry though, pets are one of the many prizes you have a chance of winning by "
                                        "playing Munchwall!  Right now, you can still play for prizes without a pet!";
    // Ends in a line break, so the list of assets that failed to load starts on a line of its own.
    const std::string_view message_DLCGraphicLoadFail =
        "We are unable to download the graphic assets for some of your purchased content. You might have lost your "
        "internet connection or the website has gone down for maintenance. Please check your connection or try again "
        "in a few minutes.\nA default graphic set will be used until the proper graphics can be downloaded for the "
        "following assets:\n";

    // The title screen shows these while something does not work. The server may replace them.
    std::string announcementText_CrownShopDown =
        "The crowns shop is currently unavailable, you will not be able to make purchases with crowns.";
    // Copies the text above when the object is constructed, which works because members are
    // initialized in the order of their declaration: this line has to stay below that one.
    // Afterwards the two are independent, and replacing one leaves the other as it was.
    std::string announcementText_ITunesCrownShopDown = announcementText_CrownShopDown;
    std::string announcementText_TrainingDisabled =
        "Pet training is currently unavailable. You can only play Munchwall for Runeholt prizes.";
    std::string announcementText_GamerServerDisabled =
        "We are currently unable to reach the Runeholt server, so your characters and pets can't be retrieved.";
    // Prizes and pet training can fail separately, and each notice names what is still left to
    // play for. When both are down, `announcementText_RedemptionDisabled` takes the place of the
    // two, since together they would contradict each other.
    std::string announcementText_PrizesDisabled =
        "Playing for Runeholt prizes is currently unavailable. You can only play Munchwall for pet experience.";
    std::string announcementText_RedemptionDisabled =
        "Runeholt prizes and pet experience are both currently unavailable. You can only play Munchwall to unlock maps "
        "and for high scores.";
    std::string announcementText_MobileClientOutOfDate =
        "The game version you're playing is out of date. Please update your app to the latest version.";
    /// This is meant for a version that runs in a web page.
    std::string announcementText_PageOutOfDate =
        "The game version you're playing is out of date. Please clear your browser's cache and reload the page.";
    // Picks the notice for the app, not the one for a web page. It returns a reference to the
    // string, so a text that was replaced at run time is seen here without further work.
    const std::string& announcementText_VersionOutOfDate() const { return announcementText_MobileClientOutOfDate; }
    // Unlike the announcements above, this one is a constant view, so it cannot be replaced and is
    // there even if no server was ever reached.
    const std::string_view announcementText_NoConnection =
        "We were unable to connect to the server. You might have lost your internet connection or the website has gone "
        "down for maintenance. You won't be able to log in or to win prizes until the connection is restored. Please "
        "check your wireless connection or try again in a few minutes.";

    // These are shown to a player who has lost a map. They are markup.
    std::string promoText_unlockMapsRegistrationPrompt;
    // Contains no address, so it can be initialized here, unlike the prompt above. As it is a
    // string and not constant, it can be replaced too.
    std::string promoText_upgradePetPrompt = "<b>Having trouble completing this map?</b><br />Try upgrading your pet "
                                             "for a while: the harder maps sometimes call for pets of a higher level.";

    // These return Quillby's lines in the tutorial, the description of a school and the use of a pet's stat. They throw
    // for an unknown key.
    static std::string_view getTutorialText(std::string_view key);
    // Takes the school in the spelling of the table, such as "fire" or "moon". The view it returns
    // stays valid for the whole run.
    static std::string_view getGuardianHelpDescription(std::string_view school);
    static std::string_view getStatText(std::string_view stat);
    // Declared without values, so code that includes this header reads them at run time and cannot
    // use them in constant expressions. Each new name needs its definition in the source file, or
    // linking fails where it is used.
    static const std::string_view TUTORIAL_TEXT_POWER_UP_INTRO, TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB,
        TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB_END, TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD,
        TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD_END, TUTORIAL_TEXT_POWER_UP_INSTANT_UPGRADE, TUTORIAL_TEXT_POWER_UP_END;
};
