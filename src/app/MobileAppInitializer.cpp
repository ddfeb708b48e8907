/*
 * Ties two stage events to the game loop, the sound and an exit timer. Deactivation slows and
 * silences the game and then starts the timer; activation stops the timer before it brings the
 * rest back.
 */
#include "app/MobileAppInitializer.hpp"

#include "framework/GameStateManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "platform/device/Device.hpp"

MobileAppInitializer::MobileAppInitializer(Stage& stage, int backgroundTime)
    : _stage(stage), _exitTimer(backgroundTime),
      _deactivate(stage.on(EventType::DEACTIVATE, [this] { handleDeactivate(); })),
      _activate(stage.on(EventType::ACTIVATE, [this] { handleActivate(); })),
      _exit(_exitTimer.on(EventType::TIMER, [] { Device::current().exit(); })) {
    Device::current().setKeepAwake(true);
}

std::string MobileAppInitializer::udid() const {
    const std::string id = Device::current().uniqueId();
    // An id of "42" gives "ANDROID-42", and the prefix is never returned alone.
    return id.empty() ? "" : "ANDROID-" + id;
}

void MobileAppInitializer::handleDeactivate() {
    _stage.setFrameRate(1);
    GameStateManager::getInstance().stop();
    SoundManager::getInstance().pauseAllSounds();
    if (_exitTimer.period() > 0) _exitTimer.start();
}

void MobileAppInitializer::handleActivate() {
    _exitTimer.stop();
    // The manager is asked for the rate because the stage's own was overwritten with 1.
    _stage.setFrameRate(GameStateManager::getInstance().currentFrameRate());
    GameStateManager::getInstance().restart();
    SoundManager::getInstance().resumeAllSounds();
}
