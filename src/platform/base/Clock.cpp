#include "platform/base/Clock.h"

#include <chrono>

namespace platform {

namespace {
int64_t passed() {
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    return duration_cast<milliseconds>(steady_clock::now() - start).count();
}
int64_t shift = 0; // what stepping added to the real time
int64_t heldAt = -1;
} // namespace

int64_t Clock::milliseconds() { return heldAt >= 0 ? heldAt : passed() + shift; }

int64_t Clock::sinceEpoch() {
    using namespace std::chrono;
    static const int64_t start =
        duration_cast<std::chrono::milliseconds>(system_clock::now().time_since_epoch()).count() - passed();
    return start + milliseconds();
}

void Clock::hold() { heldAt = milliseconds(); }
void Clock::step(int64_t milliseconds) { (heldAt >= 0 ? heldAt : shift) += milliseconds; }
void Clock::release() {
    if (heldAt < 0) return;
    shift = heldAt - passed();
    heldAt = -1;
}

} // namespace platform
