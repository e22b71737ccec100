#pragma once
// The nodes of one class, in the order in which their entities came to have the components. Systems may add and
// remove entities while they walk: a node that leaves keeps its links and slots until the engine's update is over.

#include "platform/base/Signal.h"
#include "vessa/Node.h"

namespace vessa {

class NodeListBase {
public:
    virtual ~NodeListBase() = default;
    NodeListBase() = default;
    NodeListBase(const NodeListBase&) = delete;

    bool empty() const { return !head_; }

protected:
    struct Order { // a comparison: negative, 0 or positive
        double (*compare)(void* by, Node&, Node&);
        void* by;
        bool after(Node& a, Node& b) const { return compare(by, a, b) > 0; }
    };
    void swap(Node&, Node&);
    void insertionSort(Order);
    void mergeSort(Order);

    Node* head_ = nullptr;
    Node* tail_ = nullptr;

private:
    friend class Family;
    virtual void announceAdded(Node&) = 0;
    virtual void announceRemoved(Node&) = 0;
    void append(Node&);
    void insertBehind(Node* place, Node&);
    void unlink(Node&);
};

template <class N> class NodeList : public NodeListBase {
public:
    Signal<N&> nodeAdded, nodeRemoved;

    N* head() const { return static_cast<N*>(head_); }
    N* tail() const { return static_cast<N*>(tail_); }

    struct Step {
        Node* node;
        N& operator*() const { return *static_cast<N*>(node); }
        Step& operator++() {
            node = node->next;
            return *this;
        }
        bool operator==(const Step&) const = default;
    };
    Step begin() const { return {head_}; }
    Step end() const { return {nullptr}; }

    void swap(N& a, N& b) { NodeListBase::swap(a, b); }

    // By a comparison of two nodes that gives a negative number, 0 or a positive one. Equal ones keep their order.
    template <class F> void insertionSort(F compare) { NodeListBase::insertionSort(orderBy(compare)); } // nearly sorted
    template <class F> void mergeSort(F compare) { NodeListBase::mergeSort(orderBy(compare)); }

private:
    template <class F> static Order orderBy(F& compare) {
        return {[](void* by, Node& a, Node& b) -> double {
                    return (*static_cast<F*>(by))(static_cast<N&>(a), static_cast<N&>(b));
                },
                &compare};
    }
    void announceAdded(Node& node) override { nodeAdded.dispatchInTurns(static_cast<N&>(node)); }
    void announceRemoved(Node& node) override { nodeRemoved.dispatchInTurns(static_cast<N&>(node)); }
};

template <class N> const NodeClass& nodeClass() {
    static_assert(std::is_base_of_v<Node, N> && std::is_trivially_destructible_v<N>, "a node only lists its slots");
    static const NodeClass read(
        sizeof(N), [](void* room) -> Node* { return new (room) N; },
        []() -> std::unique_ptr<NodeListBase> { return std::make_unique<NodeList<N>>(); });
    return read;
}

} // namespace vessa
