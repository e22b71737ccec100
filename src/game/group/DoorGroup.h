#pragma once
#include "engine/group/Group.h"
#include "game/data/scene/DoorData.h"
#include "platform/data/Xml.h"

namespace platform {
class Container;
}

namespace game {

class AudioGroup;

// Turns a scene's "doors.xml" into door entities, one for each clip of the hit layer that the file names. The entities
// belong to the scene.
class DoorGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "doorGroup";
    using Variants = Map<Ref<DoorData>>; // One door's data, keyed by event.
    DoorGroup();
    ~DoorGroup() override;

    // The hit container and the audio group may be null.
    void setupScene(Group* scene, const Xml& doors, Container* hitContainer, AudioGroup* audioGroup);
    void addDoors(const Xml& doors);
    // Creates the door, or hides its clip if no variant applies yet. `event` is the announcement that makes it appear.
    void addDoor(const Variants& variants, const std::string& event = "");
    // Redirects each door that leads into a connecting scene to where that scene leads on.
    void removeConnectingSceneDoors();
    void destroy() override;

    bool useConnectingScenes = true; // Applies the redirections that the previous scene's door handed over.

protected:
    virtual void addSystems(Group& scene);

private:
    void eventTriggered(const std::string& event);
    void inheritSceneSound(const std::string& doorId) const;
    void applyIncomingDoors();
    DoorData* currentData(const std::string& doorId) const;

    Ref<Container> hitContainer_;
    Ref<AudioGroup> audioGroup_;
    Map<Variants> doors_;
};

} // namespace game
