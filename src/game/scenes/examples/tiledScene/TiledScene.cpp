/*
 * Sets up the tiled building in the hit container and rebuilds it at each "talkedToNPC".
 */
#include "game/scenes/examples/tiledScene/TiledScene.h"

namespace game::examples {

void TiledScene::loaded() {
    PlatformerGameScene::loaded();
    tiles_ = addChildGroup(make<TiledGroup>());
    tiles_->setupGroup(*hitContainer());
    on("talkedToNPC", &TiledScene::rebuild);
}

} // namespace game::examples
