/*
 * Exercises the life of groups, from being added to the manager to their removal with children,
 * entities and systems. Removal is the common thread: it may happen at once, wait for the end of a
 * running update, or meet exceptions on the way, and it has to leave the engine empty each time.
 * Most tests build a small world of shell, engine and group manager, and use logging listeners to
 * see the order. Two further tests cover the registration of managers and the memory held after
 * many groups.
 */
#include "engine/managers/GroupManager.h"

#include "engine/ShellApi.h"
#include "engine/components/Children.h"
#include "engine/components/Id.h"
#include "engine/components/Parent.h"
#include "engine/group/OwningGroup.h"
#include "platform/base/census.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {

struct Spin : Component {};
struct SpinNode : Node {
    Slot<Spin> spin;
};
// Holds a node list but does no work, so tests can watch when the system itself comes and goes.
struct SpinSystem : System {
    Nodes<SpinNode> nodes{this};
};
struct Runner : System {
    Group* target = nullptr;
    void update(double) override {
        // Removes the target from inside an update. The pointer is cleared before the call, so the
        // next update does not remove it again.
        if (target) std::exchange(target, nullptr)->remove();
    }
};

struct World {
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Engine> engine = make<Engine>();
    Ref<GroupManager> groups = shell->addManager(make<GroupManager>(engine));
    // The manager is taken out while shell and engine still exist. The members are destroyed only
    // afterwards, in reverse order.
    ~World() { shell->removeManager<GroupManager>(); }
};

struct GroupLog : Object {
    std::string log;
    void gone(Group& group) { log += group.id; }
    // Stands in for a listener that fails, to show whether those behind it are still called.
    void spill(Group&) { throw Error("ink"); }
};

struct Clumsy : Group {
    // Throws without calling Group::destroy, so the base class gets no chance to clean up by
    // itself.
    void destroy() override { throw Error("stumbled"); }
};

Ref<Group> named(std::string id) {
    auto group = make<Group>();
    group->id = std::move(id);
    return group;
}

} // namespace

TEST_CASE("groups share a running system; it goes with the last of them, or at once when one removes it") {
    World world;
    auto a = named("a"), b = named("b");
    world.groups->add(a);
    world.groups->add(b);
    Ref<SpinSystem> running = a->addSystem<SpinSystem>();
    // The second group offers its own object but gets the running one back, so the engine has one
    // system per class.
    CHECK(b->addSystem(make<SpinSystem>()) == running);
    a->remove();
    // The system was added through a, but b uses it too, so it outlives a.
    CHECK(b->hasSystem<SpinSystem>());
    b->remove();
    CHECK(!world.engine->getSystem<SpinSystem>());
}

TEST_CASE("a group takes its children first, the last before the others, and waits for a running update") {
    World world;
    auto diary = make<GroupLog>();
    auto top = named("top"), a = named("a"), b = named("b"), inner = named("i");
    world.groups->add(top);
    top->addChildGroup(a);
    top->addChildGroup(b);
    b->addChildGroup(inner);
    // All four write into one log, so the text shows the order across the whole tree.
    for (auto& group : {top, a, b, inner}) group->removed.add(diary.get(), &GroupLog::gone);
    top->addEntity(make<Entity>("one"));

    SUBCASE("at once") {
        top->remove();
        // The second call must not notify the listeners again; the log is compared with a single
        // pass.
        top->remove(); // again: a trace
    }
    SUBCASE("after the update") {
        Ref<Runner> runner = top->addSystem<Runner>();
        // The group is removed by a system of its own, in the middle of the update that runs this
        // system.
        runner->target = top;
        world.engine->update(0.1);
    }
    SUBCASE("with everything else") { world.groups->removeAll(); }
    // b was added after a and goes first, but its own child i goes before it: i, b, a, top.
    CHECK(diary->log == "ibatop");
    CHECK(world.groups->groups().empty());
    CHECK(world.engine->entities().empty());
    CHECK(world.engine->systems().empty());
}

TEST_CASE("a group is removed and all listeners are notified despite exceptions") {
    World world;
    auto diary = make<GroupLog>();
    Ref<Group> group = make<Clumsy>();
    group->id = "clumsy";
    world.groups->add(group);
    group->addEntity(make<Entity>());
    group->removed.add(diary.get(), &GroupLog::spill);
    group->removed.add(diary.get(), &GroupLog::gone);
    group->remove();
    // The name appears although destroy threw and the first listener did too; group and entity are
    // gone as well.
    CHECK(diary->log == "clumsy");
    CHECK(world.groups->groups().empty());
    CHECK(world.engine->entities().empty());
}

TEST_CASE("using the shell too early or the parent too late throws instead of crashing") {
    struct Hasty : Group {
        // The shell is not known while the constructor runs, so using it there has to throw.
        Hasty() { shellApi->viewport(); }
    };
    World world;
    CHECK_THROWS_AS(make<Hasty>(), Error);
    auto top = named("top"), popup = named("popup");
    world.groups->add(top);
    top->addChildGroup(popup);
    popup->remove();
    // After the removal there is no parent any more, and reaching through it throws.
    CHECK_THROWS_AS(popup->parent()->pause(), Error);
}

