#pragma once
#include "engine/components/Interaction.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/systems/input/InputMapSystem.h"
#include "game/systems/scene/StandingRoom.h"
#include "vessa/ListIteratingSystem.h"
#include "vessa/SystemPriorities.h"

namespace game {

struct SceneInteractionNode : Node {
    Slot<SceneInteraction> sceneInteraction;
    Slot<Interaction> interaction;
};

// Walks the player to the entity that was tapped, and signals the tap and the arrival. A finger that stays down is no
// tap: it leads the player on, also if it came down on somebody.
class SceneInteractionSystem : public ListIteratingSystem<SceneInteractionNode>, public NeedsShellApi {
public:
    SceneInteractionSystem() : ListIteratingSystem(SystemPriorities::sceneInteraction) {}

    void update(double time) override;

private:
    void nodeAdded(SceneInteractionNode&) override;
    void nodeRemoved(SceneInteractionNode&) override;
    void updateNode(SceneInteractionNode&, double time) override;
    void pressed(Entity& target);
    void tapped(Entity& target);
    bool hasLedTo(const Entity& target) const;
    Entity& whoIsMeant(Entity& touched) const;
    void leadOn(double time);
    void approach(const Ref<Entity>& interactor, Entity& target, SceneInteraction& interaction);
    void arrived(Entity& interactor, const Weak<Entity>& target);

    Nodes<InputNode> inputs_{this};
    StandingRoom room_{this};
    Weak<Entity> pressed_, lastTapped_;
    double pressTime_ = 0; // The seconds since the press began, or 0.
    bool leadsOn_ = false; // The press on an entity now steers the player.
};

} // namespace game
