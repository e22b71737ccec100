#pragma once
#include "game/creators/ui/ButtonCreator.h"
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"

namespace engine {
class AudioSequence;
}

namespace game::examples {

// Demonstrates audio: music selected by events, a sound sequence, and positional sound from an entity that follows the
// pointer.
class StandaloneAudio : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    void setupAudio();
    Ref<Entity> setupSoundEntity();
    void setupButtons();
    void addButton(const std::string& name, const std::string& label, ButtonCreator::Handler onClick);
    Thing light(const std::string& name);

    void switchMusic(int track);
    void toggleAudioSequence();
    void sfxSequenceComplete();
    void playEntitySound();
    void playEntitySoundData();
    void playEntitySoundAction();
    void playGlobalSound();

    Ref<Clip> screen_;
    Ref<Entity> soundEntity_;
    Ref<AudioSequence> sequence_;
    int previousTrack_ = 0; // The track whose light is on, or 0.
};

} // namespace game::examples
