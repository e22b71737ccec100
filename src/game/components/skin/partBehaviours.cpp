/*
 * Describes the part components to the class registry: the full name of each, its kind, and the
 * fields or constructor argument that can be given from outside. registerPartComponents() then
 * registers them all in one call.
 */
#include "game/components/skin/partBehaviours.h"

#include "game/components/skin/Eyes.h"
#include "platform/data/classes.h"

namespace game {

static void describe(ClassOf<InstanceData>& c) {
    c.named("game.data.character.part.InstanceData").kind(Kind::Record).takes<std::string>();
}
static void describe(ClassOf<Dress>& c) {
    c.named("game.components.entity.character.part.Dress").kind(Kind::Component);
}
static void describe(ClassOf<DripPart>& c) {
    c.named("game.components.entity.character.part.DripPart").kind(Kind::Component);
    c.field("location", &DripPart::location).field("dripColor", &DripPart::dripColor);
}
static void describe(ClassOf<FlipPart>& c) {
    c.named("game.components.entity.character.part.FlipPart").kind(Kind::Component);
    c.field("instanceData", &FlipPart::instanceData);
}
static void describe(ClassOf<TribePart>& c) {
    // The string is the constructor's instance name, from which TribePart makes its own
    // InstanceData. FlipPart has no such constructor and offers the record as a field.
    c.named("game.components.entity.character.part.TribePart").kind(Kind::Component).takes<std::string>();
}
static void describe(ClassOf<ItemMotion>& c) {
    c.named("game.components.entity.character.part.ItemMotion").kind(Kind::Component);
    // The spin settings are not described. An item that is given the state "spin" this way
    // therefore starts with a spinCount of 0 and a spinSpeed of 5, until setSpin() changes them.
    c.field("state", &ItemMotion::state).field("isFront", &ItemMotion::isFront);
}
static void describe(ClassOf<Eyes>& c) {
    c.named("game.components.entity.character.part.eye.Eyes").kind(Kind::Component);
}

void registerPartComponents() {
    registerClasses<InstanceData, Dress, DripPart, FlipPart, TribePart, ItemMotion, Eyes>();
}

} // namespace game
