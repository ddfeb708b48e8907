/*
 * Holds the longer texts of the game and finds them by key. The tutorial, the schools and the
 * stats each have a constant table, and the three getters pass their table, the key and the start
 * of an error message to one shared search. The power-up lines need no key, as each is a constant
 * of its own. Views returned from here point into string literals, so they stay valid for the
 * whole run.
 */
#include "settings/GameTexts.hpp"

#include "base/ErrorReporter.hpp"

#include <span>

namespace {

// Both views refer to literals, so the tables can be constexpr and need no set-up at run time.
struct Entry {
    std::string_view key, text;
};

// Quillby is a stout old porcupine who loves alliteration. His box holds five lines.
constexpr Entry TUTORIAL[] {
    {"intro", "Well, quiver my quills, a young wizard! Welcome, welcome to the wild and wonderful world of Munchwall!"},
    {"prizes",
     "Piles of prizes await plucky winners and their pets! But before you pounce, shall we take a quick peek at the "
     "rules?"},
    {"goons",
     "In a mere moment, six gangs of greedy goons will come galloping out of the portals. And not one of them has had "
     "breakfast!"},
    {"foodDish",
     "Defend this dish, my dear! It holds ten tasty portions for your pet. When the goons have gobbled all ten, the "
     "game is over."},
    {"defenseGuardians",
     "Good guardians to the rescue! Set them beside the trails, and they will slow the scoundrels down and send them "
     "sprawling."},
    {"petGuardians",
     "First to the front goes your pet guardian, the very picture of your own precious pet! The more mature the pet, "
     "the mightier the guardian."},
    {"petGuardianSubstitute",
     "Parsnips and pickles, you have no pet equipped! Equip one the next time you log in, and it will grow big and "
     "strong. For now, pick a plucky substitute up above."},
    {"buyGuardians",
     "More guardians mean more might, and they cost silver. Select a square, and a list of guardians springs open. "
     "Then select the icon of the sort that suits you, and once more to seal the deal."},
    {"silver",
     "Better still, every beast that you boot off the trail brings back a bit of silver. Spend it on new guardians or "
     "on noble upgrades!"},
    {"upgrading",
     "Select a guardian to upgrade it, level by level up to five, or to sell it, and select your choice twice. Any "
     "guardian but your pet: pets are priceless, and they know it."},
    {"end",
     "Splendid! You are set to send those scoundrels scurrying. Should you ever be stumped, the game guide has heaps "
     "of handy hints."},
    {"annihilator",
     "Hold your horses: that flickering flame is Thistlewick's Annihilator! Whenever it is full, select it to singe "
     "every single monster. It is brimming now, so go on and try it!"},
};

// The keys are the school names that callers pass to getGuardianHelpDescription, and they have to
// match exactly, including case. A new school needs an entry here, or asking for its description
// throws. Effects are described in words only, so a change to how a guardian fights has to be
// carried over by hand.
constexpr Entry GUARDIANS[] {
    {"dazidi",
     "Sends out an electric shock that jumps from enemy to enemy and damages each one. The jumps grow shorter, but "
     "the shock stays just as strong."},
    {"balance",
     "Shots deal splash damage on impact. An enemy that is defeated by a balance attack sets off another, larger "
     "splash, which can start a long chain."},
    {"fire",
     "Shots deal splash damage on impact. Every enemy that is hit catches fire and takes more damage over time."},
    {"ice", "Does little damage, but slows down every enemy within the splash for a while."},
    {"life",
     "Doesn't attack, but cuts the cooldown of nearby guardians, so that they shoot faster. Where two life guardians "
     "reach the same guardian, the one of the higher level counts."},
    {"death", "Does little damage, but every hit has a chance of defeating an enemy at once."},
    {"storm",
     "Shoots bolts of lightning across the screen, which damage everything they touch. Enemies that walk in a line "
     "take the most damage."},
    {"myth", "Weak, but no other guardian attacks as fast or costs as little. A good one to start with."},
    {"moon", "Doesn't attack. Enemies that are defeated within its range can drop extra silver."},
    {"star", "Keeps a beam on one enemy. The beam grows stronger the longer it stays there."},
    {"sun", "Shots deal splash damage and leave craters behind. Enemies that cross a crater slow down and catch fire."},
};

// Each text has two lines, split by one \n: first what the stat does in Runeholt battles, then
// what it does in Pet Pawdash. A layout that shows them needs room for both, and more where a line
// wraps.
constexpr Entry STATS[] {
    {"strength", "Runeholt battles: damage, resistances and more.\nPet Pawdash: the cost to cheer while swimming."},
    {"intellect", "Runeholt battles: mana, accuracy and more.\nPet Pawdash: the cost to cheer while running on clay."},
    {"agility",
     "Runeholt battles: health, accuracy and resistances.\nPet Pawdash: the cost to cheer while running on grass."},
    {"will", "Runeholt battles: health, mana and damage.\nPet Pawdash: the cost to cheer while running on dirt."},
    {"power", "Runeholt battles: almost everything.\nPet Pawdash: your pet's maximum morale."},
};

// Compares the key with each entry in turn and returns the first match, so a second entry with the
// same key would never be found. The tables are short enough for a plain search. `complaint` is
// the middle of the error message, and it is built as a string on each call, even when the key is
// found.
std::string_view find(std::span<const Entry> entries, std::string_view key, const std::string& complaint) {
    for (const Entry& entry : entries)
        if (entry.key == key) return entry.text;
    // No return follows, so reportError has to leave by an exception: running off the end here
    // would be undefined behaviour. For getStatText("luck") the message reads
    // "ProjectSettings.getStatText: no text has been defined for stat luck".
    ErrorReporter::getInstance().reportError("ProjectSettings." + complaint + std::string(key));
}

} // namespace

