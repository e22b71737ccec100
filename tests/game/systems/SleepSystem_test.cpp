/*
 * Checks which entities the SleepSystem puts to sleep, judged by their place relative to the
 * camera, their art, Edge or zone, their movement and their parents. Scene wires a shell, a camera
 * and the system into an engine; thing() adds entities to it and step() runs one update. The tests
 * change component fields after thing() has returned, step, and then read the sleep and pause
 * state.
 */
#include "game/systems/entity/SleepSystem.h"

#include "engine/components/Children.h"
#include "engine/managers/ScreenManager.h"
#include "engine/systems/CameraSystem.h"
#include "support/game.h"
#include "vessa/Engine.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct PausedGroup : GroupBase {
    void pause(bool paused) { paused_ = paused; }
};

Ref<Container> box(double width, double height) {
    auto object = make<Container>();
    object->drawing().beginFill(0xFF0000);
    object->drawing().rectangle(0, 0, width, height);
    object->drawing().endFill();
    return object;
}

struct Scene : TestGame {
    Ref<Engine> engine = make<Engine>();
    Ref<PausedGroup> group = make<PausedGroup>();
    Ref<SleepSystem> system = make<SleepSystem>();
    Ref<Camera> camera = make<Camera>(Point{100, 100}, Rectangle{0, 0, 900, 600});
    // Members are built in the order declared and after the TestGame base, so shell exists by the
    // time it is read here.
    Ref<Container> layer = shell->screenManager()->sceneContainer;

    Scene() {
        shell->camera = make<CameraSystem>();
        shell->camera->camera = camera;
        system->shellApi = shell;
        engine->addSystem(system, SystemPriorities::update);
    }
    Ref<Entity> thing(Point place, DisplayObject* art = nullptr) {
        auto entity = make<Entity>();
        entity->group = group;
        entity->add<Spatial>(place.x, place.y);
        entity->add<Sleep>();
        if (art) {
            // Callers pass the Ref from box() as a temporary that ends with their statement, so
            // the art lives on only if the layer or the Display keeps it.
            layer->add(art);
            art->setPosition(place);
            entity->add<Display>(art);
        }
        engine->addEntity(entity);
        return entity;
    }
    void step() { engine->update(1. / 15 + 1e-9); }
};

} // namespace

TEST_CASE_FIXTURE(Scene, "what is off screen sleeps") {
    Ref<Entity> near = thing({100, 0}), far = thing({101, 0});
    Ref<Entity> showing = thing({955, 150}, box(10, 10)), empty = thing({150, 150}, box(0, 0));
    Ref<Entity> zoned = thing({500, 0}), wide = thing({110, 0}), byHand = thing({500, 0});
    // The zone stands in for the entity's place: it starts at 90 and so overlaps a view that
    // reaches to 100, while 500 does not. The Edge of wide likewise spans 90 to 130.
    zoned->get<Sleep>()->zone = Rectangle{90, 90, 50, 50};
    wide->add<Edge>(-20, -20, 40, 40);
    byHand->get<Sleep>()->ignoreOffscreenSleep = true;
    step();
    CHECK_FALSE(near->sleeping);
    CHECK(far->sleeping);
    CHECK_FALSE(showing->sleeping); // its art overlaps the screen
    CHECK_FALSE(empty->sleeping);   // it may be a popup's clip, whose first frame shows nothing
    CHECK_FALSE(zoned->sleeping);
    CHECK_FALSE(wide->sleeping);
    CHECK_FALSE(byHand->sleeping);

    camera->viewport.x = 300;
    // With ignoreOffscreenSleep the system leaves the flag alone, so a value set by hand survives
    // the step.
    byHand->get<Sleep>()->sleeping = true;
    step();
    CHECK(near->sleeping);
    CHECK(byHand->sleeping);

    engine->removeSystem(system);
    CHECK_FALSE(near->sleeping);
    CHECK_FALSE(near->managedSleep);
}

TEST_CASE_FIXTURE(Scene, "whoever moves about off screen stays awake, and so do the hits around them") {
    Ref<Entity> player = thing({3000, 100}, box(20, 40)), walker = thing({7000, 100}, box(20, 40));
    player->get<Sleep>()->ignoreOffscreenSleep = true;
    Destination* order = walker->add<Destination>();
    order->begin(Destination::Use::PATH, false);
    for (const Ref<Entity>& body : {player, walker}) body->add<BitmapCollider>();
    std::vector<Ref<Entity>> floors;
    // Floors are 400 wide from x: the first spans 2800 to 3200 and holds the player, the last 6800
    // to 7200 and holds the walker, the middle one holds nobody.
    for (const double x : {2800, 5000, 6800}) {
        floors.push_back(thing({x, 140}, box(400, 20)));
        floors.back()->add<EntityIdList>();
    }
    step();
    CHECK_FALSE(floors[0]->sleeping);
    CHECK(floors[1]->sleeping);
    CHECK_FALSE((walker->sleeping || floors[2]->sleeping));
    order->reset();
    step();
    CHECK((walker->sleeping && floors[2]->sleeping));
}

TEST_CASE_FIXTURE(Scene, "children without a Sleep follow; a paused group stands still and stays visible") {
    Ref<Entity> parent = thing({500, 0}), child = make<Entity>(), grandchild = make<Entity>(), own = thing({0, 0});
    // own hangs under a sleeping parent but has a Sleep of its own, so its place at 0 decides;
    // child and grandchild have none and take the parent's state.
    parent->add<Children>(child)->children.push_back(own);
    child->add<Children>(grandchild);
    step();
    CHECK(grandchild->isSleeping());
    CHECK_FALSE(own->isSleeping());

    group->pause(true);
    step();
    CHECK((own->isSleeping() && own->isPaused()));
    for (Sleep* hidden : {own->get<Sleep>().get(), parent->get<Sleep>().get()}) hidden->absent = true;
    step();
    CHECK_FALSE((own->isPaused() || grandchild->isPaused())); // Whoever has gone does not come back with the pause.
    for (Sleep* hidden : {own->get<Sleep>().get(), parent->get<Sleep>().get()}) hidden->absent = false;
    group->pause(false);
    parent->get<Spatial>()->x = 50;
    step();
    CHECK_FALSE(grandchild->isSleeping());
    CHECK_FALSE((own->isSleeping() || own->isPaused()));
}
