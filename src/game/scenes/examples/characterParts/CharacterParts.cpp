/*
 * Changes what characters wear, with each button tied to one kind of change. Single parts go
 * through wearAnother, a whole costume through a LookData, and the hair's stacking order through
 * its part layer. The last two buttons only announce an event by name and set no look themselves.
 */
#include "game/scenes/examples/characterParts/CharacterParts.h"

#include "game/components/rig/PartLayer.h"
#include "game/components/skin/Skin.h"
#include "game/data/character/LookData.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/trace.h"

namespace game::examples {

void CharacterParts::loaded() {
    button("btn1", "Swap Shirt", &CharacterParts::swapShirt);
    button("btn2", "Change Color", &CharacterParts::changeColor);
    button("btn3", "Apply Look", &CharacterParts::applyCostume);
    button("btn4", "Revert Look", &CharacterParts::revertCostume);
    button("btn5", "Layer Change", &CharacterParts::moveHair, true);
    button("btn6", "Revert Change", &CharacterParts::moveHair, false);
    button("btn7", "Look By Event", &CharacterParts::announceLook, std::string("change_purple_look"));
    button("btn8", "Remove Event", &CharacterParts::announceLook, std::string("default"));
    moveHair(false); // Hair lies above the head by default, which would leave "Layer Change" nothing to do.
    ExampleScene::loaded();
}

void CharacterParts::swapShirt() {
    wearAnother("redHead", SkinUtils::SHIRT, {"1", "2", "3", "4", "5", "6", "7", "9", "10", "11"});
}

void CharacterParts::changeColor() {
    wearAnother("orangeHead", SkinUtils::SKIN_COLOR, {0xFF0000, 0x00FF00, 0x0000FF, 0x00FFFF, 0xFFFF00});
}

void CharacterParts::wearAnother(std::string_view id, std::string_view aspect, std::vector<Value> values) {
    const Ref<Entity> wearer = character(id);
    // Drops the value now worn, so that every press makes a visible change. With shirt "4" on,
    // nine of the ten shirts remain to pick from. A list needs at least two values, or nothing
    // might be left for oneOf.
    std::erase_if(values, [&](const Value& value) { return SkinUtils::hasSkinValue(wearer, aspect, value); });
    SkinUtils::setSkinPart(wearer, aspect, oneOf(values));
}

Story CharacterParts::applyCostume() {
    using namespace SkinUtils;
    LookData look;
    look.setValue(GENDER, GENDER_FEMALE);
    look.setValue(SKIN_COLOR, 0xFFC844);
    look.setValue(EYE_STATE, "mean");
    look.setValue(HAIR, "empty");
    look.setValue(FACIAL, "pirate");
    look.setValue(SHIRT, "pirate");
    look.setValue(OVERPANTS, "toolbelt");
    look.setValue(ITEM, "hammer");
    look.setValue(PANTS, "uniform");
    // The story resumes once the look has been put on, so the trace can't come early.
    await(character("greenHead").wear(look));
    trace("Wow, the look has finished loading all of it's parts!");
}

void CharacterParts::revertCostume() { character("greenHead")->get<Skin>()->revertAll(); }

void CharacterParts::moveHair(bool aboveHead) {
    // One method serves both buttons: true places the hair above the head part, and false below
    // it.
    CharUtils::getPartLayer(character("blueHead"), CharUtils::HAIR)->setInsert(CharUtils::HEAD_PART, aboveHead);
}

} // namespace game::examples
