/*
 * Checks the helpers that make entities from art, tie them to parents, place and scale them, and
 * let them follow or wake each other. Most cases share a small world of an engine, a group manager
 * and one scene, without a running game. Relations are kept in components on both sides, so the
 * checks look at parent and child alike after each change.
 */
#include "game/util/EntityUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Parent.h"
#include "engine/components/Sleep.h"
#include "engine/managers/GroupManager.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/motion/FollowTarget.h"
#include "platform/base/Error.h"
#include "platform/display/Clip.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// The least that a group needs to live. The members are built from top to bottom, and the later
// ones use the earlier: the manager needs the engine and the shell, and the scene needs the
// manager.
struct House {
    Turn turn;
    Ref<Engine> engine = make<Engine>();
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<GroupManager> groups = shell->addManager(make<GroupManager>(engine));
    Ref<Group> scene = groups->create<Group>();
    Ref<Container> layer = make<Container>();

    Ref<Entity> named(std::string id) {
        Ref<Entity> entity = EntityUtils::createSpatialEntity(scene);
        entity->add<Id>(std::move(id));
        return entity;
    }
};

} // namespace

TEST_CASE_FIXTURE(House, "an entity is made from art, with the systems that it needs") {
    Ref<Clip> art = make<Clip>();
    art->setPosition({30, 40});
    // The negative scale mirrors the art. The entity has to take over the sign, not just the size.
    art->setScale(-2, 1);
    layer->add(art.get());
    Ref<Entity> entity = EntityUtils::createMovingEntity(scene, art);
    CHECK(entity->get<Spatial>()->position() == Point{30, 40});
    CHECK(entity->get<Spatial>()->scaleX == -2);
    CHECK(entity->get<Display>()->container == layer);
    CHECK(scene->hasSystem<RenderSystem>());

    entity->get<Motion>()->velocity.x = 300;
    // 300 a second moves the entity by 10 in each step, from 30 to 60 after three. The art shows
    // the position of the step before, hence 50.
    for (int i = 0; i < 3; ++i) engine->update(1. / 30 + 1e-9);
    CHECK(art->x() == doctest::Approx(50).epsilon(0.001)); // shown one step behind

    SUBCASE("a second group goes on with them when the first has gone") {
        Ref<Group> popup = groups->create<Group>();
        Ref<Entity> other = EntityUtils::createSpatialEntity(popup, nullptr, layer);
        // Both groups use the same engine. Removing the first must take its own art away, but not
        // the systems that the second still depends on.
        scene->remove();
        CHECK(popup->hasSystem<RenderSystem>());
        CHECK(EntityUtils::getDisplayObject(other)->parent() == layer);
        CHECK(!art->parent());
    }
}

TEST_CASE_FIXTURE(House, "children: one parent, one place, found by id and path") {
    Ref<Entity> body = named("body"), arm = named("arm"), hand = named("hand"), other = named("other");
    EntityUtils::addParentChild(arm, body);
    EntityUtils::addParentChild(hand, arm, true);
    CHECK(EntityUtils::getParent(hand) == arm);
    CHECK(EntityUtils::getChildById(body, "hand") == hand);
    // With false the search stops at direct children, and the hand is one level further down.
    CHECK_FALSE(EntityUtils::getChildById(body, "hand", false));
    // A path may begin with the entity itself and may leave out levels in between, here the arm.
    CHECK(EntityUtils::getChildById(body, "body.hand") == hand);
    CHECK(EntityUtils::getChildById(body, "arm.hand") == hand);

    other->ignoreGroupPause = true;
    // A new parent replaces the old one on both sides, and its pause setting is passed on to the
    // child.
    EntityUtils::addParentChild(hand, other);
    CHECK(arm->get<Children>()->children.empty());
    CHECK(hand->ignoreGroupPause);
    hand->ignoreGroupPause = false;
    // Adding a child to the parent it already has changes nothing: there is no second entry, and
    // the child's own pause setting isn't overwritten.
    EntityUtils::addParentChild(hand, other);
    CHECK(other->get<Children>()->children.size() == 1);
    CHECK_FALSE(hand->ignoreGroupPause);

    Ref<Entity> second = named("hand");
    EntityUtils::addParentChild(second, other);
    // With two children of the same id, this search returns the later one, whereas the search in
    // the component returns the first.
    CHECK(EntityUtils::getChildById(other, "hand") == second);
    CHECK(other->get<Children>()->getChildByName("hand") == hand);

    scene->removeEntity(hand); // it was added to the group twice
    CHECK(scene->getEntityById("hand") == second);
}

