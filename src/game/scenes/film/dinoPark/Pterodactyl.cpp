/*
 * Two states steer the bird by the offset from it to its prey, measured anew in each update: one
 * sweeps to and fro above the prey, the other drops onto it. The public flag dives decides whether
 * a sweep may turn into a drop, and clearing it also breaks off a drop under way. A catch stops
 * the machine and dispatches caught, so whoever listens has to switch the machine on again.
 */
#include "game/scenes/film/dinoPark/Pterodactyl.h"

#include "game/fsm/states/MovieclipState.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/Scene.h"
#include "game/util/AudioUtils.h"
#include "game/util/facing.h"

namespace game::film {

namespace {

constexpr char FLY[] = "fly", SWOOP[] = "swoop";

class HuntingState : public MovieclipState {
public:
    using MovieclipState::MovieclipState;

protected:
    Point toPrey() const { return node->motionTarget->target() - node->spatial->position(); }
    Pterodactyl& bird() const { return *node->entity->get<Pterodactyl>(); }
};

class Flying : public HuntingState {
public:
    Flying() : HuntingState(FLY) {}

    void start() override {
        const double ahead = toPrey().x;
        // With the prey exactly above or below, the direction of the last sweep stays.
        if (ahead != 0) direction_ = ahead > 0 ? 1 : -1;
    }
    void update(double) override {
        constexpr double speed = 800, overshoot = 400, reach = 150;
        const Point prey = toPrey();
        // The bird turns once it is more than 400 past the prey: flying right, an offset of -401
        // flips it, -399 does not.
        if (prey.x * direction_ < -overshoot) direction_ = -direction_;
        node->motion->velocity.x = direction_ * speed;
        faceAlong(*node->spatial, direction_);
        hover(prey.y);
        if (bird().dives && std::abs(prey.x) <= reach && prey.y > 0) node->fsmControl->setState(SWOOP);
    }

private:
    void hover(double height) const {
        constexpr double lowest = 200, highest = 230, lift = 400;
        const bool level = height >= lowest && height <= highest;
        // Height counts downwards from the bird to the prey. At 150 it is too low and accelerates
        // by -400, upwards; between 200 and 230 a vertical limit of 0 holds it level.
        node->motion->acceleration.y = level ? 0 : height < lowest ? -lift : lift;
        node->motion->maxVelocity = {2000, level ? 0 : lift};
    }
    int direction_ = 1;
};

class Swooping : public HuntingState {
public:
    Swooping() : HuntingState(SWOOP) {}

    void start() override { AudioUtils::play(node->owningGroup->group, "effects/pterodactyl_01.mp3"); }
    void update(double) override {
        const Point prey = toPrey();
        // A dive starts within 150 but is given up beyond 300, so a prey that dodges a little does
        // not end it.
        if (!bird().dives || std::abs(prey.x) > 300 || prey.y < 0) return node->fsmControl->setState(FLY);
        faceAlong(*node->spatial, prey.x);
        node->motion->velocity.x = prey.x * 7;
        node->motion->acceleration.y = 750;
        node->motion->maxVelocity = {800, 2000};
        if (std::abs(prey.x) <= 100 && prey.y <= 60) seize();
    }

private:
    void seize() {
        node->motion->zeroMotion();
        // The state changes before the machine stops, so the hunt resumes with flying. The signal
        // comes last, or a listener that switches the machine on at once would be overruled.
        node->fsmControl->setState(FLY);
        node->fsmControl->setActive(false);
        bird().caught.dispatch();
    }
};

} // namespace

Pterodactyl& Pterodactyl::hunt(const Thing& bird, const Thing& prey) {
    Pterodactyl& hunter = *bird->add<Pterodactyl>();
    bird.stayAwake();
    bird->getOrAdd<MotionTarget>()->setTargetSpatial(prey->get<Spatial>());
    CharacterGroup::of(*sceneOf(bird))
        ->addTimelineFSM(*bird.operator->(), {.states = {make<Flying>(), make<Swooping>()}, .startState = FLY}, false);
    return hunter;
}

} // namespace game::film
