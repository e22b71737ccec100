/*
 * Links and sorts nodes through the pointers inside them, without allocating. A null place in
 * insertAfter() means the front of the list. Both sorts move a node ahead of another only if the
 * other compares strictly greater, which keeps equal nodes in order.
 */
#include "vessa/NodeList.h"

#include <array>
#include <utility>

namespace vessa {

void NodeListBase::append(Node& node) { insertAfter(tail_, node); }

void NodeListBase::insertAfter(Node* place, Node& node) {
    node.previous = place;
    node.next = place ? place->next : head_;
    (place ? place->next : head_) = &node;
    (node.next ? node.next->previous : tail_) = &node;
}

// The node keeps its own links, because an iterator may be at it.
void NodeListBase::unlink(Node& node) {
    (node.previous ? node.previous->next : head_) = node.next;
    (node.next ? node.next->previous : tail_) = node.previous;
}

void NodeListBase::swap(Node& a, Node& b) {
    if (&a == &b) return;
    // Makes sure that a comes first if the two are neighbours, the case that the last line
    // handles.
    if (b.next == &a) return swap(b, a);
    Node* const beforeA = a.previous;
    Node* const beforeB = b.previous;
    unlink(a);
    unlink(b);
    insertAfter(beforeA, b);
    // For neighbours, beforeB is a itself, which is unlinked by now, so a goes after b instead: x
    // a b y becomes x b a y.
    insertAfter(beforeB == &a ? &b : beforeB, a);
}

void NodeListBase::insertionSort(Order order) {
    for (Node *node = head_, *next; node; node = next) {
        // Saved first, because moving the node overwrites its links.
        next = node->next;
        Node* place = node->previous;
        while (place && order.after(*place, *node)) place = place->previous;
        if (place == node->previous) continue;
        unlink(*node);
        insertAfter(place, *node);
    }
}

void NodeListBase::mergeSort(Order order) {
    auto merged = [&](Node* early, Node* late) { // Uses only the `next` links.
        Node start;
        for (Node* last = &start;; last = last->next) {
            if (!early || !late) {
                last->next = early ? early : late;
                return start.next;
            }
            // A reference to whichever list supplies the next node, so that advancing it below
            // advances that list. Ties take the early one.
            Node*& first = order.after(*early, *late) ? late : early;
            last->next = first;
            first = first->next;
        }
    };
    std::array<Node*, 64> runs{}; // Bottom-up: runs[i] is null or has 2^i nodes, and longer runs came earlier.
    for (Node* node = head_; node;) {
        Node* run = std::exchange(node, node->next);
        run->next = nullptr;
        size_t i = 0;
        // Works like a binary counter: after three nodes, runs[0] and runs[1] are full, so the
        // fourth merges with one node, then with two, and the four land in runs[2].
        for (; runs[i]; ++i) run = merged(std::exchange(runs[i], nullptr), run);
        runs[i] = run;
    }
    Node* sorted = nullptr;
    // Goes from the newest run to the oldest, so each run is passed as the early one.
    for (Node* run : runs) sorted = merged(run, sorted);

    // Merging left the `previous` links stale, so the list is rebuilt node by node.
    head_ = tail_ = nullptr;
    while (sorted) append(*std::exchange(sorted, sorted->next));
}

} // namespace vessa
