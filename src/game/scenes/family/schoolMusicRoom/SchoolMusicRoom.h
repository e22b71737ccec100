#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The teacher names four instruments, and the player taps the pupils who play them. Then Rita leaps out of the piano.
class SchoolMusicRoom : public FamilyScene {
public:
    SchoolMusicRoom() : FamilyScene(FOUND_RITA, 270) {}
    void loaded() override;

private:
    Story playMusic();
    Story askFor(int question);
    Story perform(Character pupil);
    Story findRita();
    Story leapOut(Character rita);

    void setPlaying(bool playing);
};

} // namespace game::family
