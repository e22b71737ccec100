/*
 * Drives a small scene frame by frame and checks where the camera puts its viewport, layers and
 * zoom. The View fixture wires a player, a Camera entity and the two camera systems into one
 * group. Tests write to the player, camera or Motion, call frames, then read the layers' Spatials
 * or the shell's conversions. State carries over between steps, so the order of writes and frames
 * decides the numbers.
 */
#include "engine/components/Id.h"
#include "engine/creators/CameraLayerCreator.h"
#include "engine/systems/CameraZoomSystem.h"
#include "engine/systems/SpatialWrapSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "support/box.h"
#include "support/game.h"

#include <doctest/doctest.h>

using namespace engine;
using doctest::Approx;

namespace {

struct View : TestGame {
    Ref<Group> scene = shell->groupManager()->create<Group>();
    Ref<Spatial> player = make<Spatial>(0., 0.);
    Ref<Camera> camera = make<Camera>(Point{960, 640}, Rectangle{0, 0, 3000, 640});
    Ref<Spatial> zoom = make<Spatial>(480., 320.);

    View() {
        auto entity = make<Entity>();
        entity->add(camera);
        entity->add(zoom);
        entity->add<engine::TargetSpatial>();
        scene->addSystem<CameraZoomSystem>();
        shell->camera = scene->addSystem<CameraSystem>();
        shell->camera->setTarget(player); // before there is a camera
        scene->addEntity(entity);
    }
    // The returned Spatial is the one the camera system moves, so tests read the layer's place
    // from it.
    Ref<Spatial> layer(double rate, Point size = {}) {
        auto entity = make<Entity>();
        entity->add<CameraLayer>(rate, size);
        entity->add<SpatialOffset>();
        Ref<Spatial> spatial = entity->add<Spatial>(0., 0.);
        scene->addEntity(entity);
        return spatial;
    }
};

} // namespace

TEST_CASE("the view stays in its area") {
    auto camera = make<Camera>(Point{960, 640}, Rectangle{0, 0, 3000, 640});
    struct Case {
        double target, left, moved;
    };
    // One camera serves these cases in turn, so moved is measured from the case before. The left
    // edge is target - 480, held within 0 and 3000 - 960 = 2040: 1500 gives 1020, and a missing
    // target leaves it there. At 2900 it stops at 2040 with a targetDelta of 0; 2000 then gives
    // 1520, a move of -520.
    for (const Case& c :
         {Case{100, 0, 0}, {1500, 1020, 1020}, {notGiven, 1020, 0}, {2900, 2040, 0}, {2000, 1520, -520}}) {
        camera->update({c.target, 9999});
        CHECK(camera->viewport == Rectangle{c.left, 0, 960, 640});
        CHECK(camera->targetDelta == Point{c.moved, 0});
    }
}

TEST_CASE("layers follow at their rates, softly, and rest when a pixel is left") {
    View view;
    auto ground = view.layer(1), hills = view.layer(0.5), sky = view.layer(0);
    view.player->x = 1000;
    view.frames(1); // the first time at once
    // The view's left edge is 1000 - 480 = 520, and a layer lands at -(480 + rate * 520).
    CHECK(ground->x == -1000);
    CHECK(hills->x == -740);
    CHECK(sky->x == -480);

    view.player->x = 1100;
    view.frames(1);
    // This frame covers a fifth of the 100 left, the one of 1/30 two fifths of the remaining 80,
    // which is 32, and the one of 0.1 the whole rest.
    CHECK(ground->x == Approx(-1020));
    view.frames(1, 1. / 30);
    CHECK(ground->x == Approx(-1052));
    view.frames(1, 0.1);
    CHECK(ground->x == Approx(-1100));
    view.player->x = 1101;
    view.frames(9);
    CHECK(ground->x == Approx(-1100));

    const Point there = view.shell->sceneToGlobal({1100, 320});
    CHECK(there.x == Approx(480));
    view.camera->scaleTarget = 0.5;
    view.frames(600);
    CHECK(view.shell->camera->scale() == 0.5);
    const Point place = view.shell->globalToScene(view.shell->sceneToGlobal({7, 8}));
    CHECK(place.x == Approx(7));
    CHECK(place.y == Approx(8));

    auto finger = make<Entity>();
    Ref<Spatial> at = finger->add<Spatial>(0., 0.);
    finger->add<game::FollowTarget>(make<Spatial>(480., 320.), 1, true); // the middle of the screen
    view.scene->addSystem<game::FollowTargetSystem>();
    view.scene->addEntity(finger);
    view.frames(1);
    // The zoom works around the middle of the screen, so the scene point there is the negated
    // offset at whatever scale.
    CHECK(at->x == Approx(-view.shell->camera->offset().x));
}

TEST_CASE("only layers of a known size are scaled with the zoom") {
    View view;
    auto sky = view.layer(0, {3000, 640}), clouds = view.layer(0);
    view.camera->scaleTarget = 0.8;
    view.frames(600);
    // The layer's scale is 1 / 0.8, which cancels the zoom.
    CHECK(sky->scale() == Approx(1.25));
    CHECK(clouds->scale() == 1);
}

TEST_CASE("no gap shows at the end of the area, however the view got there") {
    View view;
    view.player->x = 3000;
    // The same view passes through these scales, so where one ends the next begins; 600 frames let
    // it settle.
    for (const double scale : {1.3, 0.8, 1., 0.7}) {
        view.camera->scaleTarget = scale;
        view.frames(600);
        CHECK(view.shell->sceneToGlobal({3000, 0}).x >= Approx(960));
    }
}

TEST_CASE("the camera zooms out while its target accelerates, and back in when it slows") {
    View view;
    auto motion = make<Motion>();
    motion->minVelocity = {30, 0};
    view.camera->setScaleMotionTarget(motion);
    view.camera->scaleByMotion = true;
    motion->acceleration.x = 100;
    view.frames(5);
    CHECK(view.camera->scaleTarget == 1);
    view.frames(1);
    CHECK(view.camera->scaleTarget == 0.75);
    motion->acceleration.x = 0;
    // 61 is still too fast to zoom back in; 60, twice the minVelocity, is slow enough.
    motion->velocity.x = 61;
    view.frames(30);
    CHECK(view.camera->scaleTarget == 0.75);
    motion->velocity.x = 60;
    view.frames(30);
    CHECK(view.camera->scaleTarget == 1.25);
}

TEST_CASE("an endless layer wraps around") {
    View view;
    view.scene->addSystem<SpatialWrapSystem>();
    auto entity = make<Entity>();
    auto* wrap = entity->add<SpatialWrap>(2000, 0);
    entity->add<SpatialOffset>();
    Ref<Spatial> spatial = entity->add<Spatial>(-1400., 0.);
    spatial->width = 900;
    spatial->height = 640;
    view.scene->addEntity(entity);
    view.frames(1);
    CHECK(wrap->x == 2000);
    // The layer jumps by one whole wrap: -1400 + 2000.
    CHECK(spatial->x == 600);
}

TEST_CASE("a layer that matches the viewport keeps that size") {
    const auto layer = CameraLayerCreator::create(box({0, 0, 480, 160}, 0xFF), "sky",
                                                  {.viewport = {960, 640}, .matchViewportSize = true});
    // The axes are stretched independently: 960 / 480 and 640 / 160.
    CHECK(layer->get<Spatial>()->scaleX == Approx(2));
    CHECK(layer->get<Spatial>()->scaleY == Approx(4));
}