// Only this text is set here, and the other members take the initial values from their
// declarations. SIGN_UP_SITE must be a macro for a string literal, because the compiler joins it
// with the literals on both sides, and a variable would not compile. The path after it brings its
// own slash. The quotes inside the link are escaped because the text is markup with attributes.
GameTexts::GameTexts()
    : promoText_unlockMapsRegistrationPrompt(
        "<b>Having trouble completing this map?</b><br />Log in with a Runeholt account to earn training points for "
        "your pets and get a stronger starting pet guardian.<br />Don't have an account?<br /><a href=\"" SIGN_UP_SITE
        "/onlinegames/mw-signup\"><font color=\"#0033ff\"><u>Tap here for more information.</u></font></a>") {}

// The keys name the sections of the tutorial, such as "intro" or "foodDish". The order of the
// table plays no part in the lookup, so whoever runs the tutorial decides the order of the
// sections.
std::string_view GameTexts::getTutorialText(std::string_view key) {
    return find(TUTORIAL, key, "getTutorialText: no text has been defined for type ");
}

std::string_view GameTexts::getGuardianHelpDescription(std::string_view school) {
    return find(GUARDIANS, school, "getGuardianHelpDescription: no description has been defined for tower ");
}

std::string_view GameTexts::getStatText(std::string_view stat) {
    return find(STATS, stat, "getStatText: no text has been defined for stat ");
}

// The header only declares these constants, so a change of wording recompiles this file alone. As
// constexpr they have their values before any static object is constructed at run time, whichever
// file that object is in.
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_INTRO =
    "Monstrous, just monstrous! The goons have gobbled up the grub of a great many pets. But now you have some "
    "terrific new tools to trounce them with!";
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB =
    "Why wait and wait for Thistlewick's Annihilator to fill? The Mini Annihilator is ready right away, and only "
    "needs a rest after each blast!";
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB_END =
    "Mini by name, mini by nature: it has only half the might of its big brother. Even so, it hits the whole horde "
    "hard!";
// The ten seconds are plain words and not taken from the shield's settings, so a change to its
// duration has to be repeated here.
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD =
    "Are the goons getting too close to the dish for comfort? Then raise the Vido Shield! It holds the hungry horde "
    "off for ten whole seconds.";
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD_END =
    "Alas, no wall lasts for ever. After a while this one crumbles, and the monsters come marching on to the munchies.";
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_INSTANT_UPGRADE =
    "No silver to spare? Never mind! An Instant Upgrade raises one guardian by a whole level, right this very instant.";
constexpr std::string_view GameTexts::TUTORIAL_TEXT_POWER_UP_END =
    "There you have it! Each of these wonderful weapons helps you to save your pet's supper from the monsters.";
