#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows how a group's pause, sleep off screen and parent links decide whether a system updates an entity.
// Pause the scene or its child group, or walk away, and see which of the counters went on.
class EntitySleep : public ExampleScene {
public:
    void loaded() override;

private:
    enum class Sleeps { OnPauseAndOffScreen, OnPause, Never };
    void addCounters(Group& group, const std::string& name, Sleeps sleeps);
    void addPauseButton(std::string_view name, std::string_view label, Group* group);
    void togglePause(const Weak<Group>& group);
};

} // namespace game::examples
