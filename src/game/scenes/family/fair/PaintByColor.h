#pragma once

#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// Painting by numbers. The painter asks for one area after another, and the player picks its pot and its number, in
// either order. Pot i belongs to area i, which bears the number i + 1.
class PaintByColor : public RoredorPopup {
public:
    PaintByColor();

private:
    void build() override;
    void addNumberButton(int index, int slot);

    Story showExample();
    void ask();
    void askAgain();
    void pickColor(int index);
    void pickNumber(int index);
    Story judge();
    void paint(int index);
    void setGlow(std::optional<int> pot, bool glows);

    int question_ = 0; // The index that is asked for. 0 is the painter's example.
    int mistakes_ = 0; // Since the last hint.
    std::optional<int> color_, number_;
    bool judging_ = true; // The painter is giving his example or his verdict.
};

} // namespace game::family
