#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Runs the player's special abilities, such as a balloon or a pet, in an empty scene.
// "scene showAbilityPanel" in the console adds buttons that put on the parts listed in the scene's data.
class SpecialAbilityExample : public ExampleScene {
public:
    void loaded() override;
    void showAbilityPanel();

private:
    void addPanelButton(const Ref<Clip>& art, Point position, const std::string& label, double size,
                        const Xml& ability);
    Story use(Xml ability);
};

void describe(ClassOf<SpecialAbilityExample>& c);

} // namespace game::examples
