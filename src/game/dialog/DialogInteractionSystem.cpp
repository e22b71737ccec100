#include "game/dialog/DialogInteractionSystem.h"

#include "engine/util/entityLookup.h"

namespace game {

void DialogInteractionSystem::nodeAdded(DialogInteractionNode& node) {
    SceneInteraction& interaction = *node.sceneInteraction;
    interaction.validCharStates.insert(interaction.validCharStates.end(), {"stand", "walk", "swim"});
    interaction.reached.add(this, &DialogInteractionSystem::reached);
}

void DialogInteractionSystem::reached(Entity&, Entity& speaker) {
    const Ref<Dialog> dialog = speaker.get<Dialog>();
    if (!dialog) return;
    dialog->approachEnded();
    if (!getIdName(&speaker).starts_with("npc_friend")) dialog->sayCurrent();
}

} // namespace game
