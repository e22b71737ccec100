#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The teacher names four instruments, and the player taps the pupils who play them. Then Rita leaps out of the piano.
class SchoolMusicRoom : public FamilyScene {
public:
    SchoolMusicRoom() : FamilyScene(FOUND_RITA) {}
    void loaded() override;

private:
    Story playMusic();
    Story askFor(std::string instrument);
    Story perform(Character pupil);
    Story findRita();
    Story leapOut(Character rita);

    void takeTaps(bool forGame);
    void musicianTapped(Entity& musician);

    Signal<> tapped_;
    Character lastTapped_;
};

} // namespace game::family
