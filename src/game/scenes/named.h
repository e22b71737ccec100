#pragma once

namespace game {

// The scenes, which data files and the players' profiles name.
void enterScenes();

} // namespace game
