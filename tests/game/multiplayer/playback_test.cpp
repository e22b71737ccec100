// The pace at which a room's states are played, and what they and the players' actions do to the characters.
#include "game/components/animation/RigAnimation.h"
#include "game/components/timeline/Timeline.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/SFScenePlayerSystem.h"
#include "game/util/CharUtils.h"
#include "platform/paint/Surface.h"
#include "support/sharedLevel.h"

using namespace game;

namespace {

Anim animationOf(const Ref<Entity>& character) { return CharUtils::getRigAnim(character)->currentId(); }
// A negative scaleX counts as facing right, so a figure that is not mirrored looks left. When Ann
// at 800 turns to Bob at 700, her scaleX must not be negative.
bool facesRight(const Entity* character) { return character->get<Spatial>()->scaleX < 0; }
// Returns a fresh object, so a caller can chain further fields to it, as the "MS" action below
// does with TU_ID.
KeyedObject withText(std::string_view text) { return KeyedObject().putText("M", text); }

} // namespace

TEST_CASE("playback: a burst of states is played one period apart, and faster while many wait") {
    SharedLevel level;
    level.share();
    for (int i = 0; i < 8; ++i) level.sendState();
    std::vector<int> gaps; // In milliseconds.
    // Each pass counts the updates of 1 ms during which the queue holds exactly `left` states.
    // gaps[0] thus belongs to eight waiting states and gaps[7] to the last one. If one update took
    // two states, the next gap would stay 0 and fail the comparison.
    for (size_t left = 8; left > 0; --left) {
        gaps.push_back(0);
        for (; level.queues().state_queue.size() == left; ++gaps.back()) level.engine->update(0.001);
    }
    // The period is 50 ms while at least four states wait, 95 ms with three or two, and 100 ms
    // with one.
    const int expected[] = {50, 50, 50, 50, 95, 95, 100}; // After a state that leaves 7, 6, … 1.
    // The index is shifted by one because gaps[0], the time until the first state is taken, is not
    // compared. The 2 ms of tolerance absorb the rounding of the 1 ms steps.
    for (size_t i = 0; i < std::size(expected); ++i) CHECK(std::abs(gaps[i + 1] - expected[i]) <= 2);
}

TEST_CASE("playback: a long frame drops states, but no full one, not the newest, and no last position") {
    // Works on a queue of its own, without a level: five states numbered 0 to 4, of which
    // fullState is marked as full; -1 marks none. The result strings together the numbers that are
    // left.
    const auto survivors = [](int fullState, size_t count) {
        SFSceneState queues;
        for (int i = 0; i < 5; ++i) queues.addState(KeyedObject().putInt("n", i).putBool("F", i == fullState));
        queues.skipStates(count);
        std::string numbers;
        for (const KeyedObject& state : queues.state_queue) numbers += std::to_string(*state.getInt("n"));
        return numbers;
    };
    CHECK(survivors(-1, 3) == "34");
    // The count says how many states are looked at, not how many go: of 0, 1 and 2, the full state
    // 1 stays, which leaves 1, 3 and 4.
    CHECK(survivors(1, 3) == "134");
    // A count beyond the length of the queue still leaves the newest state.
    CHECK(survivors(-1, 99) == "4");

    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800);
    // Only the oldest state holds the position 300; the four after it name Ann without one. If a
    // dropped state took its position along, she would remain at 800.
    level.sendState(level.entry("ann", level.standing(300)));
    for (int i = 0; i < 4; ++i) level.sendState(level.entry("ann"));
    // A single update of 0.35 s, not many short ones, makes several states due at once and so
    // forces the dropping.
    level.engine->update(0.35);
    CHECK(level.queues().state_queue.size() <= 2);
    level.play(1);
    CHECK(level.positionOf(ann).x == doctest::Approx(300));
}

