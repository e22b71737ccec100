/*
 * Runs bodies through things that act on them: hazards, water, movers, zones, items, proximity
 * hits, pushable boxes and circles, and a clip that an entity follows. A HitLevel is built from
 * clips, painted areas and a hits text, bodies are put in, and some steps pass before their
 * components are read. Several tests add a further system to the scene before they step.
 * ContactLog collects signals as text, so that one comparison checks both their order and their
 * number.
 */
#include "engine/components/Motion.h"
#include "game/creators/motion/SceneObjectCreator.h"
#include "game/systems/hit/HitTestSystem.h"
#include "game/systems/hit/ItemHitSystem.h"
#include "game/systems/hit/ProximityHitSystem.h"
#include "game/systems/hit/SceneObjectHitCircleSystem.h"
#include "game/systems/hit/SceneObjectHitRectSystem.h"
#include "game/systems/motion/FollowClipInTimelineSystem.h"
#include "support/level.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {
struct ContactLog : Object {
    std::string text;
    // The last argument is bound when the listener is added, the others come from the signal; with
    // "entered " bound, the player gives "entered player ".
    void zone(const std::string&, const std::string& collider, const std::string& what) {
        text += what + collider + " ";
    }
    void hit(Entity&, const std::string& collider, const std::string& what) { text += what + collider + " "; }
    void item(Entity& item) { text += item.get<Id>()->id + " "; }
};
} // namespace

TEST_CASE("a hazard knocks every collider away, then spares it during the cool-down") {
    HitLevel level(hitClip("hazard1", 0, 0, 5000, 5000));
    const Ref<Entity> left = level.body({-10, 0}), right = level.body({10, 0});
    level.steps(1);
    CHECK(left->get<Motion>()->velocity == Point{-200, -200});
    CHECK(right->get<Motion>()->velocity == Point{200, -200});
    int strikes = 0;
    // The first strike came before this loop, so the count covers the 45 later steps: a strike in
    // each would give 45, and a cool-down that never ends 0.
    for (int step = 0; step < 45; ++step) level.steps(1), strikes += right->get<HazardCollider>()->isHit;
    CHECK(strikes == 1);
}

TEST_CASE("nobody runs through a thin hazard") {
    HitLevel level(hitClip("hazard1", 0, 0, 4, 200));
    std::vector<Ref<Entity>> runners;
    // Twenty starts one pixel apart, from -100 to -119, bring the runners to the 4-pixel clip at
    // different points of a step.
    for (double x = 100; x < 120; ++x) runners.push_back(level.body({-x, 0}, {600, 0}));
    level.steps(8);
    for (const Ref<Entity>& runner : runners) CHECK(runner->get<Motion>()->velocity == Point{-200, -200});
}

TEST_CASE("a hazard reports a strike, even if it misses others or its victim stands on the base ground") {
    HitLevel level(hitClip("hazard1", 0, 0, 100, 100));
    const Ref<Entity> victim = level.body({-10, 0}), bystander = level.body({500, 0}, {}, "bystander");
    // The bounds end at -1000 + 1020 = 20, level with the feet of a body whose centre is at 0, so
    // the victim is on the base ground while it is struck.
    victim->add<MotionBounds>(Rectangle{-1000, -1000, 2000, 1020});
    const Ref<Entity> hazard = level.find("hazard1");
    level.steps(1);
    CHECK(hazard->get<hit::Hazard>()->collided);
    CHECK(hazard->get<EntityIdList>()->entities == std::vector<std::string>{"player"});
    level.steps(1);
    CHECK_FALSE(hazard->get<hit::Hazard>()->collided);
}

TEST_CASE("a body floats at the depth that its density gives, and the entry damps it once") {
    HitLevel level(redArea(-99, 100, 198, 900), redHit("water"));
    const Ref<Entity> body = level.faller({0, 0});
    const WaterCollider& water = *body->get<WaterCollider>();
    while (!water.entered) level.steps(1);
    // totalVelocity still holds the speed of the step that reached the water, so the damping can
    // be read off: a fall at 400 leaves 400 * 0.5 * 0.95 = 190.
    CHECK(body->get<Motion>()->velocity.y == Approx(body->get<Motion>()->totalVelocity.y * 0.5 * 0.95));
    level.steps(400);
    CHECK(water.percentSubmerged == Approx(0.8).epsilon(0.01));
    CHECK(water.surface);
}

