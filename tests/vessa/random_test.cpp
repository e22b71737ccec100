// A randomised model test: entities, components and systems are added and removed, also during iteration and from node
// signals. After each frame the engine must agree with a simple model.
#include "platform/base/census.h"
#include "vessa/Engine.h"
#include "vessa/GameSystem.h"

#include <algorithm>
#include <array>
#include <doctest/doctest.h>
#include <random>
#include <source_location>

using namespace vessa;

namespace {
// A component that carries the model's figures beside its real count of destroy calls: how many
// model entities hold it, and how many calls are due by now.
struct Part : Component {
    explicit Part(int k) : kind(k) {}
    void destroy() override { ++destroyed; }
    const int kind;
    int destroyed = 0;
    int holders = 0, expected = 0; // of the model
    bool waits = false;            // for the end of the update
};
template <int k> struct PartOf : Part {
    PartOf() : Part(k) {}
};
using A = PartOf<0>;
using B = PartOf<1>;
using C = PartOf<2>;
using D = PartOf<3>;
constexpr int kinds = 4;

struct ABNode : Node {
    Slot<A> a;
    Slot<B> b;
};
struct BNode : Node {
    Maybe<C> c;
    Slot<B> b;
};
struct CDNode : Node {
    Slot<D> d;
    Slot<C> c;
    Maybe<A> a;
};
struct EveryNode : Node {
    Maybe<D> d;
};
constexpr int lists = 4;
// Rows are the lists in the order AB, B, CD, Every; columns are the kinds A to D. Only required
// slots are marked. The empty row is all false, so each entity fits the last list. The row number
// is also the list index of compare and Walker.
constexpr std::array<std::array<bool, kinds>, lists> needs{
    {{true, true, false, false}, {false, true, false, false}, {false, false, true, true}, {}}};

struct Model { // of one entity
    Ref<Entity> entity;
    std::array<Ref<Part>, kinds> parts;
    std::array<int64_t, lists> joined{}; // when its node came; 0 without one
    std::array<int64_t, lists> met{};    // in which walk
    bool busy = false;                   // an operation on it is under way

    bool fits(size_t list) const {
        for (size_t kind = 0; kind < kinds; ++kind)
            if (needs[list][kind] && !parts[kind]) return false;
        return true;
    }
};

struct World {
    Ref<Engine> engine = make<Engine>();
    std::vector<std::unique_ptr<Model>> alive;
    std::vector<Ref<Part>> waiting;
    Nodes<ABNode> ab = engine->getNodeList<ABNode>();
    Nodes<BNode> b = engine->getNodeList<BNode>();
    Nodes<CDNode> cd = engine->getNodeList<CDNode>();
    // The fixed seed makes the dice fall the same way in each run.
    std::mt19937 dice{11};
    int64_t clock = 0, walks = 0, operations = 0;
    uint_least32_t wrong = 0; // the first line that did not hold
    int depth = 0, announcing = 0, systems = 0;
    bool nested = false; // operations from within announcements too: then lists may be in another order

    size_t roll(size_t sides) { return dice() % sides; }
    // The default argument is evaluated at the call, so the line is the caller's. Only the first
    // failure is kept, as later ones may merely follow from it.
    void expect(bool holds, std::source_location place = std::source_location::current()) {
        if (!holds && !wrong) wrong = place.line();
    }
    // Gives null without entities and also when the dice hit a busy one, so callers must check.
    Model* any() {
        if (alive.empty()) return nullptr;
        Model* model = alive[roll(alive.size())].get();
        return model->busy ? nullptr : model;
    }
    Model* modelOf(const Entity* entity) {
        for (auto& model : alive)
            if (model->entity == entity) return model.get();
        return nullptr;
    }

    // Outside an update the clean-up is due at once. During one, the part goes on the waiting
    // list, at most once thanks to the flag, and compare settles it after the frame.
    void drop(Part& part) {
        if (--part.holders) return;
        if (!engine->updating) ++part.expected;
        else if (!std::exchange(part.waits, true)) waiting.push_back(&part);
    }
    // Setting the part that is already there changes nothing. Any other change to a required slot
    // ends the node; if the entity still fits, it joins again with a new, later number. So
    // replacing B moves an entity with A and B to the end of both the AB and the B list. Optional
    // slots leave the place alone.
    void set(Model& model, size_t kind, Part* part) {
        if (model.parts[kind] == part) return;
        if (model.parts[kind]) drop(*model.parts[kind]);
        if (part) ++part->holders;
        model.parts[kind] = part;
        for (size_t list = 0; list < lists; ++list) {
            if (needs[list][kind]) model.joined[list] = 0;
            if (!model.joined[list] && model.fits(list)) model.joined[list] = ++clock;
        }
    }

