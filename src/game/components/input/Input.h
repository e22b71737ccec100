#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

namespace game {

// The scene's one pointer: finger or mouse. What happens between two frames is noted, and counts from the next frame in
// which the input is free.
class Input : public Component {
public:
    void addInput(Container*); // hears the pointer there
    void removeAllSignals();
    void destroy() override { removeAllSignals(); }

    Signal<Input&> inputDown, inputUp;
    bool inputActive = false;  // it is held
    bool lockInput = false;    // and every Interaction with it
    bool lockPosition = false; // `target` and `offscreen` stay
    Point target;              // where it is, in the container
    bool offscreen = false;    // there is none

    // As it happened last, and whether that is still to be applied.
    bool inputStateDown = false, inputStateChange = false;
    void handleInputDown() { note(true); }
    void handleInputUp() { note(false); }

    const Ref<Container>& container() const { return container_; }

private:
    void note(bool down) {
        inputStateDown = down;
        inputStateChange = true;
    }
    Ref<Container> container_;
};

} // namespace game
