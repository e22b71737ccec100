/*
 * Lets a movie clip follow its target with two states. Standing waits until the target is farther
 * than the set distance, and Walking moves until it is near enough. Both turn the clip to the
 * target on each update, and each entry resets its horizontal speed.
 */
#include "game/fsm/states/ClipWalker.h"

#include "game/util/facing.h"

namespace game {

namespace {

constexpr double gravity = 700;

class WalkerState : public MovieclipState {
public:
    WalkerState(std::string_view type, const ClipWalker& options) : MovieclipState(type), options_(options) {}

    void start() override {
        setLabel(type);
        node->motion->velocity.x = 0;
        node->motion->acceleration = {0, gravity};
    }

protected:
    double turnToTarget() const { // Returns how far to the right the target is.
        const double ahead = node->motionTarget->target().x - node->spatial->x;
        // The sign is swapped for clips with facesRight, so that one faceAlong() serves artwork
        // drawn either way.
        faceAlong(*node->spatial, options_.facesRight ? -ahead : ahead);
        return ahead;
    }
    // A copy, so the states do not depend on the ClipWalker that made them.
    const ClipWalker options_;
};

class Standing : public WalkerState {
public:
    explicit Standing(const ClipWalker& options) : WalkerState(STAND, options) {}
    void update(double) override {
        if (std::abs(turnToTarget()) > options_.distance) node->fsmControl->setState(WALK);
    }
};

// It comes close once, and then keeps its distance.
class Walking : public WalkerState {
public:
    explicit Walking(const ClipWalker& options) : WalkerState(WALK, options), stopsAt_(options.distance / 3) {}
    void update(double) override {
        const double ahead = turnToTarget();
        // Speed falls with the distance: at a speed option of 2, 90 away gives 180 and 30 away
        // gives 60.
        node->motion->velocity.x = ahead * options_.speed;
        if (std::abs(ahead) > stopsAt_) return;
        // With a distance of 90, the first walk ends within 30 and later ones within 90.
        stopsAt_ = options_.distance;
        node->fsmControl->setState(STAND);
    }

private:
    double stopsAt_;
};

} // namespace

std::vector<Ref<FSMState>> ClipWalker::states() const { return {make<Standing>(*this), make<Walking>(*this)}; }

} // namespace game