    void act() {
        // An operation can set off node signals whose handlers act again, so this ends the
        // recursion after four levels.
        if (depth > 3) return;
        ++depth;
        ++operations;
        const size_t what = roll(100);
        if (what < 15) come();
        else if (what < 25) leave();
        else if (what < 65) gain();
        else if (what < 95) lose();
        else changeSystems();
        --depth;
    }
    void come() {
        if (alive.size() > 50) return leave();
        // The model is complete before the engine hears of the entity, because systems may look it
        // up or act on it while the nodes are announced.
        alive.push_back(std::make_unique<Model>());
        Model& model = *alive.back();
        model.entity = make<Entity>();
        for (size_t list = 0; list < lists; ++list)
            if (model.fits(list)) model.joined[list] = ++clock;
        engine->addEntity(model.entity);
    }
    void leave() {
        Model* model = any();
        if (!model) return;
        // Keeps the entity alive once its model is erased, until the engine has removed it.
        Ref<Entity> entity = model->entity;
        for (auto& part : model->parts)
            if (part) drop(*part);
        std::erase_if(alive, [&](auto& m) { return m.get() == model; });
        engine->removeEntity(entity);
    }
    Ref<Part> made(size_t kind) {
        switch (kind) {
        case 0: return make<A>();
        case 1: return make<B>();
        case 2: return make<C>();
        default: return make<D>();
        }
    }
    void gain() {
        Model* model = any();
        Model* other = any();
        if (!model) return;
        const size_t kind = roll(kinds);
        // One time in three the part is shared with another entity that has this kind, which gives
        // parts with several holders.
        Ref<Part> part = roll(3) == 0 && other && other->parts[kind] ? other->parts[kind] : made(kind);
        change(*model, kind, part);
    }
    void lose() {
        if (Model* model = any()) change(*model, roll(kinds), nullptr);
    }
    // The model changes first, so that handlers called by the engine see the new state. Being busy
    // keeps any() from choosing this entity meanwhile; nested operations can't erase the model,
    // and the reference stays good. The classes are listed by kind number.
    void change(Model& model, size_t kind, const Ref<Part>& part) {
        static constexpr std::array<Class*, kinds> classes{&classOf<A>, &classOf<B>, &classOf<C>, &classOf<D>};
        model.busy = true;
        set(model, kind, part);
        if (part) model.entity->add(part);
        else model.entity->take(*classes[kind]);
        model.busy = false;
    }
    void changeSystems();