TEST_CASE("an entity's children go with it, also those of another group") {
    World world;
    auto a = named("a"), b = named("b");
    world.groups->add(a);
    world.groups->add(b);
    auto parent = make<Entity>(), child = make<Entity>();
    child->add<Id>("hand");
    // The link is made in both directions by hand: the parent lists the child and the child names
    // its parent.
    parent->add<engine::Children>(child.get());
    child->add<engine::Parent>(parent.get());
    a->addEntity(parent);
    b->addEntity(child);
    // The search below a given parent finds the child although it belongs to group b.
    CHECK(a->getEntityById("hand", parent) == child);
    CHECK(b->getEntityById("hand") == child);
    a->removeEntity(parent, WAIT);
    // WAIT leaves both entities in the engine until the next update.
    CHECK(world.engine->entities().size() == 2);
    world.engine->update(0.1);
    CHECK(world.engine->entities().empty());
    // The child has gone from b too, although only a was asked to remove its parent.
    CHECK(!b->getEntityById("hand"));
}

TEST_CASE("a group being removed is found only when there is no other") {
    World world;
    auto first = named("hud"), second = named("hud");
    world.groups->add(first);
    world.groups->add(second);
    // Of two groups with the same id the one added first is found, until it is marked for removal.
    CHECK(second->getGroupById("hud") == first);
    first->removalPending = true;
    CHECK(second->getGroupById("hud") == second);
    second->remove();
    // With the second gone, the marked group is found again, being the only one left.
    CHECK(first->getGroupById("hud") == first);
    // Given as the second argument, the group does not count as its own match.
    CHECK(!first->getGroupById("hud", first));
}

TEST_CASE("a thousand groups leave nothing behind") {
    auto total = [] {
        int count = 0;
        for (auto& row : census()) count += row.live;
        return count;
    };
    World world;
    auto scene = named("scene");
    world.groups->add(scene);
    int before = 0;
    for (int i = 0; i < 1001; ++i) {
        // The first round may create things that stay for good, so counting starts after it. The
        // remaining thousand rounds must not add a single object.
        if (i == 1) before = total();
        // A turn for each round, so that whatever is kept until its end is released before the
        // next count.
        Turn turn;
        auto group = scene->addChildGroup(named("popup"));
        group->addSystem<SpinSystem>();
        for (int k = 0; k < 50; ++k) {
            auto entity = make<Entity>();
            entity->add<Spin>();
            group->addEntity(entity);
        }
        group->remove();
    }
    CHECK(total() == before);
}

TEST_CASE("managers: one class, one manager, one registration") {
    struct Sounds : Manager {
        int built = 0;
        void construct() override { ++built; }
    };
    struct Loud : Sounds {};
    auto shell = make<ShellApi>();
    auto loud = make<Loud>();
    // The manager is registered under the class named here, not under its own, and is found by
    // that one.
    CHECK(shell->addManager<Sounds>(loud) == loud);
    CHECK(shell->getManager<Sounds>() == loud);
    // The place is taken, so a second manager gets nothing back and the first stays.
    CHECK(!shell->addManager<Sounds>(make<Loud>()));
    // The same object is refused under its own class too. Otherwise construct would run a second
    // time.
    CHECK(!shell->addManager(loud));
    CHECK(loud->built == 1);
    CHECK(shell->removeManager<Sounds>() == loud);
    // Removal also takes the link to the shell away from the manager.
    CHECK(!loud->shellApi);
    CHECK(!shell->getManager<Sounds>());
}

TEST_CASE("a removed group refuses systems, entities and child groups") {
    World world;
    auto popup = named("popup");
    world.groups->add(popup);
    auto survivor = make<Entity>();
    // The entity keeps pointing to the group, which matters for runFor at the end.
    survivor->add<OwningGroup>(popup.get());
    // Pretends that an update is running, so the removal is put off and the group can be tested in
    // between.
    world.engine->updating = true;
    popup->remove();
    // It refuses children already while the removal is pending, not only after it.
    CHECK_THROWS_AS(popup->addChildGroup(named("late")), Error);
    world.engine->update(0.1);
    CHECK(world.groups->groups().empty());

    CHECK_THROWS_AS(popup->addSystem<SpinSystem>(), Error);
    CHECK_THROWS_AS(popup->addEntity(make<Entity>()), Error);
    // The entity's owner is the removed group, so no system may be started on its behalf.
    runFor<SpinSystem>(survivor);
    CHECK(world.engine->systems().empty());
}

TEST_CASE("a group knows its parent while it is destroyed, and its deferred removals outlive it") {
    struct Popup : Group {
        void destroy() override {
            // Needs the parent to be still set at this point, and runs before the base class does
            // its own cleaning.
            parent()->unpause();
            Group::destroy();
        }
    };
    World world;
    auto scene = named("scene"), other = named("other");
    world.groups->add(scene);
    scene->addChildGroup(other);
    auto coin = make<Entity>();
    scene->addEntity(coin);
    const Ref<SpinSystem> system = scene->addSystem<SpinSystem>();
    scene->pause();

    const auto popup = scene->addChildGroup(make<Popup>());
    // These three removals are ordered through the popup, which is itself gone before the update
    // that carries them out.
    popup->removeEntity(coin, WAIT);
    popup->removeSystem(system, WAIT);
    popup->removeGroup(other, WAIT);
    popup->remove();
    // The scene was paused above, so this shows that destroy reached its parent.
    CHECK_FALSE(scene->paused());
    world.engine->update(0.1);
    CHECK(world.engine->entities().empty());
    CHECK(world.engine->systems().empty());
    CHECK(scene->children().empty());
}
