#pragma once
#include "engine/group/Element.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"

namespace game {

// A piece of user interface that is not an entity. It gets pointer events straight from the display tree, outside the
// engine's update, so it works inside other art such as an item card. Its group destroys it.
class UIElement : public Element {
public:
    Ref<Container> displayObject;

    using PointerSignal = Signal<const InputEvent&, UIElement&>;
    PointerSignal down, up, click, over, out; // Only those that the element listens for are dispatched.

    void listen(InputKind kind); // Forwards one of these five kinds from the display object to its signal.
    bool listens(InputKind kind) const;
    PointerSignal& signalFor(InputKind kind);

    void removeSignals();
    void destroy() override; // Also takes the display object off the screen.

private:
    void forward(const InputEvent& event);
    std::vector<InputKind> kinds_;
};

} // namespace game
