#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "game/components/hit/DoorHit.h"
#include "game/components/scene/SceneInteraction.h"
#include "vessa/GameSystem.h"

namespace game {

struct DoorNode : Node {
    Slot<Interaction> interaction;
    Slot<hit::Door> hit;
    Slot<SceneInteraction> sceneInteraction;
    Slot<Id> id;
    Slot<Display> display;
};

// Opens a door when the player reaches it, touches one that opens on contact, or a scene sets its `open` flag. If the
// destination does not exist, the player is released and the door can be used again.
class DoorSystem : public GameSystem<DoorNode>, public NeedsShellApi {
public:
    static constexpr char PREVIOUS_SCENE[] = "previousScene";
    DoorSystem() : GameSystem(SystemPriorities::lowest) {}

    void update(double time) override;
    // Plays the door's sound and loads its destination.
    void openDoor(Entity& door);
    // The listener on each door's `reached` signal. A scene takes a door over by removing it.
    void doorReached(Entity& interactor, Entity& door);

protected:
    virtual void loadNextScene(const DoorData& data, Callback<> onFailure);

private:
    void nodeAdded(DoorNode&) override;
    void nodeRemoved(DoorNode&) override;
    void updateNode(DoorNode&, double time) override;
    bool touchesPlayer(const DoorNode& node) const;
    void failed(const Ref<hit::Door>& door, bool unlockPlayer);

    bool openedOne_ = false; // At most one door opens per frame.
};

} // namespace game
