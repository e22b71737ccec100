/*
 * Gives a trickster its own states, built on the general ones for characters. A run to one end
 * leads to standing, and standing to an attack once a rest is over and attacking is set; a bump, a
 * hold-up or a withdrawn permission turns the attack back into a run. The flags of the Trickster
 * component steer this from outside: foiled leads from standing to wandering, and caught leads
 * back to standing. The states also share the hazard's active flag, which outlasts a change of
 * state, so a jump or a landing finds it as the attack left it.
 */
#include "game/scenes/space/shared/Trickster.h"

#include "engine/group/Group.h"
#include "engine/util/GeomUtils.h"
#include "game/components/hit/hits.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/fsm/states/FallState.h"
#include "game/fsm/states/JumpState.h"
#include "game/fsm/states/LandState.h"
#include "game/util/EntityUtils.h"
#include "platform/base/random.h"

namespace game::space {

namespace {

constexpr std::string_view RETREAT = "retreat", ATTACK = "attack", WANDER = "wander";

// What the trickster's states add to those of other characters.
template <class Base> class TricksterState : public Base {
public:
    using Base::Base;

protected:
    Trickster& trickster() const { return *this->node->entity->template get<Trickster>(); }

    // A player who is knocked away would miss what he is told.
    bool isPolite() const {
        return TalkingEntityUtils::somebodySpeaks(*EntityUtils::getOwningGroup(this->node->entity));
    }
    bool mayAttack() const { return trickster().attacking && !isPolite(); }

    // A character without a Hazard is accepted: nothing is set, and isDangerous then answers
    // false.
    void setDangerous(bool dangerous) const {
        if (const Ref<hit::Hazard> hazard = this->node->entity->template get<hit::Hazard>()) hazard->active = dangerous;
    }
    bool isDangerous() const {
        const Ref<hit::Hazard> hazard = this->node->entity->template get<hit::Hazard>();
        return hazard && hazard->active;
    }
    // Returns once for each time that it has bumped into the player.
    bool hasBumped() const {
        const Ref<hit::Hazard> hazard = this->node->entity->template get<hit::Hazard>();
        // Reading clears the flag, so a second call in the same update would miss the bump.
        return hazard && std::exchange(hazard->collided, false);
    }

    double x() const { return this->node->motion->x; }
    // Only the horizontal distance counts, so a player on a platform right above is near as well.
    double distanceToPlayer() const { return std::abs(this->node->motionTarget->targetSpatial->x - x()); }

    void run() {
        this->setAnim(Anim::Run);
        this->moveFacingForward(CharacterMovement::GROUND);
    }
    // Swaps the player for a fixed goal at the present height. targetSpatial is left alone, so
    // distanceToPlayer still measures to the player.
    void runTo(double goal) const {
        this->node->motionTarget->useSpatial = false;
        this->node->motionTarget->setTarget({goal, this->node->motion->y});
    }
    // Returns whether something has been holding it up for a while.
    bool isStuck(double time) {
        constexpr double patience = 1;
        // A single update at walking speed or faster starts the count again, so only an unbroken
        // hold-up of more than a second counts.
        held_ = this->speed() < this->control().walkSpeed ? held_ + time : 0;
        return held_ > patience;
    }
    double held_ = 0;
};

class TricksterStand : public TricksterState<CharacterState> {
public:
    TricksterStand() : TricksterState(STAND) {}

    void start() override {
        setAnim(Anim::Stand);
        moveFacingForward(CharacterMovement::GROUND);
        node->motion->velocity.x = 0;
        // Its own place becomes the goal, so that nothing draws it onwards.
        runTo(x());
        rest_ = GeomUtils::randomInRange(4, 8);
    }
    void update(double time) override {
        constexpr double tooNear = 400;
        if (enterFirst({FALL}) || trickster().caught) return;
        if (trickster().foiled) return enter(WANDER);
        if (distanceToPlayer() < tooNear) enter(RETREAT);
        // The rest runs down only while an attack is allowed. Speech therefore pauses the
        // countdown and does not restart it.
        if (mayAttack() && (rest_ -= time) <= 0) enter(ATTACK);
    }

private:
    double rest_ = 0;
};

class TricksterRetreat : public TricksterState<CharacterState> {
public:
    TricksterRetreat() : TricksterState(RETREAT) {}

