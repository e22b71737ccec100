#pragma once
#include "engine/components/AudioWrapper.h"
#include "engine/data/sound/SoundData.h"
#include "vessa/Component.h"

namespace engine {

struct SoundOptions {
    bool loop = false;
    // Names of extra volume factors. The category is derived from the path unless one of these names it.
    Texts modifiers = {};
    double baseVolume = 1;
    double overrideVolume = notGiven; // If given, replaces the product of the volume factors.
};

struct FadeOptions {
    double step = notGiven;  // Volume change per frame. Defaults to the component's own step.
    double start = notGiven; // Starting volume. Defaults to the current one.
    std::string modifier = {};
};

// An entity's sounds. Requests are queued and take effect in the AudioSystem's next update.
//
//     audio->play("effects/splash.mp3", {.baseVolume = 0.5})->complete.add(this, &Beach::dry);
//     audio->fade("music/", 0);
//
// A `part` selects every sound whose url contains it; a `modifier` selects the sounds that carry that volume factor.
class Audio : public Component {
public:
    Ref<AudioWrapper> play(const Texts& asset, const SoundOptions& = {}); // Given several urls, plays one at random.
    void stop(const std::string& part, const std::string& modifier = "");
    void stopAll(const std::string& modifier = "") { stop("", modifier); }
    void fade(const std::string& part, double target, const FadeOptions& = {});
    void fadeAll(double target, const FadeOptions& = {});
    bool isPlaying(const std::string& part) const;
    void setVolume(double value, const std::string& modifier = "base", const std::string& url = "");
    void setPosition(double volume, double pan, const std::string& url = "");
    void setDefaultFadeTime(double seconds) { defaultFadeStep_ = 1 / (seconds * 60); }

    // The entity's sounds by event and action. An event replaces the sounds of its actions and plays the sounds that it
    // triggers.
    Ref<EventSounds> allEventAudio;
    Map<Ref<SoundData>> currentActions;
    void eventTriggered(const std::string& event, bool makeCurrent = true, bool init = false,
                        const std::string& removedEvent = "");
    const ActionSounds* getEventAudio(const std::string& event) const;
    // This and playFromSoundData return null when no new sound starts.
    Ref<AudioWrapper> playCurrentAction(const std::string& action);
    Ref<AudioWrapper> playFromSoundData(const SoundData&);
    void stopActionAudio(const std::string& action);
    void fadeActionAudio(const std::string& action, double target = 0);

    // When true, the entity is removed as soon as one of its sounds has faded out.
    bool remove = false;

    // The AudioSystem's work lists.
    using Sounds = std::vector<Ref<AudioWrapper>>;
    Sounds toPlay, toStop, toFade; // Requests made since the system's last update.
    Sounds loading;                // Sounds that have started but whose file is still loading.
    Sounds playing, fading;
    void addToPlaying(AudioWrapper*); // Called when a sound becomes audible.
    void stopNow(AudioWrapper*);
    void stopAllNow(); // Called when the component leaves the engine.

private:
    Sounds activeSounds() const;
    double defaultFadeStep_ = 1. / 60;
};

} // namespace engine
