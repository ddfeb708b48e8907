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

    int addSound(std::shared_ptr<const SoundData> sound, std::string_view name = {}); // Known data keeps its first id.
    int loadSound(const std::string& address, std::string_view name = {});    // One after the other; silent until then.
    double checkLoadProgress() const { return 1. / (1 + _loadQueue.size()); } // 1: all are there.
    int getSoundIDByName(std::string_view name) const;                        // An unknown name is an error of ours.
    void setSoundName(int id, std::string_view name);                         // One more.

    void playSoundEffect(int id, bool loop = false);
    void stopSoundFX(int id = -1, bool all = true);    // One, or only its last opened channel; -1: all but the music.
    void setBackgroundMusic(int id, bool loop = true); // From its beginning, in place of the music before.
    void stopBackgroundMusic();
    void pauseBackgroundMusic(bool pause);
    void stopAllSounds();
    void pauseAllSounds(); // Also the music.
    void resumeAllSounds();

    /// Settings go from 0 to 1. A group is "background" (the music) or "soundEffects"; any other text means both.
    void setVolume(double volume, std::string_view group = {});
    double backgroundVolume() const { return _music.setting; }
    double fxVolume() const { return _effects.setting; }
    void varySpeed(int id); // A little each time, for what is heard so often that it would tire the ear.
    void setSFXMaxVolume(int id, double maximum); // Makes one sound softer than its group.

    /// Leaves the settings as they are. Groups as above, or "global", or none, which both flags do not tell.
    void mute(bool muted, std::string_view group = {});
    bool backgroundMuted() const { return _music.muted; }
    bool fxMuted() const { return _effects.muted; }

    void setMaxSoundChannels(int count); // How often each sound overlaps itself at most: 6 at first.
    bool systemHasAudio() const { return _systemHasAudio; }

private:
    struct Group {
        double volume; // What sounds get: the square of the setting.
        double setting = 0;
        bool muted = false, silent = false;

        double heard() const { return silent ? 0 : volume; }
    };

    SoundManager();
    int registerSound(std::shared_ptr<const SoundData> sound, std::string_view name);
    GameSound* soundOf(int id) const; // None for an id that nobody has.
    void loadNext();
    void finishLoading();
    void failLoading(FailureEvent failure);
    void testAudio();
    std::vector<Group*> groupsOf(std::string_view name);
    void applyVolumes();

    std::vector<std::unique_ptr<GameSound>> _sounds; // By id.
    std::map<std::string, int, std::less<>> _names;
    Listenings _listenings;
    GameSound* _backgroundMusic = nullptr;
    Group _music {.25}, _effects {.5};
    int _maxSoundChannels = 6;
    bool _systemHasAudio; // Once off it stays off.

    std::deque<int> _loadQueue; // The first one is on its way.
    std::shared_ptr<HttpTransfer> _transfer;
    Listenings _transferListenings;
};
