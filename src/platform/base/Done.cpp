#include "platform/base/Done.h"

#include "platform/base/Error.h"
#include "platform/base/Loop.h"

namespace platform {

void DoneState::finish() {
    if (std::exchange(over_, true)) return;
    Ref<DoneState> keep(this);
    // An exception in one callback must not leave the others waiting for ever.
    for (auto& callback : std::exchange(callbacks_, {})) runTurn([&] { callback(); });
}

void DoneState::then(Callback<> callback) {
    if (over_) later(std::move(callback));
    else callbacks_.push_back(std::move(callback));
}

Done Done::nextFrame() {
    const Done done;
    later(done.finisher());
    return done;
}

DoneGuard::~DoneGuard() {
    if (!done.isOver()) later(done.finisher());
}

Callback<> DoneGuard::finisher() {
    return {this, [](Ref<DoneGuard>& guard) { guard->done.finish(); }, this};
}

} // namespace platform
