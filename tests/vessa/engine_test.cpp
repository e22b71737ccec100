/*
 * Drives an engine through frames of chosen length and checks the order in which systems run, how
 * fixed steps catch up, when changes made during an update take effect, and how far an error
 * reaches. In the ordering tests each system appends its name to one shared string, so a frame can
 * be compared as text. The node tests collect entity names in the system itself, as nodes are met
 * and as they come and go. The last test steps a held clock by hand, so the tick times are exact.
 */
#include "vessa/Engine.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "vessa/FrameTickProvider.h"
#include "vessa/GameSystem.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace vessa;

namespace {
std::string ran;

class Noter : public System {
public:
    Noter(const char* n, FixedTimestep step = FixedTimestep::none) : System(0, step), name(n) {}
    void update(double) override { ran += name; }
    std::string name;
};
struct SpecialNoter : Noter {
    using Noter::Noter;
};

// Returns the names in running order: a system that takes two fixed steps appears twice, one that
// takes none is absent.
std::string frame(Engine& engine, double time) {
    ran.clear();
    engine.update(time);
    return ran;
}
constexpr double step = FixedTimestep::motion.time;
} // namespace

TEST_CASE("systems run by priority, equal ones in order of adding, linked ones together at the first one's place") {
    Turn turn;
    auto engine = make<Engine>();
    engine->addSystem(make<Noter>("e", FixedTimestep::motion), 14);
    engine->addSystem(make<Noter>("c"), 12);
    engine->addSystem(make<Noter>("d"), 12);
    engine->addSystem(make<Noter>("b", FixedTimestep::motion), 10);
    // Two whole steps are due. b and e share the motion step, so they run together at b's priority
    // 10, once through for each step, although e itself has 14.
    CHECK(frame(*engine, 2 * step) == "bebecd");
    CHECK(frame(*engine, step / 2) == "cd");
    CHECK(engine->fixedTimestepAccumulatorRatio("motion") == doctest::Approx(0.5));
    CHECK(frame(*engine, step / 2) == "becd");

    engine->addSystem(make<Noter>("a", FixedTimestep::motion), 0);
    engine->addSystem(make<Noter>("f", FixedTimestep::animation), 5);
    engine->addSystem(make<Noter>("g", FixedTimestep{1. / 60}), 6); // alone
    engine->addSystem(make<Noter>("h", FixedTimestep{1. / 60}), 7);
    // 0.034 s holds one step of 1/30 and two of 1/60. g and h have equal steps but are not linked,
    // so each catches up by itself: "gghh", not "ghgh".
    CHECK(frame(*engine, 0.034) == "abefgghhcd");
    engine->fixedTimestepUpdates = false;
    // Without fixed steps each system runs once at its own priority, however short the frame, so b
    // at 10 and e at 14 are apart again.
    CHECK(frame(*engine, 0.001) == "afghbcde");
}

TEST_CASE("at most five fixed steps catch up; the fraction is kept") {
    Turn turn;
    auto engine = make<Engine>();
    auto last = make<Noter>("z", FixedTimestep::motion);
    last->onlyApplyLastUpdateOnCatchup = true;
    engine->addSystem(make<Noter>("a", FixedTimestep::motion), 1);
    engine->addSystem(last, 2);
    struct Case {
        double time;
        const char* runs;
        double left;
    };
    // The step is 1/30 s, so 0.05 s is 1.5 steps: one runs, and the half that stays makes two with
    // the next 0.05 s. Later 0.2 s on top of 0.48 makes 6.48 steps: five run, the sixth is dropped
    // and 0.48 stays. A time that is not a number must leave the accumulator as it was.
    for (auto [time, runs, left] : {Case{0.05, "az", 0.5},
                                    {0.05, "aaz", 0},
                                    {0.016, "", 0.48},
                                    {0.2, "aaaaaz", 0.48},
                                    {std::nan(""), "", 0.48}}) {
        CAPTURE(time);
        CHECK(frame(*engine, time) == runs);
        CHECK(engine->fixedTimestepAccumulatorRatio("motion") == doctest::Approx(left));
    }
}

