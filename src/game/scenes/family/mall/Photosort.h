#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// Mends Fenella's torn photos. The person on each left half says who is missing, and the player taps that portrait.
class Photosort : public RoredorPopup {
public:
    static constexpr int photoCount = 8;

    Photosort();

private:
    void build() override;
    void setUpPortrait(int number, int person);

    void startTurn();
    void askAgain();
    void portraitTapped(const Thing& portrait, int person);
    Story accept();
    Story refuse();
    Character speaker() const { return character("char" + std::to_string(turn_)); }

    void grow(const Thing& portrait, const Thing& hover);
    void shrink(const Thing& hover);

    Thing photo_, leftHalf_, rightHalf_;
    int turn_ = 0;        // From 1. It is also the frame that shows this turn's people.
    bool mended_ = false; // This turn's photo is whole, and on its way out.
    Story refusal_;
};

} // namespace game::family
