#pragma once
// A handle to the engine's list of one node class. The list is maintained while a handle exists.
//
//     Nodes<HitNode> hits{this};     // As a system's field, it is valid while the system is added.
//     for (auto& balloon : engine->getNodeList<BalloonNode>()) …

#include "vessa/NodeList.h"

namespace vessa {

class Engine;
class Family;
class System;

class NodesBase {
public:
    NodesBase(const NodesBase&) = delete;
    explicit operator bool() const { return family_; }

protected:
    using ClassOfNodes = const NodeClass& (*)();
    NodesBase() = default;
    NodesBase(System* user, ClassOfNodes);
    explicit NodesBase(Family&);
    NodesBase(NodesBase&& other) noexcept : family_(std::exchange(other.family_, nullptr)) {}
    NodesBase& operator=(NodesBase&& other) noexcept {
        std::swap(family_, other.family_);
        return *this;
    }
    ~NodesBase() { release(); }
    NodeListBase* list() const;

private:
    friend class Engine;
    friend class NodeListLock;
    void take(Engine&);
    void release();

    Ref<Family> family_;
    ClassOfNodes nodeClass_ = nullptr;
};

template <class N> class Nodes : public NodesBase {
public:
    Nodes() = default;
    explicit Nodes(System* user) : NodesBase(user, &nodeClass<N>) {}

    NodeList<N>* operator->() const { return static_cast<NodeList<N>*>(list()); }
    NodeList<N>& operator*() const { return *operator->(); }
    auto begin() const { return operator->()->begin(); }
    auto end() const { return operator->()->end(); }

private:
    friend class Engine;
    using NodesBase::NodesBase;
};

// Defers changes to a node list while in scope, so that every listener gets nodeAdded before nodeRemoved.
class NodeListLock {
public:
    explicit NodeListLock(Family&);
    explicit NodeListLock(const NodesBase&);
    ~NodeListLock(); // Applies the deferred changes.
    NodeListLock(const NodeListLock&) = delete;

private:
    Turn turn_;
    Ref<Family> family_;
};

} // namespace vessa
