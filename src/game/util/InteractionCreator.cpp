/*
 * Connects an entity's Interaction with the display object that receives its input. Adding one,
 * asking for a further kind and moving to new art share artOf(), which looks the art up and
 * records it as interactive in the Display. Without art or an explicit target nothing is added, so
 * callers must expect null.
 */
#include "game/util/InteractionCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/group/OwningGroup.h"
#include "game/systems/input/InteractionSystem.h"
#include "platform/base/trace.h"

namespace game::InteractionCreator {

namespace {
DisplayObject* artOf(const Ref<Entity>& entity) {
    if (!entity->has<Display>()) {
        trace("Error :: InteractionCreator :: addToEntity :: Entity must have a Display component.");
        return nullptr;
    }
    Ref<Display> display = entity->get<Display>();
    display->interactive = display->displayObject;
    return display->displayObject;
}
} // namespace

Ref<Interaction> addToEntity(const Ref<Entity>& entity, const InputKinds& kinds, DisplayObject* target) {
    if (!target) target = artOf(entity);
    if (!target) return nullptr;
    target->setPointerEnabled(true);
    Ref<Interaction> interaction = make<Interaction>();
    addToComponent(target, kinds, interaction);
    runFor<InteractionSystem>(entity);
    return entity->add(interaction);
}

void addToComponent(DisplayObject* target, const InputKinds& kinds, Interaction* interaction) {
    for (InputKind kind : kinds) interaction->listen(target, kind);
}

Ref<Interaction> hearing(const Ref<Entity>& entity, InputKind kind) {
    Ref<Interaction> interaction = entity->get<Interaction>();
    if (!interaction) interaction = addToEntity(entity);
    // A kind that is already heard is not registered a second time, so repeated calls leave the
    // Interaction as it is.
    if (!interaction || interaction->listens(kind)) return interaction;
    DisplayObject* art = artOf(entity);
    if (!art) return nullptr;
    interaction->listen(art, kind);
    return interaction;
}

void refresh(const Ref<Entity>& entity, DisplayObject* target) {
    if (!entity->has<Interaction>()) return;
    if (!target) target = artOf(entity);
    if (!target) return;
    target->setPointerEnabled(true);
    Ref<Interaction> interaction = entity->get<Interaction>();
    // The loop counts through the enum's numbers, so the kinds from Down to KeyUp must stay
    // consecutive, and a kind placed outside that range would not move to the new target.
    for (auto kind = InputKind::Down; kind <= InputKind::KeyUp; kind = static_cast<InputKind>(int(kind) + 1))
        if (interaction->listens(kind)) interaction->listen(target, kind);
}

} // namespace game::InteractionCreator
