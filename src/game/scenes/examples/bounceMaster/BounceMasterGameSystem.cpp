/*
 * Runs the ball game step by step: it loads balls, moves them, counts hits and ends the game when
 * none is left. The state passes from active to started once the first ball's file has loaded, and
 * back when the game ends. Loading takes time, so each request carries the number of games ended
 * so far, and an answer from an earlier game is dropped.
 */
#include "game/scenes/examples/bounceMaster/BounceMasterGameSystem.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/Utils.h"
#include "game/util/EntityUtils.h"
#include "platform/base/random.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"

namespace game::examples {

namespace {

constexpr char BOUNCER_ID[] = "bouncer";

// Keeps the state and the display in step. A HUD without the field "hits" still counts.
void setScore(BounceMasterGameStateNode& game, int hits) {
    game.state->totalHits = hits;
    if (const auto field = game.hud->object<Container>()->child<TextField>("hits"))
        field->setText(std::to_string(hits));
}

} // namespace

void BounceMasterGameSystem::update(double time) {
    if (games_->empty()) return;
    BounceMasterGameStateNode& game = *games_->head();
    BounceMasterGameState& state = *game.state;
    if (!state.gameActive) return;

    if (!state.gameStarted) {
        // exchange() returns the old value, so only the first step requests a ball, and the later
        // ones wait until bouncerLoaded() clears the flag.
        if (std::exchange(firstBouncerLoading_, true)) return;
        setScore(game, 0);
        return requestBouncer(state);
    }
    // Tested only in a started game, since the list is also empty while the first ball loads.
    if (bouncers_->empty()) return endGame(state);
    // requestBouncer() resets the wait at once, so a slow load does not cause a request in each
    // step.
    if ((state.addNewBouncerWait -= time) < 0) requestBouncer(state);
    for (BouncerNode& node : bouncers_) updateBouncer(node, game);
}

void BounceMasterGameSystem::endGame(BounceMasterGameState& state) {
    state.gameActive = state.gameStarted = false;
    // Outdates the loads still under way: a ball requested at count 2 is refused once the count is
    // 3.
    ++gamesEnded_;
    state.gameOver.dispatch();
}

void BounceMasterGameSystem::requestBouncer(BounceMasterGameState& state) {
    state.addNewBouncerWait = NEW_BOUNCER_WAIT;
    ShellApi& shellApi = *owner_->shellApi;
    shellApi.loadFile(shellApi.assetPrefix() + "scenes/examples/standaloneMotion/ball2.swf",
                      {this, &BounceMasterGameSystem::bouncerLoaded, gamesEnded_});
}

// Without art the game starts all the same, and ends in its next step.
void BounceMasterGameSystem::bouncerLoaded(const Ref<Clip>& art, int game) {
    if (game != gamesEnded_ || games_->empty()) return;
    games_->head()->state->gameStarted = true;
    firstBouncerLoading_ = false;
    if (!art) return;

    const double speed = Utils::randInRange(100, 600);
    const bool fromRight = randomUnit() > 0.5;
    // Faster balls are larger: speed 300 gives a scale of 1.5, and 600 gives 2. The width is read
    // afterwards, so the radius includes the scale.
    art->setScale(1 + speed / 600);
    art->setPosition({fromRight ? area_.x : 0, 0});
    const double radius = art->width() / 2;

    const Ref<Entity> ball = EntityUtils::createMovingEntity(owner_.get(), art, container_);
    const Ref<Motion> motion = ball->get<Motion>();
    // The ball enters at the top of one side and heads for the other.
    motion->velocity = {fromRight ? -speed : speed, 0};
    motion->acceleration = {0, 800};
    motion->maxVelocity = {800, 800};
    ball->add<Id>(BOUNCER_ID);
    ball->add<Bouncer>();
    ball->add<Edge>(-radius, -radius, 2 * radius, 2 * radius)->rectangle = {};
    ball->add<ProximityHit>(radius, radius);
    ball->add<MotionBounds>(Rectangle{0, 0, area_.x, area_.y});
}

void BounceMasterGameSystem::updateBouncer(BouncerNode& node, BounceMasterGameStateNode& game) {
    Motion& motion = *node.motion;
    // Only a falling ball bounces. The bounce sends it upwards, so the same contact is not counted
    // again in the next step. Hits between balls are left out by their shared id.
    if (node.hit->isHit && motion.velocity.y > 0 && node.hit->colliderId != BOUNCER_ID) {
        motion.y = node.hit->colliderY + node.edge->rectangle.y;
        motion.velocity.y = -1000;
        setScore(game, game.state->totalHits + 1);
    }
    const MotionBounds& bounds = *node.motionBounds;
    // A ball that leaves through the bottom is lost. When the last one goes, update() finds the
    // list empty and ends the game.
    if (bounds.bottom) return owner_->removeEntity(node.entity);
    if (bounds.top) motion.velocity.y = std::abs(motion.velocity.y);
    // Sets the direction instead of flipping it, so a ball that still touches the left edge in the
    // next step is not sent back out: -300 becomes 300 and stays 300.
    if (bounds.left) motion.velocity.x = std::abs(motion.velocity.x);
    else if (bounds.right) motion.velocity.x = -std::abs(motion.velocity.x);
    motion.rotationVelocity = motion.velocity.x;
}

} // namespace game::examples
