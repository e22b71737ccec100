/*
 * Runs the catching game inside a group. setupGroup adds the hit and rule systems and one entity
 * holding the game state. The start button sets gameActive on that state and hides itself, and the
 * gameOver signal brings it back. setupGroup must run before startGame, which finds the state
 * entity by its id.
 */
#include "game/scenes/examples/bounceMaster/BounceMasterGroup.h"

#include "engine/components/Id.h"
#include "game/scenes/examples/ExampleScene.h"
#include "game/scenes/examples/bounceMaster/BounceMasterGameSystem.h"
#include "game/systems/hit/ProximityHitSystem.h"
#include "game/util/EntityUtils.h"

namespace game::examples {

void BounceMasterGroup::setupGroup(Container* container, const Container& controls, Point area) {
    addSystem<ProximityHitSystem>();
    addSystem(make<BounceMasterGameSystem>(this, container, area));

    const Ref<Entity> game = EntityUtils::createDisplayEntity(this, controls.child<Clip>("hud"));
    game->add<Id>(STATE_ID);
    game->add<BounceMasterGameState>()->gameOver.add(this, &BounceMasterGroup::showStartButton, true);
    startButton_ =
        addLabelledButton(*this, controls, "startGameButton", "Start Game", {this, &BounceMasterGroup::startGame});
}

void BounceMasterGroup::createCatcher(DisplayObject* paddle, const Ref<Entity>& target) {
    const Ref<Entity> catcher = EntityUtils::createSpatialEntity(this, paddle);
    catcher->add<Id>("catcher");
    EntityUtils::followTarget(catcher, target, {.y = false});
    // Without a paddle there is no size to take, so the entity gets no ProximityHit. A paddle of
    // 120 by 30 gives half sizes of 60 and 15.
    if (paddle) makeCatcher(catcher, {paddle->width() / 2, paddle->height() / 2});
}

void BounceMasterGroup::makeCatcher(const Ref<Entity>& entity, Point halfSize) {
    entity->add<ProximityHit>(halfSize.x, halfSize.y);
}

void BounceMasterGroup::startGame() {
    showStartButton(false);
    getEntityById(STATE_ID)->get<BounceMasterGameState>()->gameActive = true;
}

void BounceMasterGroup::showStartButton(bool show) { EntityUtils::visible(startButton_, show, true); }

} // namespace game::examples
