#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "game/components/hit/EntityIdList.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/Destination.h"
#include "game/gameNamespace.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct SleepNode : Node {
    Slot<Spatial> spatial;
    Slot<Sleep> sleep;
    Maybe<Display> display;
    Maybe<Edge> edge;
    Maybe<Motion> motion;
    Maybe<Destination> destination;
    Maybe<BitmapCollider> collider;
    Maybe<EntityIdList> hits;
    Maybe<hit::Zone> zone;
};

// Puts entities to sleep that are off screen or belong to a paused group. An entity is awake while its position lies in
// the camera's view or its art overlaps the screen, and until it has carried out its order. Whoever moves about off
// screen, such as the player during a look elsewhere, keeps the hits around them awake.
class SleepSystem : public ListIteratingSystem<SleepNode>, public NeedsShellApi {
public:
    SleepSystem();

private:
    void update(double time) override;
    void updateNode(SleepNode&, double time) override;
    void nodeAdded(SleepNode&) override;
    void nodeRemoved(SleepNode&) override;
    bool onScreen(const SleepNode&) const;
    void findTravellers();
    bool nearTraveller(const SleepNode&) const;

    std::vector<Rectangle> travellers_; // The surroundings, on the stage, of each collider that is awake off screen.
    const Rectangle* view_ = nullptr; // These two are valid during `update` only.
    const DisplayObject* screen_ = nullptr;
};

} // namespace game
