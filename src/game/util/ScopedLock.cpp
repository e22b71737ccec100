#include "game/util/ScopedLock.h"

#include "platform/base/Error.h"

namespace game {

ScopedLock::ScopedLock(Callback<> release) { releases_.push_back(std::move(release)); }

ScopedLock& ScopedLock::operator=(ScopedLock&& other) {
    release();
    releases_.swap(other.releases_);
    return *this;
}

// Each callback gets its own turn, because no exception may leave a destructor.
void ScopedLock::release() {
    for (const Callback<>& callback : std::exchange(releases_, {})) runTurn(callback);
}

ScopedLock operator+(ScopedLock first, ScopedLock second) {
    for (Callback<>& callback : std::exchange(second.releases_, {})) first.releases_.push_back(std::move(callback));
    return first;
}

} // namespace game
