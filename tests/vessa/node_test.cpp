/*
 * Checks when nodes come into being, how long lists live and how lists are reordered. The engine
 * keeps a list for each node type in use, and adding or removing components updates it at once,
 * without a frame. Required slots decide whether an entity has a node; optional ones are only
 * filled and emptied. Listeners on the lists write a log that shows the order of the changes.
 */
#include "platform/base/Error.h"
#include "vessa/Engine.h"
#include "vessa/OwnNode.h"

#include <doctest/doctest.h>

using namespace vessa;

namespace {
struct Place : Component {
    explicit Place(double v = 0) : x(v) {}
    double x;
};
struct Speed : Component {};
struct Offset : Component {};
struct MoveNode : Node {
    Slot<Place> place;
    Slot<Speed> speed;
    Maybe<Offset> offset;
};
// Nothing is required here, so each entity of the engine gets such a node, even one without
// components.
struct AnyNode : Node {
    Maybe<Offset> offset;
};
struct PlaceNode : Node {
    Slot<Place> place;
};

struct Log : Object {
    std::string text;
    void added(MoveNode& node) { text += "+" + node.entity->name(); }
    void removed(MoveNode& node) { text += "-" + node.entity->name(); }
};
} // namespace

TEST_CASE("a node exists exactly while its entity has all required components") {
    Turn turn;
    auto engine = make<Engine>();
    auto movers = engine->getNodeList<MoveNode>();
    auto all = engine->getNodeList<AnyNode>();
    auto log = make<Log>();
    movers->nodeAdded.add(log.get(), &Log::added);
    movers->nodeRemoved.add(log.get(), &Log::removed);

    auto a = make<Entity>("a"), b = make<Entity>("b");
    engine->addEntity(a);
    CHECK(all->head()->entity == a);
    a->add<Place>();
    CHECK(movers->empty());
    a->add<Speed>();
    // The reference is good only as long as this node is: replacing Speed further down makes a new
    // one.
    MoveNode& node = *movers->head();
    CHECK(!node.offset);
    CHECK_THROWS_WITH(node.offset->nodesAddedTo = 0, "No (anonymous namespace)::Offset here");

    Offset* offset = a->add<Offset>(); // fills its slot without a signal
    CHECK(node.offset == offset);
    // Counted once for each node that holds it, here the MoveNode and the AnyNode of a.
    CHECK(offset->nodesAddedTo == 2);
    a->remove<Offset>();
    CHECK(!node.offset);
    CHECK(offset->nodesAddedTo == 0);
    CHECK(log->text == "+a");

    b->add<Place>();
    b->add<Speed>();
    engine->addEntity(b);
    a->add<Speed>(); // another one: leaves and joins again at the end
    CHECK(log->text == "+a+b-a+a");
    CHECK(movers->tail()->entity == a);
    engine->removeEntity(b);
    a->remove<Place>();
    CHECK(log->text == "+a+b-a+a-b-a");
    CHECK(movers->empty());
}

TEST_CASE("a list lasts as long as somebody uses it") {
    auto engine = make<Engine>();
    auto entity = make<Entity>();
    Place* place = entity->add<Place>();
    engine->addEntity(entity);
    auto one = engine->getNodeList<PlaceNode>(), other = engine->getNodeList<PlaceNode>();
    // Dropping one handle leaves the list to the other; dropping the last removes it and releases
    // the components from its nodes.
    one = {};
    CHECK(engine->hasNodeList<PlaceNode>());
    CHECK(other->head()->entity == entity);
    other = {};
    CHECK(!engine->hasNodeList<PlaceNode>());
    CHECK(place->nodesAddedTo == 0);
    engine->update(0.1);
    // The new list is filled from the entities that are already in the engine.
    other = engine->getNodeList<PlaceNode>();
    CHECK(other->head()->entity == entity);
    engine = nullptr; // what is kept of it stays sound
    CHECK(other->empty());
}

TEST_CASE("a stand-alone node is counted, and keeps its components") {
    auto entity = make<Entity>();
    // A weak reference, so that the test itself does not keep the component alive.
    Weak<Place> place = entity->add<Place>(3);
    {
        // The entity has no Speed, yet the node is made, with that required slot empty. It goes on
        // holding Place after the entity has dropped it, and frees it at the end of the block.
        OwnNode<MoveNode> node(*entity);
        entity->remove<Place>();
        CHECK(node->place->x == 3);
        CHECK(place->nodesAddedTo == 1);
        CHECK(!node->speed);
    }
    CHECK(!place);
}

TEST_CASE("nodes are sorted and swapped in place; equal ones keep their order") {
    Turn turn;
    auto engine = make<Engine>();
    auto nodes = engine->getNodeList<PlaceNode>();
    auto names = [&] {
        std::string forth, back;
        for (auto& node : nodes) forth += node.entity->name();
        // Walks back from the tail as well, since a swap or sort could mend the links in one
        // direction and break the other.
        for (Node* node = nodes->tail(); node; node = node->previous) back.insert(0, node->entity->name());
        CHECK(back == forth);
        return forth;
    };
    auto at = [&](const char* name) -> PlaceNode& {
        for (auto& node : nodes)
            if (node.entity->name() == name) return node;
        throw Error("no such node");
    };
    // Compares whole tens only, so 31, 35 and 30 are equal and a, c, g must keep that order. The
    // groups are e (0), then b, d, f (1), then a, c, g (3).
    auto byTens = [](PlaceNode& a, PlaceNode& b) { return int(a.place->x / 10) - int(b.place->x / 10); };

    // Sorting an empty list must do no harm.
    nodes->mergeSort(byTens);
    const std::pair<const char*, double> places[] = {{"a", 31}, {"b", 12}, {"c", 35}, {"d", 11},
                                                     {"e", 5},  {"f", 19}, {"g", 30}};
    for (auto [name, x] : places) {
        auto entity = make<Entity>(name);
        entity->add<Place>(x);
        engine->addEntity(entity);
    }
    struct Case {
        const char *first, *second, *after;
    };
    // Neighbours, both ends, and two with one between them. Each pair is swapped twice, which
    // restores the order, and for the second swap the first node named lies behind the other in
    // the first two pairs.
    for (auto [first, second, after] : {Case{"a", "b", "bacdefg"},
                                        {"a", "b", "abcdefg"},
                                        {"a", "g", "gbcdefa"},
                                        {"a", "g", "abcdefg"},
                                        {"c", "e", "abedcfg"},
                                        {"e", "c", "abcdefg"}}) {
        nodes->swap(at(first), at(second));
        CHECK(names() == after);
    }
    // The test case runs once for each sort, so both start from the same unsorted list.
    SUBCASE("merging") { nodes->mergeSort(byTens); }
    SUBCASE("inserting") { nodes->insertionSort(byTens); }
    CHECK(names() == "ebdfacg");
}
