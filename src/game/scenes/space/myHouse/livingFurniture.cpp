/*
 * Drives each piece with three states that share its BounceWander. Standing chooses the next
 * target, walking heads for it, and jumping takes over where the way is too steep. enliven() adds
 * the components that the states read, followPath() merely sets a flag that makes them turn from
 * wandering to the path, and calm() takes everything off again. The path is used up on the way, so
 * a piece can follow it once.
 */
#include "game/scenes/space/myHouse/livingFurniture.h"

#include "engine/util/Utils.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/BounceWander.h"
#include "game/fsm/states/MovieclipState.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/Scene.h"
#include "game/systems/motion/BounceWanderSystem.h"
#include "game/util/MotionUtils.h"
#include "game/util/facing.h"

namespace game::space {

namespace {

// Per second. The speed is also the limit across that enliven() sets.
constexpr double speed = 200, gravity = 1200;

// The states look at the simulated position rather than the drawn one, so that a piece takes the same way at every
// frame rate. It is interpolated between the steps, and the BounceWanderSystem rocks it.
class FurnitureState : public MovieclipState {
public:
    using MovieclipState::MovieclipState;

protected:
    BounceWander& wander() const { return *node->entity->get<BounceWander>(); }
    Point position() const { return {node->motion->x, node->motion->y}; }
    // A negative y means that the target is higher up.
    Point toTarget() const { return node->motionTarget->target() - position(); }
    bool lands() const { return node->platformCollider && node->platformCollider->isHit; }

    // A piece that no longer gets nearer to its point is put there.
    void rescueIfLost(double time) {
        // In seconds. A step counts as progress when it brings the piece more than 1 nearer than
        // it has been. Walking and jumping keep separate counts, as each state is an object of its
        // own.
        constexpr double patience = 5;
        const double distance = toTarget().length();
        // A new target starts the count afresh, or the nearest distance to the old one would make
        // the piece look lost at once.
        if (node->motionTarget->target() != goal_) goal_ = node->motionTarget->target(), nearest_ = distance, lost_ = 0;
        lost_ = distance < nearest_ - 1 ? 0 : lost_ + time;
        nearest_ = std::min(nearest_, distance);
        if (lost_ < patience) return;
        lost_ = 0;
        node->spatial->setPosition(goal_);
        // Standing takes the next point, so the piece goes on as if it had arrived by itself.
        node->fsmControl->setState(STAND);
    }

private:
    Point goal_;
    double nearest_ = 0, lost_ = 0;
};

class FurnitureStandState : public FurnitureState {
public:
    FurnitureStandState() : FurnitureState(STAND) {}

    void start() override {
        node->motion->zeroMotion();
        wander().remainingWaitTime = Utils::randNumInRange(wander().minTimeToWait, wander().maxTimeToWait);
    }
    void update(double time) override {
        BounceWander& wander = this->wander();
        if (wander.followingPath) {
            wander.wandering = false;
            // It stays in this state and reports again at each update, which is why followPath()
            // listens just once.
            if (wander.path.empty()) return wander.reachedFinal.dispatchInTurns(*node->entity);
            node->motionTarget->setTarget(wander.path.front());
            // Each point is removed when the piece sets out for it, so an empty path means that
            // the last one has been reached. The bath stands three times: for its first point, for
            // its second, and to report.
            wander.path.erase(wander.path.begin());
        } else if ((wander.remainingWaitTime -= time) > 0) {
            return;
        } else {
            wander.wandering = true;
            // Measured from where it first stood and not from where it is now, so the piece
            // doesn't drift away. With a range of 150 it stays within 150 on either side.
            const double offset = Utils::randNumInRange(-wander.rangeX, wander.rangeX);
            node->motionTarget->setTarget({wander.initX + offset, position().y});
        }
        node->fsmControl->setState(WALK);
    }
};

class FurnitureWalkState : public FurnitureState {
public:
    FurnitureWalkState() : FurnitureState(WALK) {}

