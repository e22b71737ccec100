#pragma once
// A linked list of the nodes of one class, in the order in which their entities matched. Entities may be added and
// removed during iteration: a removed node keeps its links and slots until the engine's update ends.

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
    struct Order { // A type-erased three-way comparison.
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
    virtual void dispatchAdded(Node&) = 0;
    virtual void dispatchRemoved(Node&) = 0;
    void append(Node&);
    void insertAfter(Node* place, Node&);
    void unlink(Node&);
};

template <class N> class NodeList : public NodeListBase {
public:
    Signal<N&> nodeAdded, nodeRemoved;

    N* head() const { return static_cast<N*>(head_); }
    N* tail() const { return static_cast<N*>(tail_); }

    struct Iterator {
        Node* node;
        N& operator*() const { return *static_cast<N*>(node); }
        Iterator& operator++() {
            node = node->next;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {head_}; }
    Iterator end() const { return {nullptr}; }

    void swap(N& a, N& b) { NodeListBase::swap(a, b); }

    // These are stable sorts; `compare` returns a negative number, 0 or a positive number. Insertion sort suits lists
    // that are nearly sorted.
    template <class F> void insertionSort(F compare) { NodeListBase::insertionSort(orderBy(compare)); }
    template <class F> void mergeSort(F compare) { NodeListBase::mergeSort(orderBy(compare)); }

private:
    template <class F> static Order orderBy(F& compare) {
        return {[](void* by, Node& a, Node& b) -> double {
                    return (*static_cast<F*>(by))(static_cast<N&>(a), static_cast<N&>(b));
                },
                &compare};
    }
    void dispatchAdded(Node& node) override { nodeAdded.dispatchInTurns(static_cast<N&>(node)); }
    void dispatchRemoved(Node& node) override { nodeRemoved.dispatchInTurns(static_cast<N&>(node)); }
};

template <class N> const NodeClass& nodeClass() {
    static_assert(std::is_base_of_v<Node, N> && std::is_trivially_destructible_v<N>, "a node only lists its slots");
    static const NodeClass read(
        sizeof(N), [](void* memory) -> Node* { return new (memory) N; },
        []() -> std::unique_ptr<NodeListBase> { return std::make_unique<NodeList<N>>(); });
    return read;
}

} // namespace vessa
