/*
 * Checks how events are stored, announced and derived from others through event groups, and how
 * items, photos and activity cards build on the same progress. Island is a device with groups
 * given as XML and a Listener that notes what it hears in a short form. The tests set something
 * off and then compare take(), the announcements since the last look, with events(), which is what
 * is stored.
 */
#include "game/managers/GameEventManager.h"

#include "engine/managers/GroupManager.h"
#include "game/data/item/CardSet.h"
#include "game/managers/PhotoManager.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "support/device.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

using namespace game;

namespace {
struct Listener : Object {
    std::string heard;
    void eventTriggered(const std::string& event, bool makeCurrent, bool replay, const std::string& removed) {
        // A minus marks an event that is not made current, a star a replay, and a slash precedes
        // the event that was removed. So a replayed c is c*, and c told because a went is c/a.
        heard += event + (makeCurrent ? "" : "-") + (replay ? "*" : "") + (removed.empty() ? "" : "/" + removed) + " ";
    }
    std::string take() { return std::exchange(heard, ""); }
};

struct Island : Device {
    Ref<Listener> listener = make<Listener>();
    explicit Island(const char* groups = "<groups/>") {
        shellApi->gameEventManager()->createEventGroups(Xml::read(groups), "family");
        shellApi->eventTriggered().add(listener.get(), &Listener::eventTriggered);
    }
    std::string events() const {
        std::string all;
        for (const std::string& event : shellApi->getEvents()) all += event + " ";
        return all;
    }
};

struct Tell : vessa::System { // in the middle of a frame
    ShellApi* shellApi;
    std::string event;
    void update(double) override { shellApi->triggerEvent(event); }
};
} // namespace

TEST_CASE("completed events are stored, triggered ones announced") {
    Island island;
    CHECK(island.shellApi->completeEvent("a"));
    CHECK_FALSE(island.shellApi->completeEvent("a"));
    CHECK(island.listener->take() == "");
    island.shellApi->triggerEvent("b");
    // The true stores the event and the false keeps it from being made current, hence c- in the
    // record. The b before it is announced without being stored.
    island.shellApi->triggerEvent("c", true, false);
    CHECK(island.listener->take() == "b c- ");
    CHECK(island.events() == "a c ");

    auto door = make<Listener>();
    // A listener that joins late gets default and then the stored events as replays. After a
    // removal it is told what is left, together with the name that went; removing the same event
    // twice tells nothing.
    island.shellApi->setupEventTrigger({door.get(), &Listener::eventTriggered});
    CHECK(door->take() == "default* a* c* ");
    island.shellApi->removeEvent("a");
    CHECK(door->take() == "default/a c/a ");
    island.shellApi->removeEvent("a");
    CHECK(door->take() == "");
    CHECK_FALSE(island.shellApi->checkEvent("c", "ice"));
}

TEST_CASE("an event that is announced during a frame is dispatched after it") {
    Turn turn;
    Island island;
    auto engine = make<Engine>();
    island.shellApi->addManager(make<GroupManager>(engine));
    for (const char* event : {"first", "second"}) {
        auto tell = make<Tell>();
        tell->shellApi = island.shellApi;
        tell->event = event;
        engine->addSystem(tell, 0);
    }
    // The question mark would remain if Last were not run, so the empty string proves that it
    // looked and had nothing to find yet.
    std::string during = "?";
    struct Last : vessa::System {
        Listener* listener;
        std::string* during;
        void update(double) override { *during = listener->heard; }
    };
    auto last = make<Last>();
    last->listener = island.listener;
    last->during = &during;
    engine->addSystem(last, 1);
    engine->update(0.1);
    CHECK(during == "");
    CHECK(island.listener->take() == "first second ");
}

