#pragma once
#include "game/names.h"
#include "platform/data/classes.h"

namespace game {

// The scenes, which data files and the players' profiles name.
void enterScenes();

// Each scene enters itself: void enterStreet() { enterScene<Street>("game.scenes.family.street.Street"); }
template <class S> void enterScene(std::string_view name) {
    if (!classOf<S>.data) ClassOf<S>().named(name).kind(Kind::Scene);
}

} // namespace game
