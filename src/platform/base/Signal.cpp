#include "platform/base/Signal.h"

#include "platform/base/Error.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

namespace platform {

namespace {
struct Hash {
    size_t operator()(const StoredCall::Identity& id) const {
        return (reinterpret_cast<size_t>(id.owner) >> 4) * 0x9E3779B97F4A7C15u ^ reinterpret_cast<size_t>(id.method);
    }
};
struct Listener {
    StoredCall call;
    Listener* previous = nullptr;
    Listener* next = nullptr;
    uint64_t number = 0; // in order of adding: a dispatch calls none that came after its start
    bool once = false;
    bool gone = false; // removed; keeps its links until no dispatch runs
};
} // namespace

// Doubly linked listeners with a stack of free ones, so that steady adding and removing allocates nothing.
// A long list is also indexed.
struct SignalBase::List {
    Listener* head = nullptr;
    Listener* tail = nullptr;
    Listener* unused = nullptr; // linked by `next`
    std::unordered_map<StoredCall::Identity, Listener*, Hash> index;
    uint64_t lastNumber = 0;
    size_t live = 0;
    size_t sweepAt = 32; // how many listeners make it worth looking for owners that have gone
    int depth = 0;
    bool indexed = false;
    bool untidy = false;
    bool closed = false;

    ~List() {
        while (head) delete std::exchange(head, head->next);
        while (unused) delete std::exchange(unused, unused->next);
    }

    Listener* find(const StoredCall& call) {
        if (call.hasBound()) return nullptr;
        if (indexed) {
            auto found = index.find(call.identity());
            return found == index.end() ? nullptr : found->second;
        }
        for (Listener* l = head; l; l = l->next)
            if (!l->gone && l->call.same(call)) return l;
        return nullptr;
    }

    void insert(StoredCall&& call, bool once) {
        if (find(call)) return;
        if (live >= sweepAt) sweep();
        Listener* l = unused ? std::exchange(unused, unused->next) : new Listener;
        l->call = std::move(call);
        l->once = once;
        l->gone = false;
        l->number = ++lastNumber;
        l->previous = tail;
        l->next = nullptr;
        (tail ? tail->next : head) = l;
        tail = l;
        ++live;
        if (indexed) remember(l);
    }

    void remember(Listener* l) {
        if (!l->call.hasBound()) index.emplace(l->call.identity(), l);
    }

    void sweep() {
        ++depth; // what goes may reach this list again: unlink afterwards
        for (Listener* l = head; l; l = l->next)
            if (!l->gone && !l->call.awake()) remove(l);
        leave();
        if (!indexed) {
            indexed = true;
            for (Listener* l = head; l; l = l->next)
                if (!l->gone) remember(l);
        }
        sweepAt = std::max<size_t>(32, 2 * live);
    }

    void remove(Listener* l) {
        if (l->gone) return;
        l->gone = true;
        --live;
        if (indexed && !l->call.hasBound()) index.erase(l->call.identity());
        if (depth) untidy = true; // keeps its links: a dispatch may stand on it
        else StoredCall freed = unlink(l);
    }

    StoredCall unlink(Listener* l) {
        (l->previous ? l->previous->next : head) = l->next;
        (l->next ? l->next->previous : tail) = l->previous;
        l->next = std::exchange(unused, l);
        return std::move(l->call);
    }

    void leave() { // a dispatch or another walk over the list
        if (--depth) return;
        if (closed) {
            delete this;
            return;
        }
        if (!std::exchange(untidy, false)) return;
        std::vector<StoredCall> freed; // bound values that go may reach this list again
        for (Listener* l = head; l;) {
            Listener* next = l->next;
            if (l->gone) freed.push_back(unlink(l));
            l = next;
        }
    }
};

void SignalBase::insert(StoredCall&& call, bool once) {
    if (!list_) list_ = new List;
    list_->insert(std::move(call), once);
}

void SignalBase::erase(const StoredCall& call) {
    if (!list_) return;
    if (Listener* l = list_->find(call)) list_->remove(l);
}

void SignalBase::removeAll() {
    if (!list_) return;
    List& list = *list_;
    ++list.depth;
    for (Listener* l = list.head; l; l = l->next) list.remove(l);
    list.leave();
}

size_t SignalBase::numListeners() const {
    size_t count = 0;
    if (list_)
        for (Listener* l = list_->head; l; l = l->next) count += !l->gone && l->call.awake();
    return count;
}

void SignalBase::close() {
    List* list = std::exchange(list_, nullptr);
    if (list->depth) list->closed = true; // its dispatch deletes it
    else delete list;
}

void SignalBase::send(void** arguments, bool inTurns) {
    List& list = *list_; // the signal itself may go while it calls
    struct Walk {
        List& list;
        explicit Walk(List& l) : list(l) { ++l.depth; }
        ~Walk() { list.leave(); }
    } walk(list);
    const uint64_t last = list.lastNumber;
    for (Listener* l = list.head; l && l->number <= last; l = l->next) {
        if (l->gone) continue;
        if (!l->call.awake()) {
            list.remove(l);
            continue;
        }
        if (l->once) list.remove(l); // the call stays good until the outermost dispatch is over
        if (inTurns) runTurn([&] { l->call.runWith(arguments); });
        else l->call.runWith(arguments);
        if (list.closed) return;
    }
}

} // namespace platform
