/*
 * Runs one simulated second at two frame rates and checks that a moving entity ends at the same
 * place, so that motion can't depend on how often the engine is updated.
 */
#include "vessa/Engine.h"
#include "vessa/GameSystem.h"

#include <doctest/doctest.h>

using namespace vessa;

namespace {
struct Position : Component {
    double x = 0;
};
struct Velocity : Component {
    explicit Velocity(double s) : speed(s) {}
    double speed;
};
struct MoverNode : Node {
    Slot<Position> place;
    Slot<Velocity> speed;
};
class Mover : public GameSystem<MoverNode> {
public:
    Mover() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}

private:
    void updateNode(MoverNode& node, double time) override { node.place->x += node.speed->speed * time; }
};
} // namespace

TEST_CASE("a ball moves equally far at 20 and at 60 frames a second") {
    for (int rate : {20, 60}) {
        Turn turn;
        auto engine = make<Engine>();
        auto ball = make<Entity>("ball");
        ball->add<Position>();
        ball->add<Velocity>(60);
        engine->addEntity(ball);
        engine->addSystem(make<Mover>(), SystemPriorities::move);
        // Both rates add up to one second: 20 steps of 0.05 or 60 of 1/60.
        for (int frame = 0; frame < rate; ++frame) engine->update(1. / rate);
        // The tolerance is relative, about 3 units around 60.
        CHECK(ball->get<Position>()->x == doctest::Approx(60).epsilon(0.05));
    }
}
