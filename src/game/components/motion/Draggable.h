#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/data/numbers.h"
#include "vessa/Entity.h"

namespace game {

// Makes an entity follow the pointer while it is pressed. The entity also needs a Spatial, a Display and an Interaction
// that listens for Down, Up and ReleaseOutside.
//
//     InteractionCreator::addToEntity(knob);
//     knob->add<Draggable>(Draggable::X)->dragging.add(this, &Settings::volumeChanged);
//     group->addSystem<DraggableSystem>();
class Draggable : public Component {
public:
    enum Axis : uint8_t { Both, X, Y };
    explicit Draggable(Axis axis = Both) : axis(axis) {}

    // These start and end a drag as a press and a release do. The system acts on them at its next motion step.
    void onDrag() { active = invalidate = true; }
    void onDrop() { active = endsWithPress = false, invalidate = true; }

    void destroy() override { drag.removeAll(), dragging.removeAll(), drop.removeAll(); }

    Signal<Entity&> drag, dragging, drop; // These fire at the start of a drag, at each later step, and at its end.

    Axis axis;
    // The entity's position relative to the pointer. A press measures an offset that is NaN, and a release clears both.
    double offsetX = notGiven, offsetY = notGiven;
    bool forceOffset = false; // Whether the offsets are neither measured nor cleared.
    bool forward = true;      // Whether a press brings the entity's display to the front.
    bool disable = false;     // While this is set, nothing moves and presses and releases wait.

    bool active = false;     // Whether the entity is held.
    bool invalidate = false; // Whether a press or release is waiting for the system.
    // Whether the drag ends as soon as the pointer is up, even if the release went to another object or was swallowed
    // by an input lock. It is set for drags that a real press started.
    bool endsWithPress = false;
};

} // namespace game
