#pragma once
#include "vessa/Entity.h"
#include "vessa/ListIteratingSystem.h"

namespace vessa {

// The usual base class of a system, which updates the nodes of all entities that are awake:
//
//     class MotionSystem : public GameSystem<MotionNode> {
//     public:
//         MotionSystem() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}
//
//     private:
//         void updateNode(MotionNode&, double time) override;
//         void nodeAdded(MotionNode&) override; // and nodeRemoved, where needed
//     };
template <class N> class GameSystem : public ListIteratingSystem<N> {
public:
    using ListIteratingSystem<N>::ListIteratingSystem;

    void update(double time) override {
        for (N& node : this->nodeList)
            if (!node.entity->isSleeping()) this->updateNode(node, time);
    }
};

} // namespace vessa