    void start() override {
        constexpr double nearEnd = 500;
        const auto& [left, right] = std::pair{trickster().left, trickster().right};
        run();
        setDangerous(false);
        // Chance decides only in the middle. Between 0 and 4800, it runs right from 300, left from
        // 4500, and either way from 2000.
        goal_ = oneOf({left, right});
        if (x() < left + nearEnd) goal_ = right;
        else if (x() > right - nearEnd) goal_ = left;
        runTo(goal_);
        held_ = 0;
    }
    void update(double time) override {
        constexpr double arrived = 20;
        setAnim(Anim::Run);
        // An obstacle ends the run like an arrival; otherwise it would push against it for ever.
        if (std::abs(goal_ - x()) < arrived || isStuck(time) || trickster().caught) return enter(STAND);
        enterFirst({FALL});
    }

private:
    double goal_ = 0;
};

class TricksterAttack : public TricksterState<CharacterState> {
public:
    TricksterAttack() : TricksterState(ATTACK) {}

    void start() override {
        run();
        setDangerous(true);
        // Undoes runTo, so that the goal moves along with the player again.
        node->motionTarget->useSpatial = true;
        held_ = 0;
    }
    void update(double time) override {
        const Rectangle& body = node->edge->rectangle;
        // Heights grow downwards, so a negative y lies above. A body 60 wide and 100 high jumps at
        // a player 150 above it and 120 to the side.
        const bool isAbove = toTarget().y < -body.height, isNear = std::abs(toTarget().x) < 3 * body.width;
        if (!mayAttack() || trickster().caught) return enter(RETREAT);
        if (isAbove && isNear) return enter(JUMP);
        // When it falls, the bump is not read here and stays for the next state that asks.
        if (!enterFirst({FALL}) && (hasBumped() || isStuck(time))) enter(RETREAT);
    }
};

class TricksterWander : public TricksterState<CharacterState> {
public:
    TricksterWander() : TricksterState(WANDER) {}

    void start() override {
        run();
        head(oneOf({true, false}));
    }
    void update(double time) override {
        constexpr double nearEnd = 60;
        setAnim(Anim::Run);
        if (trickster().caught) return enter(STAND);
        // applies only tests, whereas enterFirst would switch at once, before the hazard is off.
        // With the hazard off, the landing chooses the retreat, which leads through standing back
        // to wandering.
        if (applies(FALL)) {
            setDangerous(false);
            return enter(FALL);
        }
        if (hasBumped()) mercy_ = 6;
        mercy_ -= time;
        setDangerous(mercy_ <= 0 && !isPolite());
        untilTurn_ -= time;
        // The ends come before the timer, so that a turn by chance cannot send it further out.
        // Each turn sets a new time of one to five seconds.
        if (!headsRight_ && x() < trickster().left + nearEnd) head(true);
        else if (headsRight_ && x() > trickster().right - nearEnd) head(false);
        else if (untilTurn_ <= 0) head(node->motion->velocity.x < 0);
    }

private:
    void head(bool right) {
        headsRight_ = right;
        untilTurn_ = 1 + 4 * randomUnit();
        runTo(right ? trickster().right : trickster().left);
    }

    bool headsRight_ = false;
    double untilTurn_ = 0;
    double mercy_ = 0; // The seconds for which it hurts nobody, so that the player can get up and tap it.
};

class TricksterJump : public TricksterState<JumpState> {
public:
    void update(double time) override {
        // This may happen in mid-air. The retreat switches the hazard off at once and passes on to
        // the fall in its next update.
        if (hasBumped() || isPolite()) enter(RETREAT);
        else JumpState::update(time);
    }
};

// It runs on as soon as it has touched the ground.
class TricksterLand : public TricksterState<LandState> {
public:
    void start() override { beginLanding(); }
    void update(double) override {
        // A hazard that is still active means that an attack was under way, so the attack goes on
        // unless it has hit the player.
        if (trickster().caught) enter(STAND);
        else enter(isDangerous() && !hasBumped() ? ATTACK : RETREAT);
    }
};

} // namespace

// The entity needs its Trickster component before this call, as the retreat reads both ends when
// it starts. The state can be set only after the new ones have been created.
void unleash(Entity& trickster) {
    const Ref<FSMControl> machine = trickster.get<FSMControl>();
    machine->removeAll(); // It neither climbs nor swims, and nothing hurts it.
    FSMStateCreator::createCharacterStateSet<TricksterStand, TricksterRetreat, TricksterAttack, TricksterWander,
                                             TricksterJump, FallState, TricksterLand>(trickster);
    machine->setState(RETREAT);
}

} // namespace game::space
