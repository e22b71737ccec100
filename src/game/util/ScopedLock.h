#pragma once
// Holds the input, the avatar or the camera for as long as it exists. As a local of a story it is released when the
// story ends, whether by returning, by an exception or by being cancelled:
//
//     const auto locked = lockControls() + lockCamera(boat);

#include "game/gameNamespace.h"
#include "platform/base/Callback.h"

#include <vector>

namespace game {

class [[nodiscard]] ScopedLock {
public:
    ScopedLock() = default;
    explicit ScopedLock(Callback<> release);
    ScopedLock(ScopedLock&&) = default;
    ScopedLock& operator=(ScopedLock&& other);
    ~ScopedLock() { release(); }

    void release(); // Releases the lock early. Further calls do nothing.

    // Combines two locks into one.
    friend ScopedLock operator+(ScopedLock first, ScopedLock second);

private:
    std::vector<Callback<>> releases_;
};

} // namespace game
