#pragma once
#include <memory>

namespace platform {

// A unique_ptr for a C library's handle and its release function: Owned<SDL_Surface, SDL_FreeSurface>.
template <auto release> struct Release {
    template <class T> void operator()(T* handle) const { release(handle); }
};
template <class T, auto release> using Owned = std::unique_ptr<T, Release<release>>;

} // namespace platform
