#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows sound in a platformer scene: by event, from a character, from a place, and music that fades.
// Press the buttons, tap the character, and walk past the cauldron.
class AudioExample : public ExampleScene {
public:
    AudioExample() { showHits = true; }
    void loaded() override;

private:
    enum class Music { None, Sad, Happy };
    void triggerEventSound() { announce("bigPow"); }
    void switchMusic(Music music);
    void showMusic();
    void playGlobalSound() { sound("effects/bathroom_toilet_flush_01.mp3"); }
    void playAlarm();
    Story playCharacterSound();
    Ref<Entity> createSoundSource();

    Music music_ = Music::None;
};

} // namespace game::examples
