#include "platform/base/Done.h"

#include "platform/base/Loop.h"

namespace platform {

void DoneState::finish() {
    if (std::exchange(over_, true)) return;
    Ref<DoneState> keep(this);
    for (auto& callback : std::exchange(callbacks_, {})) callback();
}

void DoneState::then(Callback<> callback) {
    if (over_) later(std::move(callback));
    else callbacks_.push_back(std::move(callback));
}

} // namespace platform
