#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows rig animations, their frame labels, a second animation slot, squashing, and the control of a timeline.
// The buttons act on the characters from left to right.
class CharacterAnimation : public ExampleScene {
public:
    void loaded() override;

private:
    void celebrate();
    void showLabels();
    void labelReached(const std::string& label);
    Story useLabel();
    void toggleDance();
    Story squash();
    void togglePlaying();
    void toggleReverse();
    void sitInLoop();
    void hammerAndStop();
    void playOn();

    Ref<Timeline> timelineOf(std::string_view id) const;

    bool dancing_ = false;
};

} // namespace game::examples