TEST_CASE("playback: an action waits for the first state that is later than itself") {
    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800);
    // The stamp lies 100 past the level's current state time, so the next state is not yet later
    // than the action, and the one after it is.
    const KeyedObject think = KeyedObject().putText("AT", "T").putLong("T", level.stateTime + 100);
    level.respond("A", KeyedObject(think).putInt("U_ID", level.idOf("ann")));
    // The second action names an id that was not taken from any player here. It has to leave the
    // queue as well, or the check for an empty queue at the end fails.
    level.respond("A", KeyedObject(think).putInt("U_ID", 9999));
    level.playState();
    // do_not_disturb serves as the visible sign that the "T" action has run.
    CHECK(!ann->get<SFScenePlayer>()->do_not_disturb);
    level.playState();
    CHECK(ann->get<SFScenePlayer>()->do_not_disturb);
    CHECK(level.queues().action_queue.empty());
}

TEST_CASE("playback: the meter shows after two seconds without states, and goes three seconds after they are back") {
    SharedLevel level;
    level.share();
    const Ref<Clip> meter =
        level.shared->getGroupById("signalMeter")->getEntityById("signalStrength")->get<Display>()->object<Clip>();
    // Tops the queue up to three states before each 0.1 s, so that it does not run dry. Ten
    // additions of 0.1 end just below 1, so receiveFor(1) makes eleven passes; keep that in mind
    // when changing the durations.
    const auto receiveFor = [&](double seconds) {
        for (double time = 0; time < seconds; time += 0.1) {
            while (level.queues().state_queue.size() < 3) level.sendState();
            level.play(0.1);
        }
    };
    receiveFor(1);
    // The limit of two seconds lies between the two checks, which come after 1.9 s and 2.7 s of
    // silence.
    level.play(1.9);
    CHECK(!meter->visible());
    level.play(0.8);
    CHECK(meter->visible());
    CHECK(meter->currentFrame() == 3);
    level.picture("meter");
    // The frame falls as the silence goes on: 3 after 2.7 s, 1 after 6.7 s.
    level.play(4);
    CHECK(meter->currentFrame() == 1);

    // The meter climbs back to frame 5 before it is hidden. After 5.5 s of regular states it is
    // full but still shown, and a second later it is gone.
    receiveFor(5.5);
    CHECK(meter->visible());
    CHECK(meter->currentFrame() == 5);
    receiveFor(1);
    CHECK(!meter->visible());
}

TEST_CASE("players: the avatar is reported ten times a second, with its movement only when that has changed") {
    SharedLevel level;
    level.share();
    // The room keeps every request it has had, so the earlier ones are counted and cut off. The
    // first flush makes sure that updates still under way count as earlier; the second brings in
    // the last of the new ones.
    const auto updatesDuring = [&](double seconds) {
        level.flush();
        const auto before = std::ssize(level.rooms.requests("U"));
        level.play(seconds);
        level.flush();
        auto updates = level.rooms.requests("U");
        updates.erase(updates.begin(), updates.begin() + before);
        return updates;
    };
    const auto standing = updatesDuring(1.05);
    // Ten updates are due in 1.05 s, and one more or less is allowed for where the period starts.
    CHECK(standing.size() >= 9);
    CHECK(standing.size() <= 11);
    // With a single parameter an update has no room for a movement.
    for (const rooms::Request& update : standing) CHECK(update.params.size() == 1);

    level.press({900, level.position().y});
    // The avatar is walking now, so the latest update must hold a readable movement; the REQUIRE
    // guards the accesses that follow.
    const auto movement = readMovement(updatesDuring(0.5).back().params);
    REQUIRE(movement);
    CHECK(movement->position.x > 550);
    CHECK(movement->velocity.x > 200);
    CHECK(movement->moveToTarget);
    CHECK(movement->target.x > 850);

    // The switch is static and would silence the avatar in later tests too, so it must be reset.
    // The check between is a CHECK, which does not end the test when it fails, so the reset is
    // still reached.
    SFScenePlayerSystem::TEST_TIMEOUT = true;
    CHECK(updatesDuring(0.5).empty());
    SFScenePlayerSystem::TEST_TIMEOUT = false;
}

