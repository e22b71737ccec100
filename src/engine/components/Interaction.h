#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

#include <array>

namespace engine {

// Pointer and key input for an entity. Events are recorded as they arrive and dispatched once per frame, in the order
// click, down, up. Nothing is recorded while the scene's input is locked.
//
//     InteractionCreator::addToEntity(door)->click.add(this, &Street::knock);
class Interaction : public Component {
public:
    Signal<Entity&> click, down, out, over, up, releaseOutside, keyDown, keyUp;

    bool lock = false; // A manual lock, independent of the scene's input lock.
    // Lets the pointer through to what lies behind, as if the entity were not there. A lock alone does not.
    void setPassable(bool passable);
    bool passable() const { return passable_; }

    // The events that were dispatched in this frame.
    bool happens(InputKind kind) const { return dispatched_ & bit(kind); }
    const InputEvent& event(InputKind kind) const { return sources_[index(kind)].event; }
    uint32_t keyIsDown() const { return happens(InputKind::KeyDown) ? event(InputKind::KeyDown).key : 0; }
    uint32_t keyIsUp() const { return happens(InputKind::KeyUp) ? event(InputKind::KeyUp).key : 0; }

    void listen(DisplayObject*, InputKind); // Listens on this object in place of the previous one.
    bool listens(InputKind kind) const { return kinds_ & bit(kind); }
    void removeAll(); // Stops listening for input and clears all signals.
    void destroy() override { removeAll(); }

    void setInputLocked(bool inputLocked) { inputLocked_ = inputLocked; }
    void dispatchEvents(Entity& entity);
    void forgetTaps(); // Drops those that have not been dispatched yet.

private:
    static constexpr size_t index(InputKind kind) { return static_cast<size_t>(kind); }
    static constexpr uint16_t bit(InputKind kind) { return static_cast<uint16_t>(1 << index(kind)); }
    void record(const InputEvent&);

    struct Source {
        Weak<DisplayObject> object;
        InputEvent event;
    };
    std::array<Source, 9> sources_;
    uint16_t kinds_ = 0, recorded_ = 0, dispatched_ = 0; // Bit sets indexed by InputKind.
    bool inputLocked_ = false, passable_ = false;
};

} // namespace engine
