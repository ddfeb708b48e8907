/*
 * Turns a sound's name into its id on each call, then plays it.
 */
#include "widgets/UiSounds.hpp"

#include "framework/sound/SoundManager.hpp"

void playSound(std::string_view name) {
    if (name.empty()) return;
    SoundManager& sounds = SoundManager::getInstance();
    sounds.playSoundEffect(sounds.getSoundIDByName(name));
}