TEST_CASE("players: a character ignores 10 px of difference, walks up to 100 px, and jumps beyond") {
    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800);
    struct Case {
        double difference;
        bool moves, jumps;
    };
    // The values lie just inside and outside the limits of 10 and 100 px, in both directions. Each
    // case starts from where the one before has left Ann, so their order matters.
    for (const Case& test : {Case{9.9, false, false}, {-12, true, false}, {99.9, true, false}, {-101, true, true}}) {
        CAPTURE(test.difference);
        const double from = level.positionOf(ann).x, to = from + test.difference;
        level.playState(level.entry("ann", level.standing(to)));
        level.play(0.08);
        // After only 0.08 s a walking character has not covered 60 px, even with 99.9 to go, while
        // one that jumps has covered all 101.
        CHECK((std::abs(level.positionOf(ann).x - from) > 60) == test.jumps);
        level.play(1);
        // The comparison is exact: with a difference of 9.9 Ann may not move at all, and being 9.9
        // px off still passes the next check.
        CHECK((level.positionOf(ann).x != from) == test.moves);
        CHECK(std::abs(level.positionOf(ann).x - to) <= 10);
        CHECK(CharUtils::getStateType(ann) == "stand");
    }
}

TEST_CASE("players: a character walks on while entries are missing, but not once its owner has stopped") {
    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800);
    AvatarMovement walking = level.standing(800);
    // The walk leads from 800 to 860. A single state announces it and no further entry for Ann
    // follows, yet she must be past 840 after a second.
    walking.target = walking.position + Point{60, 0};
    walking.moveToTarget = true;
    walking.moveTime = 3; // As in a room of thirty.
    level.playState(level.entry("ann", walking));
    level.play(1);
    CHECK(level.positionOf(ann).x > 840);

    // The owner has stopped at 800 while Ann is up to 60 px ahead, so she has to come back.
    level.playState(level.entry("ann", level.standing(800)));
    level.play(1);
    CHECK(std::abs(level.positionOf(ann).x - 800) <= 10);
}

TEST_CASE("players: over a slow and uneven connection a character ends at its owner, and jumps only when far off") {
    for (const auto device : {SharedLevel::MOUSE, SharedLevel::TOUCH}) {
        CAPTURE(device);
        // A new level for each device; the five moves share it, so an error left by one move would
        // carry over into the next.
        EchoLevel level(device, 1);
        for (int move = 0; move < 5; ++move) {
            CAPTURE(move);
            level.move();
            CHECK(level.distance() <= 10);
        }
        CHECK(level.needlessJumps == 0);
    }
}

TEST_CASE("players: a character ends at its owner on a ladder, too") {
    EchoLevel level(SharedLevel::MOUSE, 1);
    level.player().walkTo({200, 560});
    level.run(2);
    // Two climbs of 200 px, each measured from where the avatar is by then. The 1.5 s after the
    // release let the other character catch up before the distance is taken.
    for (const double climb : {-200, -200}) {
        level.press(level.position() + Point{0, climb});
        level.run(0.4);
        level.release();
        level.run(1.5);
        CHECK(level.state() == "climb");
        CHECK(level.distance() <= 10);
    }
}

TEST_CASE("actions: the own emote plays on the avatar when it comes back; none plays in the air") {
    SharedLevel level;
    level.share();
    const Ref<Entity> avatar = level.shell->player, ann = level.meet("ann", 800);

    level.press({900, level.position().y - 20});
    // The emote has to arrive during a walk; without one, the later check that x stays the same
    // would prove nothing.
    REQUIRE(level.within(1, [&] { return level.state() == "walk"; }));
    level.respond("T", KeyedObject().putLong("T", 0).putInt("F", 0));
    level.act(level.me()->name, "E", withText("Laugh"));
    level.release();
    level.play(0.1);
    // x is taken shortly after the emote came in and must be exactly the same 0.3 s later, so the
    // emote has ended the walk.
    const double x = level.position().x;
    level.play(0.3);
    CHECK(animationOf(avatar) == Anim::Laugh);
    CHECK(level.position().x == x);
    CHECK(level.within(5, [&] { return animationOf(avatar) == Anim::Stand; }));

    // Ann is put high above the ground and is still falling when the emote arrives, so her fall
    // must go on.
    level.playState(level.entry("ann", AvatarMovement{.position = {800, 200}}));
    level.play(0.15);
    level.act("ann", "E", withText("Laugh"));
    level.play(0.2);
    CHECK(animationOf(ann) == Anim::Fall);
}

