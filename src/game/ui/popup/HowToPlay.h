#pragma once
#include "game/ui/popup/Popup.h"

namespace game {

class Scene;

// The slides that show how to play, with a finger or with a mouse. An island can have its own.
class HowToPlay : public Popup {
public:
    explicit HowToPlay(std::string art = "ui/popups/howToPlay");

private:
    void build() override;
    void arrowTapped(Entity& arrow, int step);
    void turn(int step);

    Thing gestures_; // Over the first slides: what a finger or a mouse does there, in a picture and in words.
    int slide_ = 0;
};

// Shows the slides to a player who has not been on any other island. Call it when an island has let him in.
void teachToPlay(Scene& scene);

} // namespace game
