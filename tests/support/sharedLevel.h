#pragma once
#include "engine/components/Children.h"
#include "game/dialog/WordBalloon.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayer.h"
#include "game/multiplayer/SFSceneState.h"
#include "support/hudLevel.h"
#include "support/rooms.h"

#include <deque>
#include <random>

// A platformer scene that is shared through a real room server. The server sends no states of its own: a test makes
// them up, and each has arrived when the call that sends it returns.
struct SharedLevel : HudLevel {
    using Entity = vessa::Entity;
    using KeyedObject = platform::KeyedObject;

    explicit SharedLevel(Device device = MOUSE, Point window = {960, 640}) : HudLevel(device, window) {
        for (const char* folder : {"assets/scenes/home", "data/multiplayer"}) {
            std::filesystem::create_directories(content / folder);
            std::filesystem::copy(built / folder, content / folder, std::filesystem::copy_options::recursive);
        }
        rooms.server->sendsStates = false;
        manager = rooms.install(*shell);
    }

    // Shares the scene, which it enters first if there is none, and waits until the own double has loaded.
    void share(bool debug = false) {
        if (!scene()) enter();
        shared = scene()->addChildGroup(platform::make<game::SFSceneGroup>(debug));
        REQUIRE(waitUntil([&] { return shared->mySFPlayer() != nullptr; }));
        flush();
        REQUIRE(within(5, [&] { return isLoaded(shared->mySFPlayer()) && queues().state_queue.empty(); }));
        play(0.2);
    }
    // Lets another user join. No frame passes.
    Ref<TestClient> admit(const std::string& name, const std::string& look = TestRooms::defaultLook) {
        others[name] = rooms.join(name, shell->island, shell->sceneName, look);
        if (me()) flush();
        return others[name];
    }
    // Lets another user join, and returns their character once it stands on the ground at x.
    Ref<Entity> meet(const std::string& name, double x) {
        admit(name);
        playState(entry(name, standing(x)));
        REQUIRE(within(5, [&] { return isLoaded(remote(name)); }));
        play(0.5);
        return remote(name);
    }

    Ref<Entity> remote(std::string_view name) const { return shared->getSFPlayerByUsername(name); }
    static bool isLoaded(const Entity* character) { return character && character->has<game::FSMControl>(); }
    static Point positionOf(const Entity* character) { return character->get<engine::Spatial>()->position(); }
    game::SFSceneState& queues() const { return *shared->getGroupEntityComponent<game::SFSceneState>(); }
    Ref<platform::RoomUser> me() const { return manager->smartFox->mySelf(); }
    int32_t idOf(std::string_view name) const { return manager->smartFox->userByName(name)->id; }
    // Returns the text in a character's word balloon, on one line.
    static std::string saying(const Entity* character) {
        for (const Ref<Entity>& child : character->get<engine::Children>()->children) {
            if (!child->has<game::WordBalloon>()) continue;
            std::string text =
                child->get<engine::Display>()->object<platform::Container>()->child<platform::TextField>("tf")->text();
            std::ranges::replace_if(
                text, [](char letter) { return letter == '\n' || letter == '\r'; }, ' ');
            return text;
        }
        return "";
    }

    // --- Making up packets
    game::AvatarMovement standing(double x) const { return {.position = {x, position().y}}; }
    // Returns a state with one entry, which is only a stamp if there is no movement.
    static KeyedObject entry(const std::string& name, std::optional<game::AvatarMovement> movement = {}) {
        KeyedObject update = KeyedObject().putLong("t", 0);
        if (movement) game::putMovement(update, *movement);
        return KeyedObject().putObject("U_" + name, update);
    }
    void flush() const { TestRooms::roundTrip(*manager->smartFox); } // Delivers what is under way, in both directions.
    void respond(std::string_view command, const KeyedObject& params) {
        rooms.server->respond(me()->name, command, params);
        flush();
    }
    void sendState(KeyedObject state = {}) { respond("U", state.putLong("T", stateTime += 100)); }
    void playState(KeyedObject state = {}) {
        sendState(std::move(state));
        REQUIRE(within(1, [&] { return queues().state_queue.empty(); }));
    }
    // Plays an action of that user.
    void act(std::string_view name, std::string_view type, KeyedObject action = {}) {
        respond("A", action.putText("AT", type).putInt("U_ID", idOf(name)).putLong("T", stateTime));
        playState();
    }

    TestRooms rooms;
    Ref<game::SmartFoxManager> manager;
    Ref<game::SFSceneGroup> shared;
    std::map<std::string, Ref<TestClient>> others;
    int64_t stateTime = 1'000'000;
};

// Sends the avatar's own updates back as those of Ann, late by 50 to 250 ms and in bursts, so that her character must
// follow an owner whom the test can see.
struct EchoLevel : SharedLevel {
    EchoLevel(Device device, unsigned seed) : SharedLevel(device), random(seed) {
        AvatarLevel::enter("<g id='platform' transform='translate(1300 470)'><rect width='300' height='20'/></g>" +
                           hitClip("climb", 200, 350, 96, 500));
        share();
        ann = meet("ann", position().x);
        ann->get<engine::Display>()->disableMouse();
        echoed = rooms.requests("U").size();
    }

    // Plays a move at random: a walk, a run or a jump, and then a rest that is long enough for Ann to arrive.
    void move() {
        const double side = position().x < 500 ? 1 : position().x > 1500 ? -1 : between(0, 1) ? 1 : -1;
        const bool jumps = between(0, 2) == 0;
        press(position() + Point{side * between(80, jumps ? 200 : 400), jumps ? -220.0 : 0});
        run(jumps ? 0.15 : between(3, 12) / 10.0);
        release();
        run(3);
    }
    void run(double seconds) {
        for (double time = 0; time < seconds; time += frameTime) {
            echo();
            watchStep();
        }
    }
    double distance() const { return (positionOf(ann) - position()).length(); }

    Ref<Entity> ann;
    int jumps = 0, needlessJumps = 0; // The latter happened within 100 px of the reported position.

private:
    struct Delayed {
        int64_t due;
        KeyedObject update;
    };
    int between(int least, int most) { return least + static_cast<int>(random() % (most - least + 1)); }

    // A late packet holds up those behind it, as on any TCP connection; hence the bursts.
    void echo() {
        flush();
        const int64_t now = platform::Clock::milliseconds();
        for (const auto updates = rooms.requests("U"); echoed < updates.size(); ++echoed)
            delayed.push_back({now + between(50, 250), updates[echoed].params});
        for (; !delayed.empty() && delayed.front().due <= now; delayed.pop_front())
            sendState(KeyedObject().putObject("U_ann", delayed.front().update));
    }
    // A jump is a change of position that the character's velocity does not explain.
    void watchStep() {
        constexpr double longestStep = 45; // A fall at top speed covers 33 px in a motion step.
        const engine::Motion& motion = *ann->get<engine::Motion>();
        const Point shown = positionOf(ann), before{motion.x, motion.y};
        step();
        if ((Point{motion.x, motion.y} - before).length() <= longestStep) return;
        ++jumps;
        if ((*ann->get<game::SFScenePlayer>()->last_server_spatial - shown).length() <= 100) ++needlessJumps;
    }

    std::mt19937 random;
    std::deque<Delayed> delayed;
    size_t echoed = 0;
};