TEST_CASE("a mover carries a collider without changing its own velocity") {
    HitLevel level(redArea(-99, -99, 198, 198), redHit("mover", "<velocity><x>60</x></velocity>"));
    const Ref<Entity> body = level.body({0, 0});
    level.steps(11);
    CHECK(body->get<Motion>()->x == Approx(20));
    CHECK(body->get<Motion>()->velocity == Point{});
}

TEST_CASE("zones and hit tests signal each entry and exit once") {
    HitLevel level(hitClip("zone1", 100, 80, 50, 50) + hitClip("platform1", 100, 100, 240, 40));
    const auto log = make<ContactLog>();
    hit::Zone& zone = *level.find("zone1")->get<hit::Zone>();
    zone.entered.add(log.get(), &ContactLog::zone, std::string("entered "));
    zone.exitted.add(log.get(), &ContactLog::zone, std::string("left "));
    auto* test = level.find("platform1")->add<HitTest>();
    test->onEnter.add(log.get(), &ContactLog::hit, std::string("on "));
    test->onExit.add(log.get(), &ContactLog::hit, std::string("off "));
    level.scene->addSystem<HitTestSystem>();
    // The body lands, runs right through the zone, x 75 to 125, and then off the platform's end at
    // 220; hence the order of the four entries.
    level.faller({0, 70}, {100, 0});
    level.frames(200);
    CHECK(log->text == "on player entered player left player off player ");
}

TEST_CASE("a zone's listener may remove the zone and the collider") {
    HitLevel level(hitClip("zone1", 0, 0, 50, 50) + hitClip("zone2", 0, 0, 50, 50));
    const auto clear = [](Ref<Group>& scene) {
        for (const char* id : {"zone1", "zone2", "player"}) scene->removeEntity(scene->getEntityById(id));
    };
    const auto log = make<ContactLog>();
    level.find("zone2")->get<hit::Zone>()->entered.add(log.get(), clear, level.scene);
    // This listener would append the player's id, so an empty text proves that zone1 was not
    // signalled once zone2's listener had removed both zones and the player.
    level.find("zone1")->get<hit::Zone>()->entered.add(log.get(), &ContactLog::zone, std::string());
    level.body({0, 0});
    level.steps(2);
    CHECK_FALSE(level.find("player"));
    CHECK(log->text == "");
}

TEST_CASE("one item in range is picked up per step") {
    HitLevel level("");
    const auto log = make<ContactLog>();
    level.scene->addSystem<ItemHitSystem>()->gotItem.add(log.get(), &ContactLog::item);
    // Item far misses by a single pixel of x, 50 against 49. Item a is added before b and goes
    // first, although b is nearer.
    for (const auto& [id, x] : {std::pair{"far", 50.}, {"a", 49.}, {"b", 0.}}) {
        const Ref<Entity> item = level.body({x, 59}, {}, id);
        item->add<hit::Item>();
    }
    level.body({0, 0})->add<ItemCollider>();
    level.steps(1);
    CHECK(log->text == "a ");
    level.steps(3);
    CHECK(log->text == "a b ");
    CHECK_FALSE(level.find("a"));
}

TEST_CASE("of two proximity hits the earlier decides the test") {
    HitLevel level("");
    level.scene->addSystem<ProximityHitSystem>();
    const ProximityHit* a = level.body({0, 0}, {}, "a")->add<ProximityHit>(10, 10);
    const ProximityHit* b = level.body({9, 0}, {}, "b")->add<ProximityHit>();
    // Being added last, c does not decide with its own 500: it stands 10 from a, which is not
    // within a's 10, whereas b at 9 is.
    const ProximityHit* c = level.body({-10, 0}, {}, "c")->add<ProximityHit>(-1, -1, 500);
    level.steps(1);
    CHECK(a->colliderId == "b");
    CHECK(b->colliderId == "a");
    CHECK_FALSE(c->isHit);
}

TEST_CASE("a box twice as heavy moves at a third of the pusher's speed, and can be stood on") {
    HitLevel level(hitClip("box", 200, 75, 104, 54) + hitClip("platform1", 0, 100, 4000, 40));
    const Ref<Entity> box =
        SceneObjectCreator::createBox(level.layer->child<Clip>("box"), level.scene,
                                      {.mass = 200, .colliders = SceneObjectCreator::colliders<PlatformCollider>});
    CHECK(box->get<hit::Platform>()->hitRect == Rectangle{-62, -40, 124, 30});
    const Ref<Entity> rider = level.faller({200, -100}), pusher = level.faller({0, 80}, {300, 0});
    MotionUtils::addColliders<SceneObjectCollider, RectangularCollider, Mass>(pusher);
    level.scene->addSystem<SceneObjectHitRectSystem>();
    level.steps(30);
    // The pusher's speed is shared out by mass: 300 * 1 / (1 + 2) = 100.
    CHECK(box->get<Motion>()->totalVelocity.x == Approx(100));
    CHECK(pusher->get<WallCollider>()->isPushing);
    CHECK(rider->get<Motion>()->y == Approx(30));
    CHECK(rider->get<Motion>()->x > 220);
}

