// Joining a room, and the coming and going of its players.
#include "engine/components/Sleep.h"
#include "game/components/character/RigCharacter.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/Emotes.h"
#include "game/multiplayer/SFViewportGroup.h"
#include "game/ui/popup/ConfirmationDialogBox.h"
#include "game/util/SkinUtils.h"
#include "platform/base/census.h"
#include "platform/text/markup.h"
#include "support/sharedLevel.h"

using namespace game;

TEST_CASE("shared scene: the look reaches the server before the join, and the own double stays out of sight") {
    SharedLevel level;
    struct Commands : Object {
        void add(const rooms::Request& request) { all += request.command + ' '; }
        std::string all;
    };
    const auto commands = make<Commands>();
    // The listener is attached before the join, so that it records the commands in the order in
    // which the server gets them.
    level.rooms.server->requested.add(commands.get(), &Commands::add);
    level.share();
    // The search text is one piece, so no other command may come between these three.
    CHECK(commands->all.find("UC joinScene F ") != std::string::npos);
    CHECK(level.rooms.requests("joinScene").at(0).params ==
          KeyedObject().putText("type", "S_PUB").putText("island", "test").putText("scene", level.shell->sceneName));

    level.play(1);
    const Ref<Entity> own = level.shared->mySFPlayer();
    // The client's own double gets a character like the others, but it is parked outside the
    // scene, asleep and invisible, since the avatar already stands for the player.
    CHECK(level.positionOf(own).x == -300);
    CHECK(own->isSleeping());
    CHECK(!level.artOf(own)->visible());
    CHECK(!own->get<RigCharacter>()->costumizable);

    // The next scene is logged in already. What still arrives from the old room creates nobody there.
    level.admit("ann");
    // The connection outlives the scene, and the look was sent with it, so the count must not grow
    // when the next room is joined.
    const size_t looksSent = level.rooms.requests("UC").size();
    level.enter();
    // Another scene name means another room, one that ann is not in.
    level.shell->sceneName = "Elsewhere";
    // This late update names ann and arrives before the new group is added. The one player left at
    // the end is the client's own double.
    level.rooms.server->respond("", "U", level.entry("ann", level.standing(300)));
    level.share();
    CHECK(level.rooms.requests("UC").size() == looksSent);
    CHECK(level.shared->allSFPlayers().size() == 1);
}

TEST_CASE("shared scene: a player appears where the server says, changes clothes, and does not return after leaving") {
    SharedLevel level(SharedLevel::TOUCH);
    level.enter();
    // Ann is in the room before the client joins it. That alone creates no character, which is
    // what the check after share shows; it takes an entry for her in a state.
    level.admit("ann");
    level.share();
    CHECK(!level.remote("ann"));

    // Ann stands still, so only her first entry says where, and her character takes longer than that to load.
    level.respond("T", KeyedObject().putLong("T", 0).putInt("F", 0));
    level.sendState(level.entry("ann", level.standing(800)));
    // The second entry has no position. It must not wipe out the 800 of the first while the
    // character is still loading.
    level.sendState(level.entry("ann"));
    level.play(1);
    const Ref<Entity> ann = level.remote("ann");
    REQUIRE(level.isLoaded(ann));
    CHECK(level.positionOf(ann).x == doctest::Approx(800));
    CHECK(SkinUtils::hasSkinValue(ann, "shirt", 11));

    level.others["ann"]->send("UC",
                              KeyedObject().putText("char_look", "0,255,0,255,100,3,1,2,4,4,2,1,1,1,cap,1,1,none:"));
    // The round trip makes sure that the server has handled the new look, and flush then brings
    // the news to this client.
    TestRooms::roundTrip(*level.others["ann"]);
    level.flush();
    level.play(0.5);
    CHECK(SkinUtils::hasSkinValue(ann, "shirt", 4));
    CHECK(SkinUtils::hasSkinValue(ann, "facial", "cap"));

    // This state is still waiting in the queue when ann leaves. Her entry has to be taken out of
    // it, or playing the state would create her again.
    level.sendState(level.entry("ann", level.standing(700)));
    level.others["ann"]->leaveRoom();
    REQUIRE(waitUntil([&] { return !level.remote("ann"); }));
    CHECK(!level.queues().state_queue.front().has("U_ann"));
    // Time for the queue to be played, so that a character made too late would show up in the
    // check below.
    level.play(0.5);
    CHECK(!level.scene()->getEntityById("ann"));
}

