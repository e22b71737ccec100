#pragma once
#include "engine/Manager.h"
#include "platform/data/Map.h"
#include "platform/sound/Sound.h"

#include <string>

namespace engine {

class Audio;
class AudioWrapper;

// Loads and plays sounds by their url, the path below "sound/", and caches the short ones until the next scene. The
// Audio components decide what plays and how loud.
class SoundManager : public Manager {
public:
    static constexpr char SOUND_PATH[] = "sound/", AMBIENT_PATH[] = "ambient/", MUSIC_PATH[] = "music/",
                          EFFECTS_PATH[] = "effects/", SPEECH_PATH[] = "speech/";
    static constexpr char STANDARD_BUTTON_CLICK_FILE[] = "ui_button_click.mp3",
                          STANDARD_CLOSE_CANCEL_FILE[] = "ui_close_cancel.mp3";

    // The function that loads sounds. It gets a path, whether to fall back to the server, and a completion callback. It
    // defaults to the file manager unless it is set before construct().
    Callback<const std::string&, bool, Callback<const Ref<Sound>&>&> files;

    void construct() override;
    void destroy() override;

    // Plays a sound, loading it first if necessary. A wrapper supplies volume and pan and is added to its component's
    // playing sounds. If the sound cannot be played, the wrapper completes in the next turn.
    void play(const std::string& url, const PlayOptions& = {}, AudioWrapper* = nullptr, Audio* = nullptr);
    void playLibrarySound(const std::string& url, double volume = 1) { play(url, {.volume = volume}); }
    void cache(const std::string& url, bool fromServer = false);
    void clearSoundCache() { sounds_.clear(); } // Playing sounds continue.
    void preheatUISounds();
    Signal<const std::string&> soundLoaded; // Dispatched when a sound that play() had to load has started.

    // The master volume. It is 0 while at least one reason to mute applies.
    enum class Mute { Player, Background };
    double mixerVolume() const { return Sound::masterVolume(); }
    void setMixerVolume(double);
    void muteMixer(bool mute = true, Mute = Mute::Player);

private:
    void load(const std::string& path, bool fromServer, Callback<const Ref<Sound>&>&);
    void arrived(const Ref<Sound>&, const std::string& url, const PlayOptions&, AudioWrapper*, const Weak<Audio>&);
    void addToCache(const Ref<Sound>&, const std::string& url);
    void start(Sound*, PlayOptions, AudioWrapper*, Audio*);

    Map<Ref<Sound>> sounds_;
    double volume_ = 1;
    bool muted_[2] = {};
};

} // namespace engine
