#pragma once
#include "engine/components/Display.h"
#include "game/components/Reflection.h"
#include "game/components/Reflective.h"
#include "vessa/GameSystem.h"

namespace game {

struct ReflectiveNode : Node {
    Slot<Reflective> reflective;
    Slot<Display> display;
};

struct ReflectionNode : Node {
    Slot<Reflection> reflection;
    Slot<Display> display;
};

// Repaints reflective surfaces, after the render system has positioned every display.
class ReflectionSystem : public GameSystem<ReflectiveNode> {
public:
    // `sortWaitTime` is the number of seconds after which the reflected entities are sorted by stacking order again.
    explicit ReflectionSystem(double sortWaitTime = 0.5)
        : GameSystem(SystemPriorities::postRender), sortWaitTime_(sortWaitTime) {}

    void addToEngine(Engine& engine) override;
    void removeFromEngine(Engine& engine) override;
    void update(double time) override;

private:
    void updateNode(ReflectiveNode& node, double time) override;
    void invalidateOrder() { sorted_ = false; }
    void sort();

    Nodes<ReflectionNode> reflected_{this};
    std::vector<ReflectionNode*> backToFront_; // Valid only while `sorted_` is set.
    bool sorted_ = false;
    double sortWaitTime_, sinceSort_ = 0;
};

} // namespace game