TEST_CASE("actions: a sleeper sleeps until they move") {
    SharedLevel level;
    level.share();
    level.act(level.me()->name, "E", withText("Cry"));
    level.act(level.me()->name, "E", withText("SitSleepLoop"));
    // Six seconds are longer than the five within which the laugh above must be over, so this
    // emote has to last by itself. It must also have taken over from the "Cry" sent just before.
    level.play(6);
    CHECK(animationOf(level.shell->player) == Anim::SitSleepLoop);
    level.press({900, level.position().y});
    level.play(0.3);
    CHECK(animationOf(level.shell->player) == Anim::Run);
}

TEST_CASE("actions: chat partners face each other, and a reply clears the message that it answers") {
    SharedLevel level;
    level.share();
    const Ref<Entity> ann = level.meet("ann", 800), bob = level.meet("bob", 700);
    // CS, CI and CT are the three numbers with which getObject finds the line below; a type of 1
    // is a message and 2 a reply.
    const auto chat = [&](const char* from, const std::string& to, int type) {
        level.act(from, "C",
                  KeyedObject().putInt("TU_ID", level.idOf(to)).putInt("CS", 0).putInt("CI", 1).putInt("CT", type));
        level.play(0.3);
    };
    // Ann is thinking when she starts to chat, so the chat must also end her thought and clear
    // do_not_disturb.
    level.act("ann", "T");
    level.play(0.3);
    CHECK(animationOf(ann) == Anim::Think);

    chat("ann", "bob", 1);
    CHECK(level.saying(ann) == level.shared->chat()->chatData()->getObject(0, 1, 1).msg);
    CHECK(!facesRight(ann));
    CHECK(facesRight(bob));
    CHECK(animationOf(ann) == Anim::Stand);
    CHECK(!ann->get<SFScenePlayer>()->do_not_disturb);
    // The ids are kept with the sender until somebody replies; Bob's reply to Ann empties them.
    CHECK(ann->get<SFScenePlayer>()->last_msg_ids == std::array{0, 1, 1});

    chat("bob", "ann", 2);
    CHECK(level.saying(bob) == level.shared->chat()->chatData()->getObject(0, 1, 2).msg);
    CHECK(!ann->get<SFScenePlayer>()->last_msg_ids);

    // Bob has been facing right, to Ann. A text for the avatar must turn him round.
    level.act("bob", "MS", withText("Hi").putInt("TU_ID", level.me()->id));
    level.play(0.3);
    CHECK(level.saying(bob) == "Hi");
    CHECK(!facesRight(bob));
}

TEST_CASE("actions: a shared object is announced with its sender") {
    SharedLevel level;
    level.share();
    level.meet("ann", 800);
    struct Listener : Object {
        void hear(const ValueMap& object, Entity& sender) {
            heard += sender.get<SFScenePlayer>()->user->name + " " + object["ball"].text();
        }
        std::string heard;
    };
    const auto listener = make<Listener>();
    level.shared->objectRecieved.add(listener.get(), &Listener::hear);
    // Nothing is played between this call and the check, so the listener must have been called by
    // the time act returns.
    level.act("ann", "PSO", KeyedObject().putObject("G_Obj", KeyedObject().putText("ball", "red")));
    CHECK(listener->heard == "ann red");
}

TEST_CASE("actions: the own icon goes when the avatar moves, and the room is told") {
    SharedLevel level;
    level.share();
    const Ref<Entity> own = level.shared->mySFPlayer();
    level.scene()->getSystem<SFScenePlayerSystem>()->showIcon(*own, *make<Surface>(48, 40));
    // This reference is kept so that the entity can still be asked for its group after the icon
    // has been taken away.
    const Ref<Entity> icon = own->get<SFScenePlayer>()->icon;
    level.play(0.3);
    // The icon is 48 px wide, so an offset of 24 centres it over the avatar.
    CHECK(level.positionOf(icon).x == doctest::Approx(level.position().x - 24));
    CHECK(level.positionOf(icon).y == doctest::Approx(level.position().y - 100).epsilon(0.001));
    CHECK(animationOf(level.shell->player) == Anim::Think);

    level.press({900, level.position().y});
    level.play(0.4);
    level.flush();
    CHECK(!icon->group);
    // Exactly one request in all means that showing the icon sent none.
    REQUIRE(level.rooms.requests("A").size() == 1);
    CHECK(level.rooms.requests("A")[0].params.getText("AT") == "CA");
}
