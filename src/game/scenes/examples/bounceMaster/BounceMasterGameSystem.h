#pragma once
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/components/hit/ProximityHit.h"
#include "game/gameNamespace.h"
#include "platform/display/Clip.h"
#include "vessa/Nodes.h"
#include "vessa/System.h"

namespace game::examples {

class BounceMasterGameState : public Component {
public:
    bool gameActive = false;      // A game has been started and is not over.
    bool gameStarted = false;     // Its first ball has arrived.
    double addNewBouncerWait = 0; // The seconds until the next ball.
    int totalHits = 0;
    Signal<> gameOver;
};

class Bouncer : public Component {};

struct BounceMasterGameStateNode : Node {
    Slot<BounceMasterGameState> state;
    Slot<Display> hud;
};

struct BouncerNode : Node {
    Slot<Bouncer> bouncer;
    Slot<Spatial> spatial;
    Slot<ProximityHit> hit;
    Slot<Motion> motion;
    Slot<MotionBounds> motionBounds;
    Slot<Edge> edge;
};

// The rules of the game: it throws in a ball every few seconds, counts the catches, and ends when no ball is left.
class BounceMasterGameSystem : public System {
public:
    static constexpr double NEW_BOUNCER_WAIT = 4;

    // The balls belong to `owner`, are shown in `container`, and fly within (0, 0) to `area`.
    BounceMasterGameSystem(Group* owner, Container* container, Point area)
        : System(SystemPriorities::resolveCollisions, FixedTimestep::motion),
          owner_(owner),
          container_(container),
          area_(area) {}

    void update(double time) override;

private:
    void requestBouncer(BounceMasterGameState& state);
    void bouncerLoaded(const Ref<Clip>& art, int game);
    void updateBouncer(BouncerNode& node, BounceMasterGameStateNode& game);
    void endGame(BounceMasterGameState& state);

    Nodes<BounceMasterGameStateNode> games_{this};
    Nodes<BouncerNode> bouncers_{this};
    Weak<Group> owner_;
    Ref<Container> container_;
    Point area_;
    bool firstBouncerLoading_ = false;
    int gamesEnded_ = 0; // Tells a ball that arrives after its game has ended.
};

} // namespace game::examples
