/*
 * Replaces the global operator new and delete with malloc and free, and counts per thread how
 * often new is called, failing calls included.
 */
#include "allocations.h"

#include "platform/input/device.h"

#include <cstdlib>
#include <new>

[[maybe_unused]] static const bool tuned = (platform::tuneAllocator(), true); // As in the game.

static thread_local int64_t count = 0;

int64_t allocations() { return count; }

void* operator new(size_t size) {
    ++count;
    if (void* room = std::malloc(size)) return room;
    throw std::bad_alloc();
}
void operator delete(void* room) noexcept { std::free(room); }
void operator delete(void* room, size_t) noexcept { std::free(room); }
