#pragma once

#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// Painting by numbers. The painter asks for one area after another, and the player picks its pot and its number, in
// either order. Pot i belongs to area i, which bears the number i + 1.
class PaintByColor : public RoredorPopup {
public:
    PaintByColor();
    const Done won; // Completes with the last right answer. The popup closes a moment later.

private:
    void build() override;
    Thing addNumberButton(int index, int slot);

    Story play();
    Story showExample();
    Story showPainted(int last);
    Story askAloud(std::string question);
    void setNumbersAlpha(double alpha);
    Story pickPotAndNumber(std::string question);
    void pickPot(std::optional<int> index);
    void paint(int index);

    std::vector<Thing> pots_, areas_, numbers_; // By index.
    Thing again_;
    std::optional<int> pot_, number_; // What the player has picked for this question.
};

} // namespace game::family
