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

    void setPlaying(bool playing);
    void musicianTapped(std::string id);

    Signal<> tapped_;
    std::string lastTapped_; // The id of the teacher or of a pupil. A tap on an instrument counts for its pupil.
};

} // namespace game::family
