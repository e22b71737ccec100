#pragma once
#include "game/scene/template/GameScene.h"

namespace game {

// The template of the side-view scenes in which the player walks, jumps and climbs. It adds the walking systems and the
// scene's user interface to GameScene.
class PlatformerGameScene : public GameScene {
public:
    PlatformerGameScene() { defaultCursor = "navigationArrow"; }

protected:
    void addGroups() override;
    void addBaseSystems() override;
    // Adds the scene's user interface, whose parts that move with the scene go into `cameraLayer`.
    virtual void addUI(Container* cameraLayer);

private:
    void buildGroups();
};

} // namespace game
