#pragma once
#include "engine/components/AudioWrapper.h"
#include "engine/data/sound/SoundData.h"
#include "vessa/Component.h"

namespace engine {

struct SoundOptions {
    bool loop = false;
    Texts modifiers = {}; // further volume factors; the category follows from the path unless one names it
    double baseVolume = 1;
    double overrideVolume = notGiven; // whatever the factors say
};

struct FadeOptions {
    double step = notGiven;  // of the volume in each frame; without one, the component's own
    double start = notGiven; // without one, from where it is
    std::string modifier = {};
};

// The sounds of an entity: a small mixing desk. What is asked of it happens at the AudioSystem's next update.
//
//     audio->play("effects/splash.mp3", {.baseVolume = 0.5})->complete.add(this, &Beach::dry);
//     audio->fade("music/", 0);
//
// A `part` stands for every sound whose url contains it, a modifier for those that carry it.
class Audio : public Component {
public:
    Ref<AudioWrapper> play(const Texts& asset, const SoundOptions& = {}); // of several urls, one by chance
    void stop(const std::string& part, const std::string& modifier = "");
    void stopAll(const std::string& modifier = "") { stop("", modifier); }
    void fade(const std::string& part, double target, const FadeOptions& = {});
    void fadeAll(double target, FadeOptions = {}); // from full volume
    bool isPlaying(const std::string& part) const;
    void setVolume(double value, const std::string& modifier = "base", const std::string& url = "");
    void setPosition(double volume, double pan, const std::string& url = "");
    void setDefaultFadeTime(double seconds) { defaultFadeStep_ = 1 / (seconds * 60); }

    // The entity's sounds by event and action. An event brings its own sounds for its actions, and plays those
    // that wait for it.
    Ref<EventSounds> allEventAudio;
    Map<Ref<SoundData>> currentActions;
    void eventTriggered(const std::string& event, bool makeCurrent = true, bool init = false,
                        const std::string& removedEvent = "");
    const ActionSounds* getEventAudio(const std::string& event) const;
    Ref<AudioWrapper> playCurrentAction(const std::string& action); // these two give none when nothing new starts
    Ref<AudioWrapper> playFromSoundData(const SoundData&);
    void stopActionAudio(const std::string& action);
    void fadeActionAudio(const std::string& action, double target = 0);

    // When a sound of it has faded away, its entity goes.
    bool remove = false;

    // What the AudioSystem works on.
    using Sounds = std::vector<Ref<AudioWrapper>>;
    Sounds toPlay, toStop, toFade; // asked for since its last update
    Sounds loading;                // started, but the file is not there yet
    Sounds playing, fading;
    void addToPlaying(AudioWrapper*); // it can be heard from now on
    void stopNow(AudioWrapper*);
    void stopAllNow(); // the component has left the engine

private:
    Sounds asked() const;
    double defaultFadeStep_ = 1. / 60;
};

} // namespace engine
