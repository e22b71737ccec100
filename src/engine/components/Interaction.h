#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

#include <array>

namespace engine {

// What the pointer and the keys do to an entity. It is told once a frame, click before down before up, and not while
// the scene's input is locked.
//
//     InteractionCreator::addToEntity(door)->click.add(this, &Street::knock);
class Interaction : public Component {
public:
    Signal<Entity&> click, down, out, over, up, releaseOutside, keyDown, keyUp;

    bool lock = false; // by hand; it stays when the scene's input is free again

    // What is told now, until the next frame.
    bool happens(InputKind kind) const { return told_ & bit(kind); }
    const InputEvent& event(InputKind kind) const { return heard_[index(kind)].event; }
    uint32_t keyIsDown() const { return happens(InputKind::KeyDown) ? event(InputKind::KeyDown).key : 0; }
    uint32_t keyIsUp() const { return happens(InputKind::KeyUp) ? event(InputKind::KeyUp).key : 0; }

    void listen(DisplayObject*, InputKind); // there, and no longer where it did
    bool listens(InputKind kind) const { return kinds_ & bit(kind); }
    void removeAll(); // every listener, its own and others'
    void destroy() override { removeAll(); }

    void follow(bool inputLocked) { inputLocked_ = inputLocked; }
    void tell(Entity&);

private:
    static constexpr size_t index(InputKind kind) { return static_cast<size_t>(kind); }
    static constexpr uint16_t bit(InputKind kind) { return static_cast<uint16_t>(1 << index(kind)); }
    void record(const InputEvent&);

    struct Heard {
        Weak<DisplayObject> at;
        InputEvent event;
    };
    std::array<Heard, 9> heard_;
    uint16_t kinds_ = 0, recorded_ = 0, told_ = 0; // a bit for each kind
    bool inputLocked_ = false;
};

} // namespace engine
