/*
 * Estimates the server's clock between its messages by adding the local time that has passed since
 * the last valid one to the time it carried.
 */
#include "game/multiplayer/SceneClock.h"

#include "game/multiplayer/protocol.h"
#include "platform/base/Clock.h"
#include "platform/base/trace.h"
#include "platform/net/KeyedObject.h"

namespace game {

void SceneClock::set(const KeyedObject& clockMessage) {
    constexpr int64_t maxTime = int64_t{1} << 62; // Leaves room for sums.
    constexpr int32_t maxPeriod = 10'000;
    // A missing field becomes -1, which the range check refuses, so no member changes until both
    // values have passed.
    const int64_t time = clockMessage.getLong(protocol::TIMESTAMP_SCENE_CLOCK).value_or(-1);
    const int32_t period = clockMessage.getInt(protocol::UPDATE_FREQUENCY).value_or(-1);
    if (time < 0 || time > maxTime || period < 0 || period > maxPeriod)
        return trace("SceneClock :: malformed clock message {}", clockMessage.toString());
    *this = {.startTime = Clock::milliseconds(), .joinTime = time, .updateFrequency = period};
}

// If the message said 5000 and 120 ms have passed here since, the result is 5120.
int64_t SceneClock::now() const { return Clock::milliseconds() - startTime + joinTime; }

KeyedObject& SceneClock::stamp(KeyedObject& packet) const {
    return packet.putLong(protocol::TIMESTAMP_PLAYERUPDATE_SENT, now());
}

} // namespace game
