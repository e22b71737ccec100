/*
 * Takes game data only while none is held, so a null leaves the place open.
 */
#include "game/managers/IIslandManager.h"

#include "game/data/game/GameData.h"

namespace game {

void IIslandManager::setGameData(Ref<GameData> data) {
    if (!gameData_) gameData_ = std::move(data);
}

} // namespace game
