#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct SleepNode : Node {
    Slot<Spatial> spatial;
    Slot<Sleep> sleep;
    Maybe<Display> display;
    Maybe<Edge> edge;
};

// Puts entities to sleep that are off screen or belong to a paused group. An entity is awake while its position lies in
// the camera's view or its art overlaps the screen.
class SleepSystem : public ListIteratingSystem<SleepNode>, public NeedsShellApi {
public:
    SleepSystem();

private:
    void update(double time) override;
    void updateNode(SleepNode&, double time) override;
    void nodeAdded(SleepNode&) override;
    void nodeRemoved(SleepNode&) override;
    bool onScreen(const SleepNode&) const;

    const Rectangle* view_ = nullptr; // These two are valid during `update` only.
    const DisplayObject* screen_ = nullptr;
};

} // namespace game