TEST_CASE_FIXTURE(House, "positions and scales") {
    Ref<Entity> entity = named("box");
    Ref<Spatial> spatial = entity->get<Spatial>();
    EntityUtils::position(entity, 10.7, -3.2);
    // Fractions are cut towards zero, so -3.2 becomes -3 and not -4.
    CHECK(EntityUtils::getPosition(entity) == Point{10, -3});

    Edge* edge = entity->add<Edge>(-10, -60, 40, 100);
    EntityUtils::setScale(entity, 2);
    CHECK(edge->rectangle == Rectangle{-20, -120, 80, 200});
    // The edge is scaled relative to the current scale. At 0 its size is lost, and no later factor
    // can bring it back, though the Spatial itself does take the 3.
    EntityUtils::setScale(entity, 0);
    EntityUtils::setScale(entity, 3);
    CHECK(edge->rectangle.width == 0);
    CHECK(spatial->scale() == 3);

    Ref<Clip> art = make<Clip>();
    art->setPosition({5, 6});
    // The x isn't given, so the art keeps its own 5 and takes just the y.
    EntityUtils::syncFromSpatial(*make<Spatial>(notGiven, 70.), *art);
    CHECK(art->position() == Point{5, 70});

    Ref<Entity> other = named("other");
    // The last argument makes the scale go along with the position.
    CHECK(EntityUtils::positionByEntity(other, entity, true));
    CHECK(other->get<Spatial>()->scaleY == 3);
    CHECK(EntityUtils::distanceBetween(other, entity) == 0);
    // An entity without a Spatial can't be placed, which is reported as false and not as an error.
    CHECK_FALSE(EntityUtils::positionByEntity(make<Entity>(), entity));
    CHECK_THROWS_AS(EntityUtils::visible(scene->getEntityById("nobody"), false), Error);
}

TEST_CASE_FIXTURE(House, "a follower stays awake, and keeps its offset") {
    Ref<Entity> entity = named("balloon"), target = named("kid");
    Ref<FollowTarget> follow = EntityUtils::followTarget(entity, target, {.offset = Point{0, -40}, .y = false});
    CHECK_FALSE(follow->y);
    // A second call changes the component that is there. The offset isn't given and stays, but y
    // returns to its default of true.
    CHECK(EntityUtils::followTarget(entity, target, {.rate = 0.5}) == follow);
    CHECK(follow->offset == Point{0, -40});
    CHECK(follow->y);
    // A follower that fell asleep offscreen would stop following and might never come back into
    // view. Stopping takes this exemption back.
    CHECK(entity->get<Sleep>()->ignoreOffscreenSleep);
    CHECK_FALSE(EntityUtils::followTarget(entity, make<Entity>()));

    EntityUtils::stopFollowTarget(entity);
    CHECK_FALSE(entity->has<FollowTarget>());
    CHECK_FALSE(entity->get<Sleep>()->ignoreOffscreenSleep);
}

TEST_CASE("waking an entity wakes its descendants, except those with a Sleep of their own") {
    const auto body = make<Entity>(), arm = make<Entity>(), hand = make<Entity>(), pet = make<Entity>();
    body->add<Sleep>(true);
    pet->add<Sleep>(true);
    body->sleeping = pet->sleeping = true;
    EntityUtils::addParentChild(arm, body);
    EntityUtils::addParentChild(hand, arm);
    EntityUtils::addParentChild(pet, body);
    // The hand has no Sleep and isn't marked itself. It sleeps because the body, two levels up,
    // does.
    REQUIRE(hand->isSleeping());
    EntityUtils::turnOffSleep(body);
    CHECK_FALSE(hand->isSleeping());
    CHECK(pet->isSleeping());
}
