#pragma once
// The engine's list of one node class, for as long as this is kept.
//
//     Nodes<HitNode> hits{this};     // a field of a system: there while the system runs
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
    friend class StillNodes;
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

// While nodes are announced none comes or goes: who hears of a node hears of it before it hears of its end.
class StillNodes {
public:
    explicit StillNodes(Family&);
    explicit StillNodes(const NodesBase&);
    ~StillNodes(); // now they do
    StillNodes(const StillNodes&) = delete;

private:
    Turn turn_;
    Ref<Family> family_;
};

} // namespace vessa