TEST_CASE("events that follow from others") {
    SUBCASE("come and go with them") {
        // An empty and is fulfilled; an empty or and an empty xor are not. In the group alone,
        // whose single event stands outside of and, the not has no effect: the checks find alone
        // present when net is.
        Island island(R"(<groups>
            <group event="ready"><and><event type="net"/><event type="bait"/><event type="lost" not="true"/></and></group>
            <group event="sail"><event type="ready"/></group>
            <group event="any"><or><event type="x"/><event type="y"/></or></group>
            <group event="always"><and/></group>
            <group event="never"><or/></group>
            <group event="odd"><xor/></group>
            <group event="alone"><event type="net" not="true"/></group>
        </groups>)");
        island.shellApi->completeEvent("bait");
        CHECK(island.events() == "bait always ");
        // A passing event counts while the groups are worked out, so ready, sail and alone come
        // although net is not stored. The next look at the groups finds bait without net and takes
        // them back.
        island.shellApi->triggerEvent("net"); // passing by
        CHECK(island.events() == "bait always ready sail alone ");
        island.shellApi->gameEventManager()->checkEventGroups("family");
        CHECK(island.events() == "bait always ");
        island.shellApi->completeEvent("net");
        CHECK(island.events() == "bait always net ready sail alone ");
        island.listener->take();
        // Without bait, ready falls, and with it sail, which hangs on ready.
        island.shellApi->removeEvent("bait");
        CHECK(island.events() == "always net alone ");
        CHECK(island.listener->take().ends_with("default/bait always/bait net/bait alone/bait "));
    }
    SUBCASE("can be announced, once for each change") {
        // Here told is announced without being stored, and kept is both. They hang on a, which
        // itself follows from b, so one completed event has to go two steps.
        Island island(R"(<groups>
            <group event="told" onlyTrigger="true" triggerAndSave="true"><event type="a"/></group>
            <group event="kept" triggerAndSave="true"><event type="a"/></group>
            <group event="a"><and><event type="b"/></and></group>
        </groups>)");
        island.shellApi->completeEvent("b");
        CHECK(island.listener->take() == "kept told "); // what follows comes first
        CHECK(island.events() == "b a kept ");
        // No group mentions c, but storing it is a change too, so the fulfilled groups are
        // announced again.
        island.shellApi->completeEvent("c");
        CHECK(island.listener->take() == "kept told "); // what follows comes first
    }
    // Static, so that the lambda can use it without capturing it. It is set to 0 again because the
    // test case runs anew for each subcase.
    static int told;
    told = 0;
    const auto before = setLogSink([](std::string_view line) { told += line.find("contradict") != line.npos; });
    SUBCASE("may be many, and a long chain") {
        std::string groups = "<groups>";
        // The groups are listed from e100 down to e1, against the order in which they follow from
        // each other. The result is e0 to e100, which is 101 events, and taking e0 away undoes the
        // whole chain. A chain this long must not be logged as a contradiction.
        for (int i = 100; i > 0; --i) groups += fmt::format("<group event='e{}'><event type='e{}'/></group>", i, i - 1);
        Island island((groups + "</groups>").c_str());
        island.shellApi->completeEvent("e0");
        CHECK(island.shellApi->getEvents().size() == 101);
        island.shellApi->removeEvent("e0");
        CHECK(island.events() == "");
        CHECK(told == 0);
    }
    SUBCASE("end when they contradict each other") {
        Island island(R"(<groups>
            <group event="day"><and><event type="night" not="true"/></and></group>
            <group event="night"><and><event type="day"/></and></group>
            <group event="ping" triggerAndSave="true"><and><event type="pong" not="true"/></and></group>
            <group event="pong" onlyTrigger="true"><event type="ping"/></group>
        </groups>)");
        // Since day asks for no night and night asks for day, the groups can't settle, and ping
        // and pong go round in the same way. Each completed event logs one line for all of it and
        // is stored nevertheless.
        island.shellApi->completeEvent("a");
        CHECK(told == 1);
        island.shellApi->completeEvent("b");
        CHECK(told == 2);
        CHECK(island.shellApi->checkEvent("b"));
    }
    // The sink is shared by the whole program, so the old one is put back.
    setLogSink(before);
}

