// What hostile players and a hostile server can do to a shared scene.
#include "game/multiplayer/untrusted.h"

#include "game/util/SkinUtils.h"
#include "platform/base/trace.h"
#include "platform/text/utf8.h"
#include "support/sharedLevel.h"

#include <climits>

using namespace game;

namespace {

// A shared scene with Ann, which fails the test if anything throws or warns, or if the player's storage changes.
struct BesiegedLevel : SharedLevel {
    // The dialog gives the avatar a line with the id "gift" that sets off the event "cheated"; a
    // later test has Ann's room send that word as a text. The files are recorded and the sink is
    // replaced only after Ann has come in, so what loading writes or logs does not count.
    BesiegedLevel() {
        file("dialog.xml", "<dialogs><npc id='player'><statement id='gift' triggerEvent='completeEvent' "
                           "triggerEventArgs='cheated'>Thanks!</statement></npc></dialogs>");
        share();
        ann = meet("ann", 800);
        savedBefore = saved();
        problems.clear();
        sinkBefore = setProblemSink([](std::string_view line) { problems += line; });
    }
    // The sink goes back first, so that saving once more logs to the usual place. CHECK suits a
    // destructor because it does not throw, as REQUIRE would.
    ~BesiegedLevel() {
        setProblemSink(sinkBefore);
        CHECK(problems == "");
        CHECK(saved() == savedBefore);
    }
    // Saves the game, lets pending work run and writes the store out before it reads the folder.
    // The map runs from path to content, so a file that is new, gone or changed makes two results
    // differ.
    std::map<std::string, std::string> saved() {
        shell->saveGame();
        play(0.1);
        LocalStore::writeAll();
        std::map<std::string, std::string> files;
        for (const auto& file : std::filesystem::recursive_directory_iterator(user))
            if (file.is_regular_file()) files[file.path()] = get(file.path());
        return files;
    }

    Ref<Entity> ann;
    std::map<std::string, std::string> savedBefore;
    LogSink sinkBefore;
    // Static because the sink is a lambda without captures. All tests share it, hence the clear()
    // in the constructor.
    static inline std::string problems;
};

// Wrong types, the limits of both integer widths, and numbers that are not finite or nearly too
// large for a float.
const std::vector<KeyedValue> oddValues = {std::string("x"), std::string(), INT_MIN,      INT_MAX,
                                           INT64_MIN,        INT64_MAX,     NAN,          INFINITY,
                                           -3.0e38f,         true,          KeyedObject()};

// Returns copies of a packet in each of which one value, at any depth, is odd or missing.
std::vector<KeyedObject> corruptions(const KeyedObject& packet) {
    std::vector<KeyedObject> copies;
    for (const auto& [key, value] : packet.entries()) {
        // Each key yields one copy for each of the eleven odd values and one without the key, so a
        // packet with two plain values gives 24.
        for (const KeyedValue& odd : oddValues) copies.push_back(KeyedObject(packet).put(key, odd));
        // emplace_back returns the new element, so the key is erased from the copy in the list and
        // not from the packet.
        copies.emplace_back(packet).erase(key);
        // An inner object is corrupted in the same way and put back into an otherwise intact
        // packet, so that a failure points to a single value.
        if (const KeyedObject* inner = packet.getObject(key))
            for (const KeyedObject& copy : corruptions(*inner))
                copies.push_back(KeyedObject(packet).putObject(key, copy));
    }
    return copies;
}

} // namespace

TEST_CASE("strangers: values of the wrong type and positions that are no numbers move nobody") {
    BesiegedLevel level;
    const Point avatar = level.position(), ann = level.positionOf(level.ann);
    const int32_t annId = level.idOf("ann");
    // An action waits for a state that is later than itself, so a state follows each packet, and
    // the steps give both a chance to be played.
    const auto deliver = [&](const char* command, const KeyedObject& packet) {
        level.respond(command, packet);
        level.sendState();
        level.step();
        level.step();
    };
    const KeyedObject clock = KeyedObject().putLong("T", 0).putInt("F", 0);
    for (const KeyedObject& copy : corruptions(clock)) deliver("T", copy);
    // The intact clock comes last, so that the states below do not depend on what the corrupted
    // ones left.
    level.respond("T", clock);

    KeyedObject state = level.entry("ann", level.standing(ann.x)).putLong("T", 0).putBool("F", false);
    // Entries for the avatar itself and for somebody who is not in the room go through the same
    // corruptions as Ann's.
    state.putObject("U_" + level.me()->name, KeyedObject().putLong("t", 0).putLong("R", 0));
    state.putObject("U_nobody", KeyedObject().putLong("t", 0));
    for (const KeyedObject& copy : corruptions(state)) deliver("U", copy);

    for (const char* type : {"E", "MS", "C", "PSO"}) {
        KeyedObject action = KeyedObject().putText("AT", type).putText("M", "../Walk").putLong("T", 0);
        // One action holds the fields of all four types, so each copy has a single fault whatever
        // the type reads.
        action.putInt("U_ID", annId).putInt("TU_ID", annId).putInt("CS", 0).putInt("CI", 1).putInt("CT", 2);
        for (const KeyedObject& copy : corruptions(action.putObject("G_Obj", {}))) deliver("A", copy);
    }
    level.play(1);
    CHECK(level.queues().state_queue.empty());
    // The avatar may not move at all, whereas Ann may be up to 10 px off, a difference that
    // characters ignore anyway.
    CHECK(level.position() == avatar);
    CHECK((level.positionOf(level.ann) - ann).length() <= 10);
    // The two are the avatar and Ann: the entry for "nobody" must not have created a player.
    CHECK(level.shared->allSFPlayers().size() == 2);
}

