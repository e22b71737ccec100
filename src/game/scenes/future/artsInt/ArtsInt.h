#pragma once
#include "game/scenes/future/FutureScene.h"
#include "game/scenes/future/artsInt/SoundDesk.h"

namespace game::future {

// The concert hall, where Zarava waits for Peter, who sleeps at the sound desk. The player finds her six
// instruments by ear. Then the band plays, and upstairs the story of Zarava's life needs ten corrections.
class ArtsInt : public FutureScene {
public:
    void loaded() override;

private:
    void askToWakePeter();
    Story wakePeter();

    void startMusicTest();
    Story testMusic();
    Story ask(std::string comment = "");
    Story showInstrument(int slider);
    Story giveUp();

    Story playSong();
    Story visitZarava();
    Story followUpstairs();
    Story perform(Character musician, Anim animation);
    void playBackgroundMusic(bool on = true);

    Story correctBio();
    void friendIsSafe() override { peterWakesUp(); }
    Story peterWakesUp();

    Character zarava_, peter_;
    Ref<SoundDesk> desk_;
    int question_ = 0; // Of the test.
    Story waking_, test_;
};

} // namespace game::future