TEST_CASE("shared scene: a user has one character at most, and never takes the id of something in the scene") {
    SharedLevel level;
    level.share();
    const Ref<Entity> avatar = level.shell->player;
    // A user's name becomes the id of an entity. These names are refused, since they belong to
    // things that the scene has or looks up by id.
    for (const char* name : {"player", "timer", "npc_friend_bitmap"}) {
        CAPTURE(name);
        level.admit(name);
        level.playState(level.entry(name, level.standing(100)));
        CHECK(!level.remote(name));
    }
    CHECK(level.scene()->getEntityById("player") == avatar);

    level.admit("ann");
    const Ref<Entity> first = level.remote("ann");
    // A second character for the same user takes the place of the first, which leaves its group,
    // so that the id ann stays unique.
    const Ref<Entity> second = level.shared->createPlayer(first->get<SFScenePlayer>()->user);
    level.play(1);
    CHECK(!first->group);
    CHECK(level.isLoaded(second));
    CHECK(level.scene()->getEntityById("ann") == second);
}

TEST_CASE("shared scene: tapping a player opens the chat, after a walk if they are far, unless they are busy") {
    SharedLevel level;
    level.share();
    struct Watcher : Object {
        void set(bool now) { open = now; }
        bool open = false;
    };
    const auto watcher = make<Watcher>();
    level.shared->chat()->chatOpen.add(watcher.get(), &Watcher::set);
    // A reference rather than a copy, so that it follows the watcher. Doctest runs the test from
    // the top for each subcase, so each starts with a new level and a closed chat.
    const bool& open = watcher->open;

    SUBCASE("near") {
        // The avatar starts at 500, so ann is 190 away: the chat opens at once and the avatar
        // stays about where it is.
        level.tap(level.positionOf(level.meet("ann", 690)));
        CHECK(open);
        CHECK(level.position().x < 540);
    }
    SUBCASE("far") {
        // Here the distance is 400, so the chat has to wait for the walk to end, and the avatar
        // ends up beyond 690.
        level.tap(level.positionOf(level.meet("ann", 900)));
        CHECK(!open);
        CHECK(level.within(3, [&] { return open; }));
        CHECK(level.position().x > 690);
    }
    SUBCASE("busy") {
        const Ref<Entity> ann = level.meet("ann", 650);
        // This action makes ann busy. The tap then gets a spoken answer instead of a chat.
        level.act("ann", "T");
        level.tap(level.positionOf(ann));
        level.play(0.3);
        CHECK(!open);
        CHECK(level.saying(ann) == "I'm busy right now.");
    }
}

TEST_CASE("shared scene: when the server dies the players and the emotes go, and the avatar is the player's again") {
    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800);
    level.act(level.me()->name, "E", KeyedObject().putText("M", "Run")); // It loops.
    level.play(2);
    // While the emote runs, the avatar's own state machine is switched off. The looping emote
    // would never give it back by itself.
    REQUIRE(!level.shell->player->get<FSMControl>()->active());

    // Dropping the server cuts the connection without any goodbye to the client.
    level.rooms.server = nullptr;
    REQUIRE(waitUntil([&] { return !level.manager->smartFox->isConnected(); }));
    level.play(0.5);
    CHECK(level.shared->allSFPlayers().empty());
    CHECK(!ann->group);
    CHECK(!level.shared->emotes());
    // The chat is kept, unlike the players and the emotes.
    CHECK(level.shared->chat());

    // A press that makes the avatar walk proves that its state machine is in charge again.
    level.press({900, level.position().y});
    CHECK(level.within(2, [&] { return level.position().x > 700; }));
}

TEST_CASE("shared scene: errors and the administrator's messages are shown as plain text, a few at a time") {
    SharedLevel level;
    const auto boxes = [&] {
        std::vector<std::string> texts;
        // The boxes are direct children of the scene; the cast passes over its other groups.
        for (const Ref<Group>& child : level.scene()->children())
            if (const auto* box = dynamic_cast<ConfirmationDialogBox*>(child.get())) texts.push_back(box->dialogText);
        return texts;
    };
    SUBCASE("no login") {
        level.rooms.features->answers["smartfox"] = FeatureStore::status("off");
        level.enter();
        // The group is added by hand here, because this login is meant to fail and there will be
        // no room to wait for.
        level.scene()->addChildGroup(make<SFSceneGroup>());
        level.play(0.5);
        CHECK(boxes() == std::vector<std::string>{"Server is down for maintenence, please try again later."});
    }
    SUBCASE("a flood of messages") {
        level.share();
        for (int i = 0; i < 50; ++i) level.rooms.server->sendAdminMessage("", "<b>Bedtime");
        level.flush();
        level.play(0.5);
        // Fifty messages leave three boxes. The tag is escaped, so the player reads it as it was
        // typed instead of seeing bold text.
        CHECK(boxes() == std::vector<std::string>(3, escapeMarkup("<b>Bedtime")));
    }
    // Holds after either subcase: an open box pauses the scene.
    CHECK(level.scene()->paused());
}