TEST_CASE("a system is found by its class or a class that it extends") {
    auto engine = make<Engine>();
    CHECK(!engine->getSystem<Noter>());
    auto special = make<SpecialNoter>("s"), late = make<SpecialNoter>("l");
    engine->addSystem(late, 5);
    // Added later but with the lower priority, so it is the one found: the search follows the
    // running order.
    engine->addSystem(special, 4);
    CHECK(engine->getSystem<Noter>() == special);
    CHECK(engine->getSystem(classOf<SpecialNoter>) == special);
    engine->removeSystem(special);
    CHECK(engine->getSystem<Noter>() == late);
}

namespace {
class Changer : public Noter { // changes the systems while they run
public:
    using Noter::Noter;
    // The name is noted first, so the turn shows in the text even if the system removes itself or
    // throws.
    void update(double time) override {
        Noter::update(time);
        if (leaves) systemManager->removeSystem(leaves);
        if (joins) systemManager->addSystem(joins, where);
        if (fails) throw Error("a broken system");
    }
    Ref<System> leaves, joins;
    int where = 0;
    bool fails = false;
};
} // namespace

TEST_CASE("systems come and go while they run, and an error ends the turn of one only") {
    Turn turn;
    auto engine = make<Engine>();
    auto changer = make<Changer>("b");
    auto c = make<Noter>("c");
    engine->addSystem(make<Noter>("a"), 1);
    engine->addSystem(changer, 2);
    engine->addSystem(c, 3);
    engine->addSystem(make<Noter>("d"), 4);

    // c leaves during b's turn, before its own, so it must not run in this frame any more.
    changer->leaves = c;
    CHECK(frame(*engine, 0.1) == "abd");
    changer->leaves = changer;
    CHECK(frame(*engine, 0.1) == "abd");
    CHECK(frame(*engine, 0.1) == "ad");

    changer->leaves = nullptr;
    changer->joins = c;
    changer->where = 9;
    engine->addSystem(changer, 2);
    CHECK(frame(*engine, 0.1) == "abdc");
    // Adding c again gives it a new priority, not a second entry; the last frame shows the new
    // order a, c, b, d.
    changer->where = 1;
    CHECK(frame(*engine, 0.1) == "abd"); // moved to a place that has had its turn

    changer->joins = nullptr;
    changer->fails = true;
    auto after = make<Noter>("!");
    // The first listener throws and the second must still be called; it notes "!" behind the
    // systems.
    engine->updateComplete.add(after.get(), [] { throw Error("a broken listener"); });
    engine->updateComplete.add(after.get(), [after = after.get()] { after->update(0); });
    CHECK(frame(*engine, 0.1) == "acbd!");
    CHECK(!engine->updating);
}

namespace {
struct Life : Component {
    int destroyed = 0;
    void destroy() override { ++destroyed; }
};
struct LifeNode : Node {
    Slot<Life> life;
};
// Keeps the names of the nodes met in updates and of those it holds now. The action is a plain
// function pointer that can't capture, so it reaches the engine through the reaper.
class Reaper : public GameSystem<LifeNode> {
public:
    using Action = void (*)(Reaper&, LifeNode&);
    explicit Reaper(Action d = nullptr) : action(d) {}
    Action action;
    std::string met, present;

private:
    void updateNode(LifeNode& node, double) override {
        met += node.entity->name();
        if (action) action(*this, node);
    }
    void nodeAdded(LifeNode& node) override { present += node.entity->name(); }
    // Erases by first letter, so the entities need distinct names of one letter.
    void nodeRemoved(LifeNode& node) override { std::erase(present, node.entity->name()[0]); }
};
Ref<Entity> living(Engine& engine, const char* name) {
    auto entity = make<Entity>(name);
    entity->add<Life>();
    engine.addEntity(entity);
    return entity;
}
} // namespace

