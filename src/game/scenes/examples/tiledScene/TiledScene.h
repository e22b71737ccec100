#pragma once
#include "game/scene/template/PlatformerGameScene.h"
#include "game/scenes/examples/tiledScene/TiledGroup.h"

namespace game::examples {

// Shows a building that is put together from square tiles while the game runs.
// Talk to the builder to get another one.
class TiledScene : public PlatformerGameScene {
public:
    void loaded() override;

private:
    void rebuild() { tiles_->rebuild(); }

    Weak<TiledGroup> tiles_;
};

} // namespace game::examples
