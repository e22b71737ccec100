/*
 * Lets one client report its avatar to a test server while a second client, bob, sends the
 * commands that stop it, start it again or turn it into an observer. The fixture brings both into
 * the same room and waits until the player has an SFAnt, the sign that it reports. The tests
 * mostly read the requests that the server has recorded, so they let messages make their round
 * trips before they count.
 */
#include "game/multiplayer/SFAntGroup.h"

#include "game/multiplayer/SFAnt.h"
#include "game/multiplayer/SFViewportGroup.h"
#include "support/sharedLevel.h"

using namespace game;

namespace {

// A client in test mode, and "bob", who is in the same scene and commands the bots.
struct AntFarm : SharedLevel {
    AntFarm() {
        rooms.server->sendsStates = true;
        enter();
        shell->currentProfile()->guid = "ant";
        shell->saveLook();
        // The same island and scene name lead bob to the room that the client joins afterwards.
        bob = rooms.join("bob", shell->island, shell->sceneName);
        SmartFoxManager::TEST_MODE_ON = true;
        manager->connect();
        SFAntGroup::addTo(*scene());
        REQUIRE(waitUntil([&] { return reporting(); }));
    }
    ~AntFarm() {
        // Both flags are static and outlive the scene, so a command in one test would otherwise
        // decide how the next one starts.
        SFAntGroup::active = true;
        SFAntGroup::viewportOn = false;
    }

    bool reporting() const { return shell->player->has<SFAnt>(); }
    Ref<SFViewportGroup> viewport() const { return scene()->getGroup<SFViewportGroup>(SFSceneGroup::GROUP_ID); }
    void command(const char* name, const KeyedObject& params = {}) {
        bob->send(name, params);
        TestRooms::roundTrip(*bob);
        settle();
    }
    void settle() { // Long enough for the client to get a command, and the answer to the request that it then sends.
        for (int i = 0; i < 2; ++i) TestRooms::roundTrip(*manager->smartFox);
    }
    void enterAgain() {
        enter();
        SFAntGroup::addTo(*scene());
        settle();
    }
    std::vector<rooms::Request> updatesDuring(double seconds) {
        // Updates that are still under way count as earlier ones. The second settle lets the last
        // update arrive: with 12 requests before and 21 after, the last 9 are returned.
        settle();
        const auto before = static_cast<ptrdiff_t>(rooms.requests("U", "ant").size());
        play(seconds);
        settle();
        const auto all = rooms.requests("U", "ant");
        return {all.begin() + before, all.end()};
    }
    std::string joins() const {
        std::string types;
        for (const auto& request : rooms.requests("joinScene", "ant")) types += *request.params.getText("type") + ' ';
        return types;
    }

    Ref<TestClient> bob;
};

} // namespace

TEST_CASE_FIXTURE(AntFarm, "bots: an ant reports its avatar ten times a second, in full only when it moves") {
    CHECK(rooms.requests("UL").at(0).params.getText("L_S") == shell->sceneName);
    const auto standing = updatesDuring(1);
    CHECK(standing.size() >= 8);
    CHECK(standing.size() <= 10);
    CHECK(standing.at(0).params.getObject("s")->getFloat("x") == 500);
    // Nothing has changed since the first full report, so the last one carries the time and
    // nothing else.
    CHECK(standing.back().params.size() == 1);
    CHECK(standing.back().params.getLong("t") > 800); // The room's clock, which began when bob joined.
    CHECK(standing.back().params.getLong("t") < 1100);

    press({900, ground - 20});
    const KeyedObject walking = updatesDuring(0.5).back().params;
    CHECK(walking.getObject("m")->getFloat("x") > 0);
    CHECK(walking.getObject("g")->getBool("m") == true);
    // Doctest multiplies epsilon by one plus the value, so this allows about 0.022 either way.
    CHECK(*walking.getObject("g")->getFloat("t") == doctest::Approx(0.11).epsilon(0.02));
}

TEST_CASE_FIXTURE(AntFarm, "bots: the server stops and starts an ant, also across scenes") {
    command("A_CA");
    CHECK(updatesDuring(0.5).empty());
    // A stopped ant falls silent but stays in the room.
    CHECK(bob->userByName("ant"));
    enterAgain();
    CHECK(updatesDuring(0.5).empty());
    // The stop holds in the new scene too: the only join is still the one from the fixture.
    CHECK(joins() == "S_ANT ");

    command("A_GA", KeyedObject().putInt("A_N", 1));
    CHECK(joins() == "S_ANT S_ANT ");
    // After the restart the first update has to be a full one again, as the ant has joined anew.
    CHECK(updatesDuring(0.5).at(0).params.has("s"));

    rooms.server = nullptr;
    CHECK(waitUntil([&] { return !reporting(); }));
}

TEST_CASE_FIXTURE(AntFarm,
                  "bots: the observer view shows the room already joined, and later scenes join as observers") {
    // The command is given twice to show that the second neither opens another view nor sends
    // another F.
    for (int i = 0; i < 2; ++i) command("A_VP", KeyedObject().putBool("A_VPO", true));
    REQUIRE(viewport());
    CHECK_FALSE(reporting());
    CHECK(viewport()->updateFrequency() == 100);
    CHECK(joins() == "S_ANT ");
    CHECK(rooms.requests("F").size() == 1);

    // Gives the room a state of bob's, so that the view in the next scene can learn of him.
    bob->send("U", KeyedObject().putLong("t", 1), bob->lastJoinedRoom());
    TestRooms::roundTrip(*bob);
    enterAgain();
    CHECK(joins() == "S_ANT S_OBV ");
    REQUIRE(viewport());
    CHECK(until([&] { return viewport()->getSFPlayerByUsername("bob") != nullptr; }));
    // Others do not see an observer, so the ant vanishes from bob's list.
    CHECK(waitUntil([&] { return !bob->userByName("ant"); }));
}
