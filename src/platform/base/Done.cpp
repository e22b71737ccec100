#include "platform/base/Done.h"

#include "platform/base/Loop.h"

namespace platform {

void Happening::finish() {
    if (std::exchange(over_, true)) return;
    Ref<Happening> keep(this);
    for (auto& deed : std::exchange(next_, {})) deed();
}

void Happening::then(Callback<> deed) {
    if (over_) later(std::move(deed));
    else next_.push_back(std::move(deed));
}

} // namespace platform
