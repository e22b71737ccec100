#pragma once
#include "engine/ShellApi.h"
#include "game/multiplayer/SFSceneState.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

class SFSceneGroup;

struct SFSceneStateNode : Node {
    Slot<SFSceneState> sfSceneState;
};

// The jitter buffer of a shared scene. It plays the room's states one period apart, however unevenly they arrive, and
// a little faster while several wait. Playing a state hands each entry, and the actions that precede it, to the
// players' characters. It also runs while the scene is paused, so that nothing piles up.
class SFSceneStateSystem : public ListIteratingSystem<SFSceneStateNode>, public NeedsShellApi {
public:
    static constexpr double MAX_SILENCE = 5; // After this many seconds without a state, the meter is at its lowest.

    explicit SFSceneStateSystem(SFSceneGroup& sceneGroup);

    void removeFromEngine(Engine& engine) override;

private:
    void updateNode(SFSceneStateNode& node, double time) override;
    void logStatus(const SFSceneState& queues) const;
    void changeSilence(double seconds);
    void catchUp(SFSceneState& queues, double time) const;
    void play(SFSceneState& queues);
    void deliverEntry(std::string_view userName, KeyedObject entry) const;
    void deliverActions(SFSceneState& queues, int64_t before) const;

    Weak<SFSceneGroup> sceneGroup_;
    double budget_ = 0;         // The seconds until the next state may be played.
    bool clockRunning_ = false; // The budget runs down only while a state waits.
    double silence_ = 0;        // Grows while the queue is empty, and shrinks while it is not.
};

} // namespace game