TEST_CASE("iteration continues when the current node is removed; clean-up waits for the end of the update") {
    Turn turn;
    auto engine = make<Engine>();
    auto a = living(*engine, "a"), b = living(*engine, "b"), c = living(*engine, "c");
    auto reaper = make<Reaper>([](Reaper& self, LifeNode& node) {
        if (node.entity->name() != "b") return;
        Life* life = node.life;
        Engine& engine = *self.systemManager;
        engine.removeEntity(node.entity);
        // The entity has left, but the slot stays filled and the component intact until the update
        // is over, so the rest of an updateNode can still use them.
        CHECK(node.life == life);
        CHECK(life->destroyed == 0);
        living(engine, "d"); // joins behind: met in this walk
    });
    Ref<Life> lifeOfB = b->get<Life>(), lifeOfC = c->get<Life>();
    engine->addSystem(reaper, 1);
    CHECK(reaper->present == "abc");
    engine->update(0.1);
    CHECK(reaper->met == "abcd");
    CHECK(reaper->present == "acd");
    CHECK(lifeOfB->destroyed == 1);

    reaper->action = [](Reaper& self, LifeNode& node) { // from one entity to another: not a clean-up
        if (node.entity->name() == "c") self.systemManager->getEntityByName("a")->add(node.entity->remove<Life>());
    };
    // The Life of c has lost its entity during the walk but has a new one when clean-up is due, so
    // destroy is not called.
    engine->update(0.1);
    CHECK(a->get<Life>() == lifeOfC);
    CHECK(lifeOfC->destroyed == 0);
}

TEST_CASE("a system that can't cope with one entity still meets the others") {
    struct Picky : GameSystem<LifeNode> {
        void nodeAdded(LifeNode& node) override {
            if (node.entity->name() == "a") throw Error("a broken entity");
            met += node.entity->name();
        }
        void updateNode(LifeNode&, double) override {}
        std::string met;
    };
    Turn turn;
    const auto engine = make<Engine>();
    // These two are there before the system and c comes after it, so both ways of hearing of a
    // node are tried.
    living(*engine, "a"), living(*engine, "b");
    const auto picky = make<Picky>();
    engine->addSystem(picky, 1);
    living(*engine, "c");
    CHECK(picky->met == "bc");
}

TEST_CASE("an error in what leaves keeps nothing else from leaving") {
    struct BrokenPart : Component {
        void destroy() override { throw Error("a broken part"); }
    };
    struct BrokenSystem : System {
        void removeFromEngine(Engine&) override { throw Error("a broken system"); }
    };
    Turn turn;
    const auto engine = make<Engine>();
    const auto entity = make<Entity>();
    entity->add<BrokenPart>();
    const Ref<Life> life = entity->add<Life>();
    engine->addEntity(entity);
    const auto system = make<BrokenSystem>();
    engine->addSystem(system, 1);
    engine->removeEntity(entity);
    CHECK(life->destroyed == 1);
    // The override throws and never calls the one of System, yet the link to the engine must be
    // cleared.
    engine->removeSystem(system);
    CHECK(!system->systemManager);
}

TEST_CASE("a removed system gets nodeRemoved for its nodes, and another one keeps the list") {
    Turn turn;
    auto engine = make<Engine>();
    auto one = make<Reaper>(), other = make<Reaper>();
    engine->addSystem(one, 1);
    engine->addSystem(other, 1);
    auto a = living(*engine, "a");
    engine->removeSystem(one);
    CHECK(one->present == "");
    CHECK(other->present == "a");
    living(*engine, "b");
    CHECK(other->present == "ab");
    // Without a group an entity sleeps only if it manages its own sleep, hence both flags. Its
    // node stays in the list and is passed over.
    a->managedSleep = a->sleeping = true;
    engine->update(0.1);
    CHECK(other->met == "b");
    CHECK(one->met == "");
    engine->removeSystem(other);
    CHECK_FALSE(engine->hasNodeList<LifeNode>());
}

TEST_CASE("ticks pass the seconds since the last frame, up to a limit") {
    struct Counter : Object {
        std::vector<double> seconds;
        void tick(double time) { seconds.push_back(time); }
    };
    Clock::hold();
    auto ticks = make<FrameTickProvider>(1);
    auto counter = make<Counter>();
    ticks->add(counter.get(), &Counter::tick);
    auto pass = [](int milliseconds) {
        Clock::step(milliseconds);
        Loop::pass();
    };
    pass(500);
    ticks->start();
    pass(16);
    pass(3000);
    ticks->timeAdjustment = 0.5;
    pass(20);
    ticks->stop();
    pass(20);
    Clock::release();
    // 16 ms pass as 0.016, 3000 ms are cut to the limit of 1, and 20 ms at half speed give 0.01.
    // The frames before start and after stop add nothing.
    CHECK(counter->seconds == std::vector{0.016, 1., 0.01});
}
