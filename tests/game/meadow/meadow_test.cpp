// The steering chain and the timelines together, in the art of the meadow.

#include "art-compiler/svg/svg.h"
#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/managers/GroupManager.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/systems/input/MotionControlInputMapSystem.h"
#include "game/systems/motion/MotionControlBaseSystem.h"
#include "game/systems/motion/MoveToTargetSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/Stage.h"
#include "platform/input/Pointer.h"

#include <doctest/doctest.h>
#include <fstream>
#include <sstream>

using namespace game;

namespace {

// Runs the motion systems on an engine of its own, so a test moves time itself with run. The
// members are built in the order in which they stand here: scene needs shell and engine, and
// finger needs the stage.
struct BareMeadow : Object {
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Engine> engine = make<Engine>();
    Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    Ref<Stage> stage = make<Stage>();
    Clip* art = nullptr;
    Pointer finger{*stage, Pointer::Touch};
    Input* input = nullptr;
    Ref<Entity> ball;
    int arrivals = 0;

    BareMeadow() {
        // The path is relative, so the test has to be started in the directory that contains
        // content.
        const std::string path = "content/assets/shared/meadow/near.svg";
        std::ostringstream source;
        source << std::ifstream(path).rdbuf();
        art = stage->add(make<Clip>(art::readSvg(source.str(), path)));
        shell->viewportWidth = 960;
        shell->viewportHeight = 640;

        scene->addSystem<InputMapSystem>();
        scene->addSystem<MotionControlInputMapSystem>();
        scene->addSystem<MotionControlBaseSystem>();
        scene->addSystem<MoveToTargetSystem>();
        const Ref<Entity> pointer = make<Entity>("input");
        input = pointer->add<Input>();
        input->addInput(art);
        input->inputUp.add(this, &BareMeadow::tapped);
        scene->addEntity(pointer);

        ball = EntityUtils::createMovingEntity(scene, art->child<Clip>("ball"));
        ball->add<MotionControlBase>(2500, true);
        ball->get<Motion>()->friction = {900, 900};
        ball->get<Motion>()->maxVelocity = {500, 500};
    }
    void tapped(Input& input) {
        const Ref<Destination> order = MotionUtils::moveToTarget(ball, input.target, {.minTargetDelta = Point{40, 40}});
        // The point (0, 0) lies to the left of where the ball arrives, so the ball must turn round
        // at the end of a walk to the right.
        order->setDirectionOnReached(Point{0, 0});
        order->motionToZero = {Motion::X, Motion::Y};
        // The handler sits on this one order and goes after its first call, so an order that is
        // replaced on the way adds nothing to arrivals.
        order->onFinalReached.addOnce(this, &BareMeadow::arrived);
    }
    void arrived(Entity&) { ++arrivals; }
    void tap(Point place) {
        finger.press(place);
        // Some frames pass with the finger down, so that the press and the release do not fall
        // into the same update.
        run(0.1);
        finger.release();
    }
    void run(double seconds) {
        // Steps of a fixed length make the result independent of the machine's speed; half a
        // second is about 30 updates.
        for (double time = 0; time < seconds; time += 1. / 60) engine->update(1. / 60);
    }
};

} // namespace

TEST_CASE("a tap sends the ball across the meadow; it arrives, turns and reports") {
    Turn turn;
    const Ref<BareMeadow> meadow = make<BareMeadow>();
    const Ref<Spatial> place = meadow->ball->get<Spatial>();
    meadow->run(0.5);
    CHECK(place->x == 530);
    meadow->tap({900, 570});
    meadow->run(0.5);
    // At 500 units a second at most, half a second covers no more than 250 of the 370 units to the
    // target, so it cannot have arrived yet.
    CHECK((place->x > 600 && meadow->arrivals == 0));
    meadow->run(3);
    CHECK(meadow->arrivals == 1);
    // A tolerance of 40 on both axes allows a distance of up to about 57.
    CHECK((place->position() - Point{900, 570}).length() < 60);
    CHECK(place->scaleX == 1); // it looks to the left

    meadow->tap({100, 570});
    meadow->run(0.3);
    meadow->tap({860, 570}); // changes its mind
    meadow->run(3);
    // Three taps but two arrivals, as the order to go to 100 was replaced before it was fulfilled.
    CHECK(meadow->arrivals == 2);
    CHECK(place->x > 800);
}

TEST_CASE("flag and mill obey the commands in their labels") {
    Turn turn;
    const Ref<BareMeadow> meadow = make<BareMeadow>();
    const Ref<Clip> flag = meadow->art->child<Clip>("flag"), wheel = meadow->art->child<Clip>("windmill.wheel"),
                    mouse = wheel->child<Clip>("mouse");
    TimelineUtils::convertAllClips(flag, {.group = meadow->scene});
    TimelineUtils::convertAllClips(wheel, {.group = meadow->scene});
    std::vector<int> flags, mice;
    for (int i = 0; i < 60; ++i) {
        // Index i holds the frame after i + 1 updates, so flags[10] is what the eleventh update
        // shows.
        meadow->engine->update(1. / 32);
        flags.push_back(flag->currentFrame());
        mice.push_back(mouse->currentFrame());
    }
    CHECK(flags[10] == 11);
    CHECK(flags[11] == 1); // the last frame jumps back and is not seen
    // The wheel repeats after 23 frames: 59 % 23 is 13, so the last update shows frame 14.
    CHECK(wheel->currentFrame() == 59 % 23 + 1);
    CHECK(mice.back() == 8); // asleep
}
