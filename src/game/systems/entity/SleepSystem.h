#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/components/entity/Sleep.h"
#include "game/components/motion/Edge.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct SleepNode : Node {
    Slot<Spatial> spatial;
    Slot<Sleep> sleep;
    Maybe<Display> display;
    Maybe<Edge> edge;
};

// Puts to sleep what is off screen, and what belongs to a paused group.
class SleepSystem : public ListIteratingSystem<SleepNode> {
public:
    SleepSystem();

    // An entity is awake while its place lies in the view or its art shows on the screen.
    void setView(Object* owner, const Rectangle& view); // of the scene; a field of the owner, read at each run
    void setScreen(DisplayObject* screen) { screen_ = screen; }

    void update(double time) override;

private:
    void updateNode(SleepNode&, double time) override;
    void nodeAdded(SleepNode&) override;
    void nodeRemoved(SleepNode&) override;
    bool onScreen(const SleepNode&) const;

    Weak<Object> viewOwner_;
    const Rectangle* view_ = nullptr;
    Weak<DisplayObject> screen_;
};

} // namespace game
