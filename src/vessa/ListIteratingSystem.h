/*
 * Passes each node of a list to updateNode() and connects the list's signals to two virtual hooks
 * while the system is added. The list must be attached before addToEngine() and stay so through
 * removeFromEngine(), as both lock it.
 */
#pragma once
#include "platform/base/Error.h"
#include "vessa/Nodes.h"
#include "vessa/System.h"

namespace vessa {

// A system that updates all nodes of one class, including those of sleeping entities.
template <class N> class ListIteratingSystem : public System {
public:
    using System::System;

    void addToEngine(Engine&) override {
        // Holds back list changes until the hooks are connected, so a node that appears during the
        // loop is reported once, by the signal.
        NodeListLock lock(nodeList);
        for (N& node : nodeList) runTurn([&] { nodeAdded(node); });
        nodeList->nodeAdded.add(this, &ListIteratingSystem::nodeAdded);
        nodeList->nodeRemoved.add(this, &ListIteratingSystem::nodeRemoved);
    }
    void removeFromEngine(Engine&) override {
        NodeListLock lock(nodeList);
        // Disconnecting first keeps changes applied at the end of the lock from reaching
        // nodeRemoved() a second time.
        nodeList->nodeAdded.remove(this, &ListIteratingSystem::nodeAdded);
        nodeList->nodeRemoved.remove(this, &ListIteratingSystem::nodeRemoved);
        for (N& node : nodeList) runTurn([&] { nodeRemoved(node); });
    }
    void update(double time) override {
        for (N& node : nodeList) updateNode(node, time);
    }

protected:
    virtual void updateNode(N&, double time) = 0;
    virtual void nodeAdded(N&) {}
    virtual void nodeRemoved(N&) {}

    Nodes<N> nodeList{this};
};

} // namespace vessa