    // Without nested operations the list must match the due entities one by one, in order of
    // joining. With them, only membership and number are compared.
    template <class N> void compare(const Nodes<N>& nodes, size_t list) {
        std::vector<Model*> due;
        for (auto& model : alive)
            if (model->joined[list]) due.push_back(model.get());
        auto order = [&](Model* a, Model* b) { return a->joined[list] < b->joined[list]; };
        if (!nested) std::sort(due.begin(), due.end(), order);
        size_t count = 0;
        for (N& node : nodes) {
            if (nested) expect(std::any_of(due.begin(), due.end(), [&](Model* m) { return m->entity == node.entity; }));
            else expect(count < due.size() && due[count]->entity == node.entity);
            ++count;
        }
        expect(count == due.size());
    }
    void compare() {
        // The update is over, so a waiting part without a holder must have been destroyed by now.
        // It is checked here because no model entity leads to it any more.
        for (auto& part : std::exchange(waiting, {})) {
            part->waits = false;
            if (!part->holders) ++part->expected;
            expect(part->destroyed == part->expected);
        }
        compare(ab, 0);
        compare(b, 1);
        compare(cd, 2);
        // The world holds no handle on this list, so it exists only while some Walker uses it.
        if (engine->hasNodeList<EveryNode>()) compare(engine->getNodeList<EveryNode>(), 3);
        for (BNode& node : b)
            expect(node.c == node.entity->find(classOf<C>) && node.b == node.entity->find(classOf<B>));
        for (auto& model : alive) {
            expect(engine->getEntityByName(model->entity->name()) == model->entity);
            for (auto& part : model->parts)
                if (part) expect(part->entitiesAddedTo == part->holders && part->destroyed == part->expected);
        }
        expect(engine->entities().size() == alive.size() && engine->systems().size() == static_cast<size_t>(systems));
    }
};
World* world = nullptr;

template <class N, size_t list> class Walker : public ListIteratingSystem<N> {
public:
    using ListIteratingSystem<N>::ListIteratingSystem;
    // Each model that joined before the walk and is still in the list must have been met in it.
    // One that joined or rejoined on the way has a number above start and is not asked for.
    void update(double time) override {
        const int64_t start = world->clock;
        ++world->walks;
        ListIteratingSystem<N>::update(time);
        for (auto& model : world->alive) // who stayed was met
            if (model->joined[list] && model->joined[list] <= start) world->expect(model->met[list] == world->walks);
    }

private:
    void updateNode(N& node, double) override {
        if (Model* model = world->modelOf(node.entity)) model->met[list] = world->walks;
        if (world->roll(4) == 0) world->act();
        // The action above may have removed this very node, and its slots must still be readable.
        // An empty slot is right only if it is optional.
        for (auto& place : nodeClass<N>().slots) {
            auto* part = static_cast<Part*>(NodeClass::heldIn(node, place)); // good until the update is over
            world->expect(part ? part->nodesAddedTo >= 0 : place.optional);
        }
    }
    void nodeAdded(N&) override { announced(1); }
    void nodeRemoved(N&) override { announced(-1); }
    // The count would fall below zero if a node's going were heard without its coming. In the
    // nested run, one announcement in eight sets off another operation.
    void announced(int change) {
        present += change;
        world->expect(present >= 0);
        if (!world->nested || world->roll(8)) return;
        ++world->announcing;
        world->act();
        --world->announcing;
    }
    int present = 0;
};

void World::changeSystems() {
    auto running = engine->systems();
    // The more systems there are, the likelier one goes: never with none, two times in eight with
    // two, and from eight on the choice always falls on removal.
    if (roll(8) < running.size()) {
        if (announcing) return; // it could hear that a node goes before it has heard that it came
        --systems;
        return engine->removeSystem(running[roll(running.size())]);
    }
    ++systems;
    const FixedTimestep step = roll(2) ? FixedTimestep::motion : FixedTimestep::none;
    Ref<System> system;
    switch (roll(lists)) {
    case 0: system = make<Walker<ABNode, 0>>(0, step); break;
    case 1: system = make<Walker<BNode, 1>>(0, step); break;
    case 2: system = make<Walker<CDNode, 2>>(0, step); break;
    default: system = make<Walker<EveryNode, 3>>(0, step); break;
    }
    // Only five priorities, so equal ones are frequent.
    engine->addSystem(system, static_cast<int>(roll(5)));
}
} // namespace

TEST_CASE("a million changes, and the core agrees with its model") {
    for (bool nested : {false, true}) {
        World all;
        world = &all;
        world->nested = nested;
        // Two runs of half a million operations each. The loop stops at the first frame that
        // disagrees, so the noted line belongs to it.
        while (world->operations < 500'000) {
            {
                Turn turn;
                world->act();
                // Slightly less than a motion step of 1/30 s: from zero, the first frame reaches
                // 0.9 of a step and runs none, the second reaches 1.8, runs one and keeps 0.8.
                world->engine->update(0.03);
                world->compare();
            }
            if (world->wrong) break;
        }
        CAPTURE(nested);
        CAPTURE(world->operations);
        CHECK(world->wrong == 0);
        world->nested = false; // nobody acts while all goes
    }
    // Both worlds are gone here, so no engine, entity or part may be left, not even ones that hold
    // each other.
    for (auto& row : census()) {
        CAPTURE(readableName(*row.of->type));
        for (const Class* c : {&classOf<Engine>, &classOf<Entity>, &classOf<A>, &classOf<B>, &classOf<C>, &classOf<D>})
            CHECK(row.of != c);
    }
}
