/*
 * Builds the prompt from a dimming veil and, added after it, Quillby's box with its text.
 */
#include "screens/tutorial/TutorialMegabomb.hpp"

#include "screens/tutorial/QuillbyBox.hpp"
#include "settings/GameTexts.hpp"
#include "widgets/Veil.hpp"

TutorialMegabomb::TutorialMegabomb() {
    setName("TutorialMegabomb");
    add<Veil>(QuillbyBox::DIMMING);
    add<QuillbyBox>(GameTexts::getTutorialText("annihilator"));
}
