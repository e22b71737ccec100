#pragma once
#include "platform/base/Loop.h"

#include <chrono>

// Runs frames until something has come true; gives up after some seconds. A busy machine may need many.
template <class F> bool comesTrue(F&& condition, int seconds = 120) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        platform::Loop::pass();
        platform::Loop::rest(2);
    }
    return true;
}
