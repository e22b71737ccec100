#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// Mends Fenella's torn photos. The person on each left half says who is missing, and the player taps that portrait.
class Photosort : public RoredorPopup {
public:
    static constexpr int photoCount = 8;

    Photosort();
    const Done won; // Completes with the last right answer. The popup closes a moment later.

private:
    void build() override;
    void setUpPortrait(int number, int person);

    Story play();
    Story findMissingPerson();
    Story askFor(std::string comment);
    void askAgain();
    Character speaker() const { return character("char" + std::to_string(turn_)); }

    void grow(const Thing& portrait, const Thing& hover);
    void shrink(const Thing& hover);

    Thing photo_, leftHalf_, rightHalf_;
    std::vector<Thing> portraits_; // Those that are still on the wall,
    std::vector<int> people_;      // and who is on each.
    int turn_ = 0;                 // From 1. It is also the frame that shows this turn's people.
    Story asking_;
};

} // namespace game::family
