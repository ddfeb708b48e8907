#pragma once

#include "framework/sound/GameSound.hpp"

#include <deque>
#include <map>

class HttpTransfer;

/// Plays the game's sounds and its music. Sounds are registered once, when the game starts; screens ask for an id by
/// name and play by id.
///
/// Sends a SoundEvent after each pass of a sound, "complete" when nothing is left to load, and "ioError" for what could
/// not be loaded.
class SoundManager : public EventSource {
public:
    static SoundManager& getInstance();

    /// Registers a sound and returns its id. Data that is registered already keeps its first id.
    int addSound(std::shared_ptr<const SoundData> sound, std::string_view name = {});
    /// Registers a sound and queues its download. It is silent until it has arrived.
    int loadSound(const std::string& address, std::string_view name = {});
    /// Returns 1 when all sounds have been loaded, and less before that.
    double checkLoadProgress() const { return 1. / (1 + _loadQueue.size()); }
    /// Throws for an unknown name.
    int getSoundIDByName(std::string_view name) const;
    /// Gives the sound an additional name.
    void setSoundName(int id, std::string_view name);

    void playSoundEffect(int id, bool loop = false);
    /// Stops a sound, or with `all` false only its last opened channel. An id of -1 stops everything but the music.
    void stopSoundFX(int id = -1, bool all = true);
    /// Stops the previous music and plays this from its beginning.
    void setBackgroundMusic(int id, bool loop = true);
    void stopBackgroundMusic();
    void pauseBackgroundMusic(bool pause);
    void stopAllSounds();
    /// Pauses the music too.
    void pauseAllSounds();
    void resumeAllSounds();

    /// The volume goes from 0 to 1. The group is "background" for the music or "soundEffects"; any other text means
    /// both.
    void setVolume(double volume, std::string_view group = {});
    double backgroundVolume() const { return _music.setting; }
    double fxVolume() const { return _effects.setting; }
    /// Varies the sound's speed a little each time, so that a frequent sound does not tire the ear.
    void varySpeed(int id);
    /// Makes one sound softer than its group. The maximum is clamped to the range 0 to 1.
    void setSFXMaxVolume(int id, double maximum);

    /// Mutes a group without changing its volume. The group is "background", "soundEffects", or "global" for both. An
    /// empty group mutes both too, but does not change backgroundMuted() and fxMuted().
    void mute(bool muted, std::string_view group = {});
    bool backgroundMuted() const { return _music.muted; }
    bool fxMuted() const { return _effects.muted; }

    /// Sets how many times each sound can play at once. The default is 6.
    void setMaxSoundChannels(int count);
    bool systemHasAudio() const { return _systemHasAudio; }

private:
    struct Group {
        double volume; // The square of the setting.
        double setting = 0;
        bool muted = false, silent = false;

        double heard() const { return silent ? 0 : volume; }
    };

    SoundManager();
    int registerSound(std::shared_ptr<const SoundData> sound, std::string_view name);
    /// Returns null for an unknown id.
    GameSound* soundOf(int id) const;
    void loadNext();
    void finishLoading();
    void failLoading(FailureEvent failure);
    void testAudio();
    std::vector<Group*> groupsOf(std::string_view name);
    void applyVolumes();

    std::vector<std::unique_ptr<GameSound>> _sounds; // Indexed by id.
    std::map<std::string, int, std::less<>> _names;
    Listenings _listenings;
    GameSound* _backgroundMusic = nullptr;
    Group _music {.25}, _effects {.5};
    int _maxSoundChannels = 6;
    /// Once this is false, it stays false.
    bool _systemHasAudio;

    /// The first sound in the queue is being downloaded.
    std::deque<int> _loadQueue;
    std::shared_ptr<HttpTransfer> _transfer;
    Listenings _transferListenings;
};