TEST_CASE("a box that is pushed stands still at whatever stops it") {
    struct Stop {
        const char* what;
        std::string art, hits;
        double right;
    };
    // The three stops lie at x = 500: the clip's left edge is 515 - 15, the paint starts there,
    // and the last bounds end there. For the first two the bounds end at 2000, out of reach.
    for (const Stop& stop : {Stop{"clip", hitClip("wall1", 515, 0, 30, 400), "", 2000},
                             Stop{"paint", redArea(500, -200, 30, 400), redHit("wall"), 2000}, Stop{"bounds", "", "", 500}}) {
        CAPTURE(stop.what);
        HitLevel level(hitClip("box", 300, 75, 104, 54) + hitClip("platform1", 0, 100, 4000, 40) + stop.art, stop.hits);
        const Ref<Entity> box = SceneObjectCreator::createBox(
            level.layer->child<Clip>("box"), level.scene,
            {.bounds = Rectangle{0, -500, stop.right, 1000},
             .mass = 200,
             .colliders = SceneObjectCreator::colliders<PlatformCollider, WallCollider>});
        const Ref<Entity> pusher = level.faller({200, 80});
        MotionUtils::addColliders<SceneObjectCollider, RectangularCollider, Mass>(pusher);
        level.scene->addSystem<SceneObjectHitRectSystem>();
        const Motion& place = *box->get<Motion>();
        // Sets the pusher's speed anew before each step, so that contact cannot wear it down, and
        // returns how far the box's x ranged, so that jitter shows even if the box ends where it
        // began.
        const auto push = [&](int steps) {
            double least = place.x, most = place.x;
            for (; steps; --steps) {
                pusher->get<Motion>()->velocity.x = 300;
                level.steps(1);
                least = std::min(least, place.x.value), most = std::max(most, place.x.value);
            }
            return most - least;
        };
        push(90);
        CHECK(push(60) < 1);
        CHECK(std::abs(place.x - 450) < 4);
        pusher->get<Motion>()->velocity.x = 0;
        const double before = place.x;
        level.steps(30);
        CHECK(std::abs(place.x - before) < 1);
    }
}

TEST_CASE("two overlapping circles spring apart") {
    HitLevel level("");
    const Ref<Entity> pusher = level.body({0, 0}), ball = level.body({30, 0});
    for (const Ref<Entity>& entity : {pusher, ball}) entity->add<Edge>(-20, -20, 40, 40);
    MotionUtils::addColliders<SceneObjectCollider, CircularCollider>(pusher);
    ball->add<hit::SceneObjectHit>();
    level.scene->addSystem<SceneObjectHitCircleSystem>();
    level.steps(1);
    // Each circle reaches 20, so they would touch at 40 and overlap by 10 at the start; one step
    // parts them to 44, a little past touching.
    CHECK(ball->get<Motion>()->x - pusher->get<Motion>()->x == Approx(44));
    CHECK(ball->get<Motion>()->velocity.x == Approx(7));
}

TEST_CASE("an entity follows a clip through its parent's mirroring or rotation") {
    HitLevel level(hitClip("seat", 40, 10, 5, 5));
    level.scene->addSystem<FollowClipInTimelineSystem>();
    const auto wheel = make<Spatial>(1000., 500.);
    wheel->scaleX = -1, wheel->scaleY = 1, wheel->rotation = 90;
    const Ref<Entity> rider = level.body({0, 0});
    auto* follow = rider->add<FollowClipInTimeline>(level.layer->getChildByName("seat").get(), Point{}, wheel.get());
    level.steps(1);
    // Without followRotation only the mirroring counts: 1000 - 40 = 960 and 500 + 10 = 510.
    CHECK(rider->get<Spatial>()->position() == Point{960, 510});
    follow->followRotation = true;
    level.steps(1);
    // Now only the rotation counts: the seat's offset (40, 10) turned by 90° is (-10, 40), which
    // gives (990, 540). The tolerance absorbs the rounding of sine and cosine.
    CHECK((rider->get<Spatial>()->position() - Point{990, 540}).length() < 1e-9);
}
