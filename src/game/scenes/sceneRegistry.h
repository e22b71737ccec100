#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

namespace game {

// Registers the scenes, popups and events classes of all islands under the names by which data files and profiles refer
// to them. The build generates this function from the folders (cmake/scenes.cmake): "family/street/Street.h" must
// declare game::family::Street, which becomes "game.scenes.family.street.Street".
void registerScenes();

// Registers one class of an island, if data may name it: that is, if it or a base has a `classKind` other than None,
// and it is no base itself, whose constructor is protected. A class with fields that data sets describes itself.
template <class T> void registerIslandClass(std::string_view name) {
    if constexpr (requires(ClassOf<T> & c) { describe(c); }) registerClasses<T>();
    else if constexpr (requires { T::classKind; })
        if constexpr (T::classKind != Kind::None && std::is_default_constructible_v<T>)
            if (!classOf<T>.data) ClassOf<T>().named(name).kind(T::classKind);
}

} // namespace game
