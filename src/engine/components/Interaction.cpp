/*
 * Collects input events as they arrive and announces them to the entity's signals later, when
 * dispatchEvents() is called. record() sets one bit per kind and keeps only the latest event, so
 * two clicks between calls are announced as one. The recorded bits then move to dispatched_, which
 * leaves recorded_ free for the next round.
 */
#include "engine/components/Interaction.h"

namespace engine {

void Interaction::listen(DisplayObject* object, InputKind kind) {
    Weak<DisplayObject>& source = sources_[index(kind)].object;
    // Disconnecting the old source first leaves at most one per kind. A null object just ends
    // listening.
    if (source) source->input(kind).remove(this, &Interaction::record);
    source = object;
    // While passable, the source is remembered but not connected, so that setPassable(false) can
    // connect it again.
    if (object && !passable_) object->input(kind).add(this, &Interaction::record);
    kinds_ = static_cast<uint16_t>(object ? kinds_ | bit(kind) : kinds_ & ~bit(kind));
}

void Interaction::setPassable(bool passable) {
    passable_ = passable;
    // Listening again to the same object connects or disconnects it according to the new flag. The
    // strong reference keeps it alive meanwhile.
    for (size_t kind = 0; kind < sources_.size(); ++kind)
        if (const Ref<DisplayObject> object = sources_[kind].object.get()) listen(object, static_cast<InputKind>(kind));
}

void Interaction::removeAll() {
    for (size_t kind = 0; kind < sources_.size(); ++kind) listen(nullptr, static_cast<InputKind>(kind));
    for (auto* signal : {&click, &down, &out, &over, &up, &releaseOutside, &keyDown, &keyUp}) signal->removeAll();
}

void Interaction::record(const InputEvent& event) {
    // Input during a lock is dropped, not held back for later.
    if (lock || inputLocked_) return;
    recorded_ |= bit(event.kind);
    sources_[index(event.kind)].event = event;
}

// Discards clicks and presses that are not yet dispatched; other kinds stay recorded.
void Interaction::forgetTaps() { recorded_ &= static_cast<uint16_t>(~(bit(InputKind::Click) | bit(InputKind::Down))); }

void Interaction::dispatchEvents(Entity& entity) {
    // Also runs once after the last events, to clear dispatched_ and the stored targets.
    if (!recorded_ && !dispatched_) return;
    // Exchanged before announcing, so input recorded by a listener waits for the next call.
    dispatched_ = std::exchange(recorded_, 0);
    const auto announce = [&](InputKind kind, Signal<Entity&>& signal) {
        if (happens(kind)) signal.dispatchInTurns(entity);
        else sources_[index(kind)].event.target = nullptr;
    };
    announce(InputKind::Click, click);
    announce(InputKind::Down, down);
    announce(InputKind::Out, out);
    announce(InputKind::Over, over);
    announce(InputKind::Up, up);
    announce(InputKind::ReleaseOutside, releaseOutside);
    announce(InputKind::KeyDown, keyDown);
    announce(InputKind::KeyUp, keyUp);
}

} // namespace engine
