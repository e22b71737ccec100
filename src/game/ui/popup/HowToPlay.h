#pragma once
#include "game/ui/popup/Popup.h"

namespace game {

class Scene;

// The slides that show how to play. An island can have its own.
class HowToPlay : public Popup {
public:
    explicit HowToPlay(std::string art = "ui/popups/howToPlay");

private:
    void build() override;
    void turn(int step);

    int slide_ = 0;
};

// Shows the slides to a player who has not been on any other island. Call it when an island has let him in.
void teachToPlay(Scene& scene);

} // namespace game
