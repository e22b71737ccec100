#pragma once
#include "engine/Manager.h"
#include "platform/data/Map.h"
#include "platform/sound/Sound.h"

#include <string>

namespace engine {

class Audio;
class AudioWrapper;

// Turns the url of a sound, its path below "sound/", into a sound that plays. Keeps what it has loaded until the
// next scene. What plays, and how loud, is the business of the Audio components.
class SoundManager : public Manager {
public:
    static constexpr char SOUND_PATH[] = "sound/", AMBIENT_PATH[] = "ambient/", MUSIC_PATH[] = "music/",
                          EFFECTS_PATH[] = "effects/", SPEECH_PATH[] = "speech/";
    static constexpr char STANDARD_BUTTON_CLICK_FILE[] = "ui_button_click.mp3",
                          STANDARD_CLOSE_CANCEL_FILE[] = "ui_close_cancel.mp3";

    // Who finds the sounds: gets a path, whether the server may be asked for it, and whom to answer. The file manager,
    // unless somebody else was named before.
    Callback<const std::string&, bool, Callback<const Ref<Sound>&>&> files;

    void construct() override;
    void destroy() override;

    // At once when it is loaded, else once it is. A wrapper brings its volume and pan, and joins the playing ones
    // of its component. One that can't be played is complete in the next turn.
    void play(const std::string& url, const PlayOptions& = {}, AudioWrapper* = nullptr, Audio* = nullptr);
    void playLibrarySound(const std::string& url, double volume = 1) { play(url, {.volume = volume}); }
    void cache(const std::string& url, bool fromServer = false);
    void clearSoundCache() { sounds_.clear(); } // what plays goes on
    void preheatUISounds();
    Signal<const std::string&> soundLoaded; // for `play`, and started

    // Over all sounds. Muted, it is 0 until nobody wants silence any more.
    enum class Mute { Player, Background };
    double mixerVolume() const { return Sound::masterVolume(); }
    void setMixerVolume(double);
    void muteMixer(bool mute = true, Mute = Mute::Player);

private:
    void load(const std::string& path, bool fromServer, Callback<const Ref<Sound>&>&);
    void arrived(const Ref<Sound>&, const std::string& url, const PlayOptions&, AudioWrapper*, Audio*);
    void keep(const Ref<Sound>&, const std::string& url);
    void start(Sound*, PlayOptions, AudioWrapper*, Audio*);

    Map<Ref<Sound>> sounds_;
    double volume_ = 1;
    bool muted_[2] = {};
};

} // namespace engine