TEST_CASE("an item leaves its events, and is there after a restart") {
    Island island;
    ShellApi* shellApi = island.shellApi;
    shellApi->itemManager()->validCurrentItems = {"net", "rod"};
    CHECK(shellApi->getItem("net"));
    CHECK_FALSE(shellApi->getItem("net"));
    CHECK_FALSE(shellApi->getItem("moon"));
    // The list of valid items does not apply to the store: moon is refused on the island but
    // accepted there. Its events are announced, but not stored with those of the island.
    CHECK(shellApi->getItem("moon", "store"));
    CHECK(island.listener->take() == "getItem_net gotItem_net hasItem_net getItem_moon gotItem_moon hasItem_moon ");
    CHECK(island.events() == "gotItem_net hasItem_net ");
    CHECK(island.player()->inventoryType == "store");

    island.restart();
    shellApi = island.shellApi;
    CHECK(shellApi->checkHasItem("net"));
    // An item that is not on the list is hidden, not deleted: with an empty list, which lets
    // everything through, net is back.
    shellApi->itemManager()->validCurrentItems = {"rod"}; // a version that does not know it
    CHECK_FALSE(shellApi->checkHasItem("net"));
    CHECK(shellApi->getItem("rod"));
    CHECK(shellApi->getCardSet().cardIds == std::vector<std::string>{"rod"});
    shellApi->itemManager()->validCurrentItems = {};
    CHECK(shellApi->getCardSet().cardIds == std::vector<std::string>{"net", "rod"});
    shellApi->removeItem("net");
    // Removing ends the having, not the having had: the item counts as used up, while its event
    // from the pick-up stays.
    CHECK(shellApi->checkItemUsedUp("net"));
    CHECK(shellApi->checkItemEvent("net"));
    CHECK_FALSE(shellApi->checkHasItem("net"));
}

TEST_CASE("an item is given away when it leaves the player, not when it is picked up") {
    Island island(R"(<groups><group event="returned_net" triggerAndSave="true">
        <and><event type="gotItem_net"/><event type="hasItem_net" not="true"/></and></group></groups>)");
    island.shellApi->getItem("net");
    // Since gotItem_net comes before hasItem_net, the condition of the group could be true for a
    // moment in between. The record shows that nothing was announced then.
    CHECK(island.listener->take() == "getItem_net gotItem_net hasItem_net ");
    island.shellApi->removeItem("net");
    CHECK(island.listener->take().starts_with("returned_net "));
}

TEST_CASE("the activity cards are new once") {
    Device device;
    device.shellApi->itemManager()->giveActivityCards();
    CHECK((device.shellApi->checkHasItem("quiz", "games") && device.player()->newInventoryCard));
    device.player()->newInventoryCard = false; // he has looked
    device.restart();
    device.shellApi->itemManager()->giveActivityCards();
    CHECK_FALSE(device.player()->newInventoryCard);
}

TEST_CASE("whatever an announcement sets off, progress stays whole and on its island") {
    struct Door : Object {
        ShellApi* shellApi = nullptr;
        // Moves the shell to another island and throws, in the middle of an announcement. The
        // announcements that follow still arrive, and the item's events are stored on family,
        // where getItem() was called.
        void opens() {
            shellApi->island = "ice";
            throw Error("no key");
        }
    };
    Island island(R"(<groups><group event="told" onlyTrigger="true"><event type="passing"/></group></groups>)");
    auto door = make<Door>();
    door->shellApi = island.shellApi;
    island.shellApi->eventTriggered().add(door.get(), &Door::opens);
    CHECK(island.shellApi->getItem("net"));
    // The door has left the shell on ice, and the groups belong to family.
    island.shellApi->island = "family";
    island.shellApi->triggerEvent("passing");
    CHECK(island.listener->take() == "getItem_net gotItem_net hasItem_net told passing ");
    island.shellApi->island = "family";
    CHECK(island.events() == "gotItem_net hasItem_net ");
}

TEST_CASE("one island is reset") {
    Device device;
    for (const char* island : {"family", "ice"}) {
        device.shellApi->getItem("hat", island);
        device.shellApi->setUserField("x", 1, island);
        device.player()->lastScene[island] = "game.scenes.a::A";
    }
    device.shellApi->resetIslandData("family");
    // The x set above is gone as well; what the user fields hold now is the count of restarts.
    CHECK(device.player()->getJSONForIsland("family") == R"({"events":[],"items":[],"userFields":{"restarts":1}})");
    CHECK_FALSE(device.player()->lastScene.has("family"));
    CHECK(device.shellApi->checkHasItem("hat", "ice"));
    CHECK(device.shellApi->checkItemEvent("hat", true, "ice"));
    CHECK(device.shellApi->getUserField("x", "ice") == Value(1));
}

TEST_CASE("a photo is taken once") {
    Device device;
    auto photos = device.shellApi->addManager(make<PhotoManager>());
    CHECK(photos->take("beach", "family"));
    CHECK_FALSE(photos->take("beach", "family"));
    CHECK(photos->remove("beach", "family"));
    CHECK_FALSE(photos->checkIsTaken("beach", "family"));
}
