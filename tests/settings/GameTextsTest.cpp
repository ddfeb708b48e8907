/*
 * Lays out tutorial and guardian help texts at the width of their boxes and checks that none is
 * taller than its box, then checks the complaints about unknown keys. Box does the measuring with
 * a text field of the same format, so a change of font, size or wording shows up here.
 */
#include "settings/GameTexts.hpp"

#include "platform/text/TextField.hpp"
#include "settings/Look.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

struct Box {
    TextFormat format;
    double width, height;

    // Each text gets a fresh field, so nothing carries over from the one before. Word wrap is what
    // makes the width matter: without it a long line would not add to the height.
    double heightOf(std::string_view text) const {
        TextField field(format);
        field.setWordWrap(true);
        field.setWidth(width);
        field.setText(text);
        return field.textHeight();
    }
};

// A text that grows too long runs over the box that is drawn for it, and nobody sees it before the whole tutorial has
// been played.
TEST(GameTexts, FitTheBoxesThatTheyAreShownIn) {
    const std::string font(PROJECT_FONT);
    // The sizes are the inner width and height available to the text; a height of exactly 80 still
    // fits.
    const Box speech {{.font = font, .size = 15, .lineSpacing = -2, .bold = true}, 440, 80};
    for (const char* key :
         {"intro", "prizes", "goons", "foodDish", "defenseGuardians", "petGuardians", "petGuardianSubstitute",
          "buyGuardians", "silver", "upgrading", "end", "annihilator"})
        EXPECT_LE(speech.heightOf(GameTexts::getTutorialText(key)), speech.height) << key;
    for (const std::string_view text :
         {GameTexts::TUTORIAL_TEXT_POWER_UP_INTRO, GameTexts::TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB,
          GameTexts::TUTORIAL_TEXT_POWER_UP_INSTANT_BOMB_END, GameTexts::TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD,
          GameTexts::TUTORIAL_TEXT_POWER_UP_GRUB_SHIELD_END, GameTexts::TUTORIAL_TEXT_POWER_UP_INSTANT_UPGRADE,
          GameTexts::TUTORIAL_TEXT_POWER_UP_END})
        EXPECT_LE(speech.heightOf(text), speech.height) << text;

    const Box guide {{.font = font, .size = 14}, 336, 83};
    for (const char* school :
         {"myth", "fire", "ice", "storm", "death", "life", "balance", "moon", "star", "sun", "dazidi"})
        EXPECT_LE(guide.heightOf(GameTexts::getGuardianHelpDescription(school)), guide.height) << school;
}

TEST(GameTexts, TellWhoAsksForATextThatDoesNotExist) {
    // Returns the message of the exception or, if none is thrown, the text itself, so that the
    // comparison then fails and shows what was found.
    const auto complaint = [](const auto& task) -> std::string {
        try {
            return std::string(task());
        } catch (const std::logic_error& error) {
            return error.what();
        }
    };
    // Keys are matched by case: "intro" has a text, "Intro" has none.
    EXPECT_EQ(
        complaint([] { return GameTexts::getTutorialText("Intro"); }),
        "ProjectSettings.getTutorialText: no text has been defined for type Intro");
    EXPECT_EQ(
        complaint([] { return GameTexts::getGuardianHelpDescription("pet"); }),
        "ProjectSettings.getGuardianHelpDescription: no description has been defined for tower pet");
    EXPECT_EQ(
        complaint([] { return GameTexts::getStatText(""); }),
        "ProjectSettings.getStatText: no text has been defined for stat ");
}

} // namespace
