#pragma once
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/Dialog.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct DialogInteractionNode : Node {
    Slot<SceneInteraction> sceneInteraction;
    Slot<Dialog> dialog;
};

// Lets a character say its current line when the player has walked up to it.
class DialogInteractionSystem : public ListIteratingSystem<DialogInteractionNode> {
public:
    DialogInteractionSystem() : ListIteratingSystem(SystemPriorities::lowest) {}
    void update(double) override {}

private:
    void nodeAdded(DialogInteractionNode&) override;
    void updateNode(DialogInteractionNode&, double) override {}
    void reached(Entity& interactor, Entity& speaker);
};

} // namespace game
