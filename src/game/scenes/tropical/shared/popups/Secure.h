#pragma once
#include "game/ui/popup/Popup.h"

namespace game::tropical {

// A lock that opens to one of six words. There are three of them in the hideout:
//
//     const auto lock = open<Secure>(0);
//     await(lock->removed);
//     if (lock->wasCorrect) store("block0_lifted");
class Secure : public Popup {
public:
    explicit Secure(int gameNumber = 0);

    int gameNumber; // 0 to 2: toys, farm animals, food.
    bool wasCorrect = false;

private:
    void build() override;
    Story pick(int word);
};

} // namespace game::tropical
