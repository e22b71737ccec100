#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/scene/interaction/Ladders.h"
#include "game/scene/interaction/StandingRoom.h"
#include "vessa/ListIteratingSystem.h"
#include "vessa/SystemPriorities.h"

namespace game {

struct SceneInteractionNode : Node {
    Slot<SceneInteraction> sceneInteraction;
    Slot<Interaction> interaction;
};

// Walks the player to the entity that was tapped, and signals the tap and the arrival. What counts as a tap is for the
// PressSystem to say.
class SceneInteractionSystem : public ListIteratingSystem<SceneInteractionNode>, public NeedsShellApi {
public:
    SceneInteractionSystem() : ListIteratingSystem(SystemPriorities::sceneInteraction) {}

    void update(double time) override;

private:
    void nodeRemoved(SceneInteractionNode&) override;
    void updateNode(SceneInteractionNode&, double time) override;
    void approach(const Ref<Entity>& interactor, Entity& target, SceneInteraction& interaction);
    void climbed(const Weak<Entity>& interactor, const Weak<Entity>& target, const Weak<Entity>& ladder);
    void arrived(Entity& interactor, const Weak<Entity>& target);

    StandingRoom room_{this};
    Ladders ladders_{this};
    // What the player was sent to in mid-air. Only when he has landed it shows whether he needs a ladder.
    Weak<Entity> leapsTo_;
};

} // namespace game
