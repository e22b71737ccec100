#pragma once
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

namespace game {

// The state of the scene's single pointer, a finger or the mouse. Events between two frames are buffered and applied in
// the next frame in which input is unlocked.
class Input : public Component {
public:
    void addInput(Container* container); // Starts listening to pointer events on the container.
    void removeAllSignals();
    void destroy() override { removeAllSignals(); }

    Signal<Input&> inputDown, inputUp;
    bool inputActive = false;  // True while the pointer is held down.
    bool lockInput = false;    // Blocks the pointer, and every Interaction with it.
    bool lockPosition = false; // Freezes `target` and `offscreen`.
    Point target;              // The pointer's position in the container's coordinates.
    bool offscreen = false;    // True when there is no pointer.

    // --- ScopedLocks. A popup pauses the stories that hold them, so it suspends their locks until it has gone.
    int scopedLocks = 0;
    void addScopedLock(bool holderIsPaused); // A story may still get here just after a popup has paused its group.
    void releaseScopedLock();
    void suspendScopedLocks();
    void resumeScopedLocks();

    // Locks or unlocks the pointer. A press that is in progress is no tap any more, but if it is still held when the
    // lock ends, it leads the player again.
    void setLocked(bool lock, bool freezePosition = false);
    // Something has come between the player and the scene: a lock or a popup. Taps of before are not carried out later.
    void interrupt();
    int interruptions = 0;

    // The most recent pointer event, and whether it has yet to be applied.
    bool inputStateDown = false, inputStateChange = false;
    bool pressBegan = false;    // Since the last frame. It may have ended already.
    double pressAge = notGiven; // The seconds since the frame in which the latest press began. Pauses count, too.
    void handleInputDown() {
        buffer(true);
        pressBegan = !lockInput;
    }
    void handleInputUp() { buffer(false); }

    const Ref<Container>& container() const { return container_; }

private:
    void buffer(bool down) {
        inputStateDown = down;
        inputStateChange = true;
    }
    Ref<Container> container_;
    int suspensions_ = 0, suspendedLocks_ = 0;
};

} // namespace game
