#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows how a character's parts, colours, whole look and stacking order are changed, by code and by an event.
// Each column of buttons acts on the characters below it.
class CharacterParts : public ExampleScene {
public:
    void loaded() override;

private:
    void swapShirt();
    void changeColor();
    Story applyCostume();
    void revertCostume();
    void moveHair(bool aboveHead);
    void announceLook(const std::string& event) { announce(event); }
    void wearAnother(std::string_view id, std::string_view aspect, std::vector<Value> values);
};

} // namespace game::examples
