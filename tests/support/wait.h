#pragma once
#include "platform/base/Loop.h"

#include <chrono>

// Runs the event loop until the condition holds. The timeout is generous, because the machine may be busy.
template <class F> bool waitUntil(F&& condition, int seconds = 120) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        platform::Loop::pass();
        platform::Loop::idle(2);
    }
    return true;
}