    void start() override {
        node->motion->velocity.x = toTarget().x < 0 ? -speed : speed;
        directionByVelocity();
    }
    void update(double time) override {
        BounceWander& wander = this->wander();
        const Point ahead = toTarget();
        const double direction = node->motion->velocity.x;
        // Set again here because a jump leaves its own, weaker pull of 900 behind.
        node->motion->acceleration.y = gravity;
        if (!wander.wandering) {
            if (node->fsmControl->check(JUMP)) return node->fsmControl->setState(JUMP);
            if (std::abs(ahead.x) < 20 && std::abs(ahead.y) < 30) return node->fsmControl->setState(STAND);
            // Wandering ends when the target lies behind the piece: 10 to the left while it goes
            // right gives -10 * 200 < 0. It also ends when a path is wanted, so that standing can
            // take the first point.
            rescueIfLost(time);
        } else if (wander.followingPath || (wander.rangeX > 0 && ahead.x * direction < 0)) {
            node->fsmControl->setState(STAND);
        }
    }
};

class FurnitureJumpState : public FurnitureState {
public:
    FurnitureJumpState() : FurnitureState(JUMP) {}

    bool check() override {
        constexpr double step = 40, steepness = 0.5;
        const Point ahead = toTarget();
        // From (2200, 1143) to (2400, 1080) the cupboard has to rise 63, which is more than 40 but
        // less than half of the 200 across. So it walks until fewer than 126 are left, and then
        // jumps.
        return -ahead.y > step && -ahead.y > steepness * std::abs(ahead.x);
    }
    void start() override {
        constexpr double power = 900;
        const Point ahead = toTarget();
        // From (3215, 1230) to (3082, 1125) the chair has -133 across and -105 up. That gives
        // -0.22 and -1.17, the second of which is cut to -1, so it takes off with about (-200,
        // -900). Even a low jump gets a lift of 0.33.
        const double across = ahead.x / 600, up = std::min(ahead.y / 90, -std::abs(across));
        node->motion->velocity = {power * std::clamp(across, -0.365, 0.365), power * std::clamp(up, -1.0, -0.33)};
        node->motion->acceleration.y = power;
        directionByVelocity();
        launched_ = false;
    }
    void update(double time) override {
        // The first update is skipped, as the piece may still be touching the ground from which it
        // jumps.
        if (!std::exchange(launched_, true)) return;
        // A platform that it touches while still rising doesn't end the jump.
        if (node->motion->velocity.y >= 0 && lands()) node->fsmControl->setState(WALK);
        else rescueIfLost(time);
    }

private:
    bool launched_ = false;
};

} // namespace

void enliven(Scene* scene, const Thing& piece, const FurnitureHabits& habits) {
    if (!piece) return;
    Entity& entity = *piece.operator->();
    entity.add<Edge>(piece.art()->localBounds().box());
    entity.getOrAdd<Motion>()->maxVelocity = {speed, 400};
    // The wander uses up a path of its own. The one in the habits stays whole, and the scene still
    // reads the piece's place from it.
    entity.add<BounceWander>(habits.range, habits.path);
    scene->addSystem<BounceWanderSystem>();
    piece.solid();
    CharacterGroup::of(*scene)->addTimelineFSM(
        entity, {.states = {make<FurnitureStandState>(), make<FurnitureWalkState>(), make<FurnitureJumpState>()}});
    entity.remove<HazardCollider>();
    piece.stayAwake();
}

Done followPath(const Thing& piece) {
    const Done arrived;
    const Ref<BounceWander> wander = piece ? piece->get<BounceWander>() : nullptr;
    // Without a living piece there is nothing to wait for, and whoever awaits this goes on in the
    // next frame.
    if (!wander) return Done::nextFrame();
    const auto finish = [](Entity&, Done& arrived) { arrived.finish(); };
    wander->reachedFinal.addOnce(wander.get(), finish, arrived);
    wander->followingPath = true;
    return arrived;
}

void calm(const Thing& piece) {
    if (!piece) return;
    // Goes first, because the states use the BounceWander without asking whether it is there.
    CharacterGroup::removeFSM(*piece.operator->());
    piece->remove<BounceWander>();
    piece->remove<Motion>();
    // The piece may have been caught in the middle of rocking.
    piece.setRotation(0);
}

} // namespace game::space