TEST_CASE("strangers: a text is shown literally and cut short, and is never the id of one of the avatar's lines") {
    BesiegedLevel level;
    level.act("ann", "S", KeyedObject().putText("M", "<font size='900'>Boo</font> &amp;"));
    level.play(0.3);
    CHECK(level.saying(level.ann) == "<font size='900'>Boo</font> &amp;");

    std::string endless;
    // This makes 10,000 characters but 15,000 bytes, as "ä" takes two bytes in UTF-8. The limit is
    // checked in characters, so a cut counted in bytes would fail.
    for (int i = 0; i < 5'000; ++i) endless += "ä\n";
    level.act("ann", "S", KeyedObject().putText("M", endless));
    level.play(0.3);
    CHECK(decodeUtf8(level.saying(level.ann)).size() == untrusted::MAX_TEXT_LENGTH);
    level.picture("endless");

    level.act(level.me()->name, "S", KeyedObject().putText("M", "gift"));
    level.play(0.3);
    CHECK(level.saying(level.shell->player) == "gift");
    // Time for a spoken line to end, after which a real "gift" statement would have set off its
    // event.
    level.play(3);
    CHECK(!level.shell->checkEvent("cheated"));
}

TEST_CASE("strangers: a look names parts of their own kind, and no other file") {
    BesiegedLevel level;
    // Puts the shirt into the tenth field of a look whose other fields include numbers out of
    // range and another path.
    const auto look = [](const std::string& shirt) {
        return "0,99999999999,-1,0,100,3,1,2,4," + shirt + ",2,1,1,1,1,1,1,followed:../x^moxFollowed:y";
    };
    // Six wrong shirts inside a whole look, then two looks that are wrong altogether: an empty one
    // and one of separators alone.
    const std::string wrongLooks[] = {look("../hair/3"),
                                      look("..\\hair\\3"),
                                      look("/etc/passwd"),
                                      look("http://x"),
                                      look("4.xml?"),
                                      look(std::string(300, 'a')),
                                      "",
                                      ",,,"};
    int count = 0;
    for (const std::string& wrong : wrongLooks) {
        CAPTURE(wrong);
        // Each look arrives in two ways: Ann changes into it, and a new guest comes in with it.
        // The guest must finish loading, and Ann must keep the shirt and skin colour she had.
        level.others["ann"]->send("UC", KeyedObject().putText("char_look", wrong));
        TestRooms::roundTrip(*level.others["ann"]);
        const std::string name = "guest" + std::to_string(++count);
        level.admit(name, wrong);
        CHECK(level.within(5, [&] { return level.isLoaded(level.remote(name)); }));
        CHECK(SkinUtils::hasSkinValue(level.ann, "shirt", 11));
        CHECK(SkinUtils::hasSkinValue(level.ann, "skinColor", 16764057));
    }
}

TEST_CASE("strangers: their characters set off none of the scene's zones") {
    struct Watcher : Object {
        void entered() { ++count; }
        int count = 0;
    };
    const auto watcher = make<Watcher>();
    SharedLevel level;
    // The scene is entered before it is shared, so that the watcher is already listening when Ann
    // appears inside the zone at 800.
    level.AvatarLevel::enter(hitClip("zone", 800, 550, 100, 100));
    level.scene()->getEntityById("zone")->get<hit::Zone>()->entered.add(watcher.get(), &Watcher::entered);
    level.share();
    level.meet("ann", 800);
    CHECK(watcher->count == 0);
    // The avatar's own walk must set the zone off; otherwise the count of 0 above could just mean
    // that the zone does not work.
    level.ends(level.player().walkTo({800, 560}));
    CHECK(watcher->count == 1);
}

TEST_CASE("strangers: a flood of packets fills no queue beyond its limit, and the room recovers") {
    BesiegedLevel level;
    level.meet("bob", 700)->remove<FSMControl>(); // His actions wait, as if he were still loading.
    const KeyedObject action = KeyedObject().putText("AT", "S").putText("M", "Hi").putInt("U_ID", level.idOf("bob"));
    // Only this oldest state holds Ann's position. She must still end at 300, although far more
    // states follow than the queue can hold.
    level.sendState(level.entry("ann", level.standing(300)));
    for (int i = 0; i < 1000; ++i) {
        level.rooms.server->respond(level.me()->name, "U", level.entry("ann").putLong("T", 1));
        // Every other action is stamped 0 and is due at once, so it moves on to Bob's own list;
        // the rest are stamped with the largest time and stay in the room's queue. That way both
        // limits are reached.
        level.rooms.server->respond(level.me()->name, "A", KeyedObject(action).putLong("T", i % 2 ? 0 : INT64_MAX));
    }
    level.flush();
    CHECK(level.queues().state_queue.size() == SFSceneState::MAX_STATES);
    CHECK(level.queues().action_queue.size() == SFSceneState::MAX_ACTIONS);
    level.play(0.5);
    CHECK(level.remote("bob")->get<SFScenePlayer>()->action_objs.size() == SFScenePlayer::MAX_ACTIONS);

    CHECK(level.within(6, [&] { return level.queues().state_queue.empty(); }));
    CHECK(level.positionOf(level.ann).x == doctest::Approx(300));
    // Even after the flood, a new action must take effect.
    level.act("ann", "T");
    CHECK(level.ann->get<SFScenePlayer>()->do_not_disturb);
}
