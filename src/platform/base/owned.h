#pragma once
#include <memory>

namespace platform {

// What a C library gave, and the function that takes it back: Owned<SDL_Surface, SDL_FreeSurface>
template <auto release> struct Release {
    template <class T> void operator()(T* thing) const { release(thing); }
};
template <class T, auto release> using Owned = std::unique_ptr<T, Release<release>>;

} // namespace platform
