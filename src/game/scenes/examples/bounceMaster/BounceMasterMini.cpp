/*
 * Loads one clip file, shows it as the scene and runs the catching game on it. The clip supplies
 * the controls and the paddle, while the balls fly in the scene's own container. The paddle
 * follows the input entity.
 */
#include "game/scenes/examples/bounceMaster/BounceMasterMini.h"

#include "engine/ShellApi.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/scenes/examples/bounceMaster/BounceMasterGroup.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "platform/display/Clip.h"

namespace game::examples {

void BounceMasterMini::load() { loadFiles({"minigame.swf"}).then(this, &BounceMasterMini::loaded); }

void BounceMasterMini::loaded() {
    Scene::loaded();
    const Ref<Clip> screen = getAsset("minigame.swf").clip();
    // Without the clip there are no controls to hand on, so neither the systems nor the game are
    // added.
    if (!screen) return;
    groupContainer->add(screen);

    addSystem<FollowTargetSystem>(SystemPriorities::move);
    addSystem<RenderSystem>(SystemPriorities::render);
    addSystem<MotionSystem>(SystemPriorities::move);
    addSystem<PositionSmoothingSystem>(SystemPriorities::preRender);
    addSystem<BoundsCheckSystem>(SystemPriorities::resolveCollisions);
    addSystem<InteractionSystem>(SystemPriorities::update);

    // A ball is lost only when it has left the view.
    const auto game = addChildGroup(make<BounceMasterGroup>());
    // A view 640 high gives an area that ends at 740.
    game->setupGroup(groupContainer, *screen, {shellApi->viewportWidth, shellApi->viewportHeight + 100});
    game->createCatcher(screen->child<Clip>("paddle"), shellApi->inputEntity);
    shellApi->setDefaultCursor("target");
}

} // namespace game::examples
