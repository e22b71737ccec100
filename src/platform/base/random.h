#pragma once
#include <cassert>
#include <cstdint>
#include <initializer_list>
#include <iterator>

namespace platform {

double randomUnit();            // Returns a uniform random seed in [0, 1).
void seedRandom(uint64_t seed); // Makes the sequence reproducible, for tests and scripts.

// Returns a random element of a list, which must not be empty: oneOf({"hello", "hi"}).
template <class List> auto oneOf(const List& list) {
    assert(!std::empty(list));
    return *std::next(std::begin(list), static_cast<ptrdiff_t>(randomUnit() * static_cast<double>(std::size(list))));
}
template <class T> T oneOf(std::initializer_list<T> list) { return oneOf<std::initializer_list<T>>(list); }

} // namespace platform
