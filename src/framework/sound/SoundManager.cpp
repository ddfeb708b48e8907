#include "framework/sound/SoundManager.hpp"

#include "base/ErrorReporter.hpp"
#include "framework/sound/SoundEvent.hpp"
#include "platform/device/Device.hpp"
#include "platform/sound/SoundFile.hpp"

#include <algorithm>

namespace {

constexpr std::string_view BACKGROUND = "background";
constexpr std::string_view SOUND_EFFECTS = "soundEffects";
constexpr std::string_view GLOBAL = "global";
constexpr int CHANNELS_OF_A_SYSTEM = 32; // A refusal with fewer of them playing means that there is no sound at all.

} // namespace

SoundManager& SoundManager::getInstance() {
    static auto& instance = *new SoundManager;
    return instance;
}

SoundManager::SoundManager() : _systemHasAudio(Device::current().sound().hasDevice()) {}

int SoundManager::addSound(std::shared_ptr<const SoundData> sound, std::string_view name) {
    for (const auto& known : _sounds) {
        if (!known->checkDuplicateSound(*sound)) continue;
        if (_loadQueue.empty()) send(EventType::COMPLETE);
        return known->id();
    }
    return registerSound(std::move(sound), name);
}

int SoundManager::loadSound(const std::string& address, std::string_view name) {
    for (const auto& known : _sounds) {
        if (known->url != address) continue;
        if (_loadQueue.empty()) send(EventType::COMPLETE);
        return known->id();
    }
    const int id = registerSound(nullptr, name);
    soundOf(id)->url = address;
    _loadQueue.push_back(id);
    if (_loadQueue.size() == 1) loadNext();
    return id;
}

int SoundManager::registerSound(std::shared_ptr<const SoundData> sound, std::string_view name) {
    const int id = static_cast<int>(_sounds.size());
    GameSound& added = *_sounds.emplace_back(std::make_unique<GameSound>(id, std::move(sound)));
    added.maxSoundChannels = _maxSoundChannels;
    if (!name.empty()) setSoundName(id, name);
    _listenings.on(added, SoundEvent::SOUND_COMPLETE, [this, id] {
        SoundEvent complete(SoundEvent::SOUND_COMPLETE, id);
        send(complete);
    });
    _listenings.on(added, SoundEvent::CHANNEL_NULL, [this] { testAudio(); });
    return id;
}

void SoundManager::loadNext() {
    if (_loadQueue.empty()) {
        send(EventType::COMPLETE);
        return;
    }
    _transfer = Device::current().network().send({.url = soundOf(_loadQueue.front())->url});
    _transferListenings.clear();
    _transferListenings.on(*_transfer, EventType::COMPLETE, [this] { finishLoading(); });
    for (const auto failure : {EventType::IO_ERROR, EventType::SECURITY_ERROR})
        _transferListenings.on(*_transfer, failure, [this](FailureEvent& event) { failLoading(event); });
}

void SoundManager::finishLoading() {
    GameSound& sound = *soundOf(_loadQueue.front());
    sound.load(soundFromFile(_transfer->body()));
    if (!sound.isLoaded()) {
        failLoading({EventType::IO_ERROR, sound.url + " is no sound", 0});
        return;
    }
    _loadQueue.pop_front();
    loadNext();
}

void SoundManager::failLoading(FailureEvent failure) {
    _loadQueue.pop_front();
    send(failure);
    loadNext();
}

GameSound* SoundManager::soundOf(int id) const {
    return id >= 0 && id < static_cast<int>(_sounds.size()) ? _sounds[static_cast<std::size_t>(id)].get() : nullptr;
}

int SoundManager::getSoundIDByName(std::string_view name) const {
    const auto found = _names.find(name);
    if (found == _names.end())
        ErrorReporter::getInstance().reportError(
            "SoundManager.getSoundIDByName: soundName - \"" + std::string(name)
            + "\" has not been registered to any sound.");
    return found->second;
}

void SoundManager::setSoundName(int id, std::string_view name) {
    _names.insert_or_assign(std::string(name), id);
}

void SoundManager::playSoundEffect(int id, bool loop) {
    if (!_systemHasAudio) return;
    GameSound* sound = soundOf(id);
    if (!sound)
        ErrorReporter::getInstance().reportError(
            "SoundManager.playSoundEffect: no sound has been registered for this id - " + std::to_string(id));
    sound->loop = loop;
    sound->setVolume(_effects.heard());
    sound->play();
}

void SoundManager::stopSoundFX(int id, bool all) {
    if (GameSound* sound = soundOf(id)) {
        sound->stop(all);
        return;
    }
    if (id >= 0) return;
    for (const auto& sound : _sounds)
        if (sound.get() != _backgroundMusic) sound->stop();
}

void SoundManager::setBackgroundMusic(int id, bool loop) {
    if (!_systemHasAudio) return;
    stopBackgroundMusic();
    _backgroundMusic = soundOf(id);
    if (!_backgroundMusic) return;
    _backgroundMusic->loop = loop;
    _backgroundMusic->setVolume(_music.heard());
    _backgroundMusic->play();
}

void SoundManager::stopBackgroundMusic() {
    if (_backgroundMusic) _backgroundMusic->stop();
    _backgroundMusic = nullptr;
}

void SoundManager::pauseBackgroundMusic(bool pause) {
    if (!_backgroundMusic) return;
    if (pause) {
        _backgroundMusic->pause();
    } else {
        _backgroundMusic->resume();
    }
}

void SoundManager::stopAllSounds() {
    for (const auto& sound : _sounds) sound->stop();
    _backgroundMusic = nullptr;
}

void SoundManager::pauseAllSounds() {
    for (const auto& sound : _sounds) sound->pause();
}

void SoundManager::resumeAllSounds() {
    for (const auto& sound : _sounds) sound->resume();
}

void SoundManager::setVolume(double volume, std::string_view group) {
    for (Group* one : groupsOf(group)) {
        one->setting = volume;
        one->volume = volume * volume;
    }
    applyVolumes();
}

void SoundManager::varySpeed(int id) {
    if (GameSound* sound = soundOf(id)) sound->varies = true;
}

void SoundManager::setSFXMaxVolume(int id, double maximum) {
    if (GameSound* sound = soundOf(id)) sound->setMaxVolume(std::clamp(maximum, 0., 1.));
}

void SoundManager::mute(bool muted, std::string_view group) {
    if (!group.empty() && group != GLOBAL && group != BACKGROUND && group != SOUND_EFFECTS)
        ErrorReporter::getInstance().reportError(
            std::string(group)
            + " is not a volume that can be set.  Accepted values are: global, background and soundEffects.");
    for (Group* one : groupsOf(group)) {
        one->silent = muted;
        if (!group.empty()) one->muted = muted;
    }
    applyVolumes();
}

std::vector<SoundManager::Group*> SoundManager::groupsOf(std::string_view name) {
    if (name == BACKGROUND) return {&_music};
    if (name == SOUND_EFFECTS) return {&_effects};
    return {&_effects, &_music};
}

void SoundManager::applyVolumes() {
    for (const auto& sound : _sounds)
        sound->setVolume(sound.get() == _backgroundMusic ? _music.heard() : _effects.heard());
}

void SoundManager::setMaxSoundChannels(int count) {
    _maxSoundChannels = count;
    for (const auto& sound : _sounds) sound->maxSoundChannels = count;
}

void SoundManager::testAudio() {
    int playing = 0;
    for (const auto& sound : _sounds) playing += sound->numberOfChannelsPlaying();
    if (playing < CHANNELS_OF_A_SYSTEM) _systemHasAudio = false;
}
