/*
 * Checks what an entity does with its components and its name, mostly without running an engine.
 * Components are kept by class and counted by the entities that hold them, and the count decides
 * when destroy is called. The tests follow that count through adding, sharing, replacing and
 * freeing. The others cover cloning, the engine's lookup by name, and how sleep and pause result
 * from the entity's own flags and its group.
 */
#include "platform/data/classes.h"
#include "vessa/Engine.h"

#include <doctest/doctest.h>

using namespace vessa;

namespace {
struct Shape : Component {
    double size = 1;
    std::string color = "red";
    int destroyed = 0;
    void destroy() override { ++destroyed; }
};
struct Circle : Shape {};
struct Label : Component {};

// Only described fields are copied by a clone, so the inherited size and color are named here for
// Circle; the destroyed count is left out.
void describe(ClassOf<Circle>& c) { c.field("size", &Circle::size).field("color", &Circle::color); }
void describe(ClassOf<Label>&) {}
} // namespace

TEST_CASE("a component is found under its own class, or under the one that it was added as") {
    auto entity = make<Entity>();
    Circle* circle = entity->add<Circle>();
    CHECK(entity->get<Circle>() == circle);
    CHECK(!entity->has<Shape>());
    entity->remove<Circle>();
    entity->add<Shape>(make<Circle>());
    CHECK(!entity->has<Circle>());
    CHECK(entity->get<Shape>()->size == 1);
    // Getting an absent component does not throw yet; using the result does, with the class in the
    // message.
    CHECK_THROWS_WITH(entity->get<Label>()->nodesAddedTo = 1, "No (anonymous namespace)::Label here");
    CHECK(!entity->remove<Label>());
    CHECK(entity->getOrAdd<Shape>()->size == 1);
    entity->get<Shape>()->size = 2;
    // A new Shape would have size 1, so 2 proves that the present one is returned.
    CHECK(entity->getOrAdd<Shape>()->size == 2);
}

TEST_CASE("a component is cleaned up when its last entity drops it, before componentRemoved is dispatched") {
    Turn turn;
    struct Witness : Object {
        int destroyed = 0;
        // Notes the count at the moment of the signal, which shows whether destroy came before it.
        // The witness also holds the shape, so the shape can be examined after both entities
        // dropped it.
        void removed(Entity&, Class&) { destroyed = shape->destroyed; }
        Ref<Shape> shape = make<Shape>();
    };
    auto a = make<Entity>(), b = make<Entity>();
    auto witness = make<Witness>();
    Shape* shape = witness->shape;
    a->add(witness->shape);
    b->add(shape);
    b->add(shape); // nothing new
    CHECK(shape->entitiesAddedTo == 2);
    a->remove<Shape>();
    CHECK(shape->destroyed == 0);
    b->componentRemoved.add(witness.get(), &Witness::removed);
    b->add<Shape>(); // takes the place of the other
    CHECK(witness->destroyed == 1);
    // A component that was cleaned up can be added again, and then gets a second destroy when its
    // last entity goes.
    a->add(shape);
    a->destroy();
    CHECK(shape->destroyed == 2);
}

TEST_CASE("a freed entity counts no longer for its components") {
    const auto shape = make<Shape>();
    // The entity is a temporary, freed at the end of this statement without a remove.
    make<Entity>()->add(shape);
    CHECK(shape->entitiesAddedTo == 0);
}

TEST_CASE("a clone has copies of the described fields, under the components' own classes") {
    registerClasses<Circle, Label>();
    auto entity = make<Entity>("original");
    entity->add<Shape>(make<Circle>());
    entity->get<Shape>()->size = 8;
    entity->get<Shape>()->color = "blue";
    entity->add<Label>();
    auto copy = entity->clone();
    // The original was added as Shape, but the copy is found as Circle. The values differ from the
    // defaults 1 and "red", so a fresh component would not pass.
    CHECK(copy->get<Circle>()->size == 8);
    CHECK(copy->get<Circle>()->color == "blue");
    CHECK(copy->has<Label>());
    CHECK(copy->name() != "original");
}

TEST_CASE("names are unique in an engine, and follow a change") {
    auto engine = make<Engine>();
    auto door = make<Entity>("door"), other = make<Entity>("door");
    engine->addEntity(door);
    CHECK_THROWS_WITH(engine->addEntity(other), "The entity name door is already in use by another entity.");
    // The refused entity must not be left in the list.
    CHECK(engine->entities().size() == 1);

    door->setName("gate");
    engine->addEntity(other);
    CHECK(engine->getEntityByName("gate") == door);
    // Unlike addEntity, a change of name to one in use is accepted. Removing door afterwards must
    // not take away the entry that now leads to the other.
    other->setName("gate"); // now it is the one that is found
    engine->removeEntity(door);
    CHECK(engine->getEntityByName("gate") == other);
    CHECK(!engine->getEntityByName("door"));
    engine->removeEntity(door); // twice is harmless
    CHECK(engine->entities() == std::vector<Ref<Entity>>{other});
    engine->removeEntity(other);
    CHECK(!engine->getEntityByName("gate"));
}

TEST_CASE("sleeping and paused follow the entity's flags and its group") {
    struct Group : GroupBase {
        explicit Group(bool paused) { paused_ = paused; }
    };
    enum Flags { none = 0, sleeping = 1, managed = 2, paused = 4, ignores = 8 };
    struct Case {
        char group; // '-' none, 'r' running, 'p' paused
        int flags;
        bool sleeps, standsStill;
    };
    // An entity that manages its own sleep goes by its flags alone, so a paused group does not
    // touch it. Without that and without a group the flags have no effect. In a group, the
    // sleeping flag counts, and a paused group makes the entity both sleep and stand still unless
    // it ignores the group's pause.
    for (auto [groupKind, flags, sleeps, standsStill] : {
             Case{'-', sleeping | paused, false, false},
             Case{'-', managed | sleeping, true, false},
             Case{'r', none, false, false},
             Case{'r', sleeping, true, false},
             Case{'p', none, true, true},
             Case{'p', ignores, false, false},
             Case{'p', ignores | sleeping, true, false},
             Case{'p', managed, false, false},
             Case{'r', managed | sleeping | paused, true, true},
         }) {
        CAPTURE(groupKind);
        CAPTURE(flags);
        auto group = make<Group>(groupKind == 'p');
        auto entity = make<Entity>();
        if (groupKind != '-') entity->group = group;
        entity->sleeping = flags & sleeping;
        entity->managedSleep = flags & managed;
        entity->paused = flags & paused;
        entity->ignoreGroupPause = flags & ignores;
        CHECK(entity->isSleeping() == sleeps);
        CHECK(entity->isPaused() == standsStill);
    }
}
