/*
 * Takes the room's states from their queue at an even pace and spreads them over the characters.
 * In each frame, states that a long frame has overrun are skipped, then at most one is played once
 * the budget is used up. Its entries go to state_obj, or create a character that does not exist
 * yet, and the actions older than it go to action_objs. Both wait there for the
 * SFScenePlayerSystem.
 */
#include "game/multiplayer/SFSceneStateSystem.h"

#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayer.h"
#include "game/multiplayer/protocol.h"
#include "vessa/SystemPriorities.h"

#include <algorithm>
#include <fmt/core.h>

namespace game {

SFSceneStateSystem::SFSceneStateSystem(SFSceneGroup& sceneGroup)
    : ListIteratingSystem(SystemPriorities::update), sceneGroup_(&sceneGroup) {}

void SFSceneStateSystem::removeFromEngine(Engine& engine) {
    if (shellApi) shellApi->log("");
    ListIteratingSystem::removeFromEngine(engine);
}

void SFSceneStateSystem::updateNode(SFSceneStateNode& node, double time) {
    if (!sceneGroup_ || sceneGroup_->removalPending) return;
    SFSceneState& queues = *node.sfSceneState;
    const RoomClient& client = *shellApi->smartFox();
    // The flag is from the frame before, so time that passed before a state was waiting is not
    // charged. The budget may fall below zero, and play carries the rest over.
    if (clockRunning_) budget_ -= time;

    if (!client.isConnected()) shellApi->log("Not connected!");
    else if (!client.lastJoinedRoom()) shellApi->log("Left room!");
    else if (queues.state_queue.empty()) changeSilence(time);
    else {
        logStatus(queues);
        catchUp(queues, time);
        changeSilence(-time);
        if (budget_ <= 0) play(queues);
    }
    clockRunning_ = !queues.state_queue.empty();
}

void SFSceneStateSystem::logStatus(const SFSceneState& queues) const {
    const RoomClient& client = *shellApi->smartFox();
    const Room& room = *client.lastJoinedRoom();
    // The front state is about to be played and does not count. The queue must not be empty here,
    // or the subtraction would wrap around.
    const size_t backlog = queues.state_queue.size() - 1;
    const char* rating = backlog <= 1 ? "optimal" : backlog <= 3 ? "congested slightly" : "congested greatly";
    std::string status = fmt::format("Currently in scene: '{}' with {} other players. :: Your latency is {}ms\n"
                                     "Update packets in queue: {} :: Action packets in queue: {} :: ({})",
                                     room.name, std::ssize(room.users) - 1, sceneGroup_->lag(), backlog,
                                     queues.action_queue.size(), rating);
    if (!queues.state_queue.front().has(SFSceneState::entryKey(client.mySelf()->name)))
        status += "\nWARN: You are not sending out packets.";
    shellApi->log(status);
}

void SFSceneStateSystem::changeSilence(double seconds) {
    // The clamp lets the meter recover as soon as states arrive, however long the silence was. A
    // silence of 2 seconds shows as (5 - 2) / 5 = 0.6.
    silence_ = std::clamp(silence_ + seconds, 0.0, MAX_SILENCE);
    sceneGroup_->updateSignalHUD((MAX_SILENCE - silence_) / MAX_SILENCE);
}

// A long frame skips the states whose time has passed during it.
void SFSceneStateSystem::catchUp(SFSceneState& queues, double time) const {
    // The test also prevents a division by zero. A frame of 0.35 seconds with a period of 100 ms
    // gives a count of 3.
    if (const int32_t period = sceneGroup_->updateFrequency(); period > 0)
        queues.skipStates(static_cast<size_t>(time * 1000 / period));
}

void SFSceneStateSystem::play(SFSceneState& queues) {
    using namespace protocol;
    const KeyedObject state = std::move(queues.state_queue.front());
    queues.state_queue.pop_front();
    const size_t backlog = queues.state_queue.size();
    // Adding to the budget, not setting it, keeps the average pace when a frame comes late. With
    // -0.02 left, a period of 100 ms and 2 states still waiting, the next is due in -0.02 + 0.1 -
    // 0.005 = 0.075 seconds.
    budget_ += sceneGroup_->updateFrequency() / 1000.0 - (backlog > 3 ? 0.05 : backlog > 1 ? 0.005 : 0);

    constexpr std::string_view prefix = PREFIX_USER;
    const std::optional<int64_t> time = state.getLong(TIMESTAMP_SCENE_CLOCK);
    for (const auto& [key, value] : state.entries()) {
        const auto* found = std::get_if<KeyedObject>(&value);
        if (!found || found->empty() || !key.starts_with(prefix)) continue;
        // The state is const and carries the scene clock once for all users, so each entry is
        // copied and given its own stamp.
        KeyedObject entry = *found;
        if (time) entry.putLong(TIMESTAMP_SCENE_CLOCK, *time);
        deliverEntry(std::string_view(key).substr(prefix.size()), std::move(entry));
    }
    // Actions follow the entries, since an entry may create the character that an action's sender
    // is looked up as. A state without a time releases none; they wait for a later one.
    if (time) deliverActions(queues, *time);
}

void SFSceneStateSystem::deliverEntry(std::string_view userName, KeyedObject entry) const {
    const Ref<Entity> character = sceneGroup_->getSFPlayerByUsername(userName);
    // The pointer is to a local entry, so it is valid only during the call.
    if (!character) return void(sceneGroup_->createPlayer(shellApi->smartFox()->userByName(userName), &entry));
    std::optional<KeyedObject>& waiting = character->get<SFScenePlayer>()->state_obj;
    // An entry still waiting, as for a character that is loading, is about to be replaced, so its
    // movement is first merged into the newer one.
    if (waiting) inheritMovement(entry, *waiting);
    waiting = std::move(entry);
}

void SFSceneStateSystem::deliverActions(SFSceneState& queues, int64_t before) const {
    using namespace protocol;
    for (KeyedObject& action : std::exchange(queues.action_queue, {})) {
        const std::optional<int64_t> time = action.getLong(TIMESTAMP_SCENE_CLOCK);
        const std::optional<int32_t> senderId = action.getInt(KEY_USER_ID);
        if (!time || !senderId) continue;
        // With a state at 500, an action at 480 is handed over, while those at 500 and 520 return
        // to the queue in their old order. One without a time or sender, or whose sender has no
        // character, is dropped.
        if (*time >= before) queues.action_queue.push_back(std::move(action));
        else if (const Ref<Entity> sender = sceneGroup_->getSFPlayerById(*senderId)) {
            std::vector<KeyedObject>& waiting = sender->get<SFScenePlayer>()->action_objs;
            if (waiting.size() >= SFScenePlayer::MAX_ACTIONS) waiting.erase(waiting.begin());
            waiting.push_back(std::move(action));
        }
    }
}

} // namespace game
