#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows a popup that a line of dialog opens, and that reports back to its scene.
// Tap the character, and watch the counter behind the popup.
class BasicPopup : public ExampleScene {
public:
    void loaded() override;

private:
    void showPopup();
    void showCount(int count) { setText("counter.label", std::to_string(count)); }
    void lookForEntity(Group& popup);
};

} // namespace game::examples