TEST_CASE("shared scene: the server can send the player to a scene, but to no other class") {
    SharedLevel level;
    level.share();
    // A weak reference, so that the test itself does not keep the old scene alive once it is
    // replaced.
    const Weak<Scene> before = level.scene();
    // An empty name, a class that is not a scene, a path and a scene that does not exist must all
    // be ignored. The request after the loop has a number where a text is expected.
    for (const char* name : {"", "game.ui.hud.Hud", "../../data/game", "game.scenes.test.level.Nowhere"})
        level.respond("S_CHG", KeyedObject().putText("S_CLS", name));
    level.respond("S_CHG", KeyedObject().putInt("S_CLS", 1));
    level.play(1);
    CHECK(level.scene() == before.get());

    level.respond("S_CHG", KeyedObject().putText("S_CLS", level.sceneClass));
    // There may be no scene at all for a moment between the two, so that is checked first.
    CHECK(level.within(5, [&] { return level.scene() && level.scene() != before.get(); }));
}

TEST_CASE("shared scene: objects, invitations and handshakes go to the room, unless the group is leaving") {
    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800);
    // The server's time is too large for 32 bits, so the checks below also show that it is carried
    // as a long. Forty milliseconds later the client must reckon 5,000,000,040.
    level.respond("T", KeyedObject().putLong("T", 5'000'000'000).putInt("F", 100));
    Clock::step(40);
    // The second round, with the group leaving, must add nothing: two actions and one handshake
    // are exactly what the first round sends.
    for (const bool leaving : {false, true}) {
        level.shared->setLeaving(leaving);
        level.shared->shareObject({{"ball", "red"}}, ann);
        level.shared->inviteToGame(KeyedObject().putText("AT", "GI"));
        level.shared->handshakePlayer(*ann);
    }
    level.flush();
    const auto actions = level.rooms.requests("A"), handshakes = level.rooms.requests("P_HSK");
    REQUIRE(actions.size() == 2);
    CHECK(actions[0].params == KeyedObject()
                                   .putText("AT", "PSO")
                                   .putObject("G_Obj", KeyedObject().putText("ball", "red"))
                                   .putInt("TU_ID", level.idOf("ann"))
                                   .putLong("t", 5'000'000'040));
    REQUIRE(handshakes.size() == 1);
    CHECK(handshakes[0].params == KeyedObject().putInt("TU_ID", level.idOf("ann")));

    // The update is 140 ms old, of which the server has held it for 30.
    const KeyedObject own = KeyedObject().putLong("t", 4'999'999'900).putLong("R", 4'999'999'950);
    level.respond("U", KeyedObject().putLong("T", 4'999'999'980).putObject("U_" + level.me()->name, own));
    // The client's time is 5,000,000,040, which is 140 after t. T minus R gives the 30 on the
    // server, and 140 - 30 leaves 110.
    CHECK(level.shared->lag() == 110);
}

TEST_CASE("shared scene: the debug view marks each reported position and shows the own double") {
    SharedLevel level;
    level.share(true);
    const Ref<Entity> marker = level.meet("ann", 800)->get<SFScenePlayer>()->spatial_debug;
    CHECK(level.positionOf(marker).x == doctest::Approx(800));
    CHECK(level.artOf(level.shared->mySFPlayer())->visible());

    // The group takes its players and their markers with it when it is removed.
    level.shared->remove();
    CHECK(!marker->group);
    CHECK(!level.scene()->getEntityById("ann"));
}

TEST_CASE("shared scene: a visit leaves nothing behind") {
    SharedLevel level;
    level.enter();
    level.admit("ann");
    const auto visit = [&] {
        level.share();
        level.playState(level.entry("ann", level.standing(800)));
        level.play(0.5);
        level.act("ann", "S", KeyedObject().putText("M", "Hi"));
        // The test's own reference has to go first, or it would keep the group alive and be
        // counted as something left behind.
        level.shared = nullptr;
        level.enter();
        std::map<std::string, int> counts;
        // Classes that share a short name are added up under it.
        for (const ClassCount& count : census()) counts[std::string(shortName(*count.of))] += count.live;
        return counts;
    };
    auto before = visit();
    // The first visit may fill caches that are meant to stay, so only growth in the second one
    // counts. A name that is new in the second visit is compared with 0 and fails.
    for (const auto& [name, live] : visit()) CHECK_MESSAGE(live <= before[name], name);
}

TEST_CASE("shared scene: an observer's view shows the room that the client is in, without joining") {
    SharedLevel level;
    level.share();
    level.admit("ann");
    // The shared group goes, but the client stays in its room, and the view takes over from there.
    level.shared->remove();
    level.shared = level.scene()->addChildGroup(make<SFViewportGroup>(false, 0, 0, 100));
    level.flush();
    level.playState(level.entry("ann", level.standing(800)));
    CHECK(level.rooms.requests("joinScene", level.me()->name).size() == 1);
    // One F came from the shared group and one from the view, while the single join is the shared
    // group's.
    CHECK(level.rooms.requests("F").size() == 2);
    CHECK(level.remote("ann"));

    level.others["ann"]->disconnect();
    CHECK(waitUntil([&] { return !level.remote("ann"); }));
}
