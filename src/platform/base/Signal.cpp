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
    uint64_t number = 0; // Ascending; a dispatch skips listeners added after it began.
    bool once = false;
    bool removed = false; // Removed, but still linked until no dispatch is running.
};
} // namespace

// A doubly linked list with a free list, so that steady adding and removing allocates nothing. Long lists also get a
// hash index.
struct SignalBase::List {
    Listener* head = nullptr;
    Listener* tail = nullptr;
    Listener* unused = nullptr; // The free list, linked by `next`.
    std::unordered_map<StoredCall::Identity, Listener*, Hash> index;
    uint64_t lastNumber = 0;
    size_t live = 0;
    size_t sweepAt = 32; // The size at which listeners of dead owners are next swept.
    int depth = 0;
    bool indexed = false;
    bool needsCleanUp = false;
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
            if (!l->removed && l->call.same(call)) return l;
        return nullptr;
    }

    void insert(StoredCall&& call, bool once) {
        if (find(call)) return;
        if (live >= sweepAt) sweep();
        Listener* l = unused ? std::exchange(unused, unused->next) : new Listener;
        l->call = std::move(call);
        l->once = once;
        l->removed = false;
        l->number = ++lastNumber;
        l->previous = tail;
        l->next = nullptr;
        (tail ? tail->next : head) = l;
        tail = l;
        ++live;
        if (indexed) addToIndex(l);
    }

    void addToIndex(Listener* l) {
        if (!l->call.hasBound()) index.emplace(l->call.identity(), l);
    }

    void sweep() {
        ++depth; // Destructors may re-enter this list, so unlinking is deferred.
        for (Listener* l = head; l; l = l->next)
            if (!l->removed && !l->call.ownerAlive()) remove(l);
        leave();
        if (!indexed) {
            indexed = true;
            for (Listener* l = head; l; l = l->next)
                if (!l->removed) addToIndex(l);
        }
        sweepAt = std::max<size_t>(32, 2 * live);
    }

    void remove(Listener* l) {
        if (l->removed) return;
        l->removed = true;
        --live;
        if (indexed && !l->call.hasBound()) index.erase(l->call.identity());
        if (depth) needsCleanUp = true; // A running dispatch may be at this listener.
        else StoredCall freed = unlink(l);
    }

    StoredCall unlink(Listener* l) {
        (l->previous ? l->previous->next : head) = l->next;
        (l->next ? l->next->previous : tail) = l->previous;
        l->next = std::exchange(unused, l);
        return std::move(l->call);
    }

    void leave() { // Ends a dispatch or another traversal.
        if (--depth) return;
        if (closed) {
            delete this;
            return;
        }
        if (!std::exchange(needsCleanUp, false)) return;
        std::vector<StoredCall> freed; // Destroyed last, because bound values may re-enter this list.
        for (Listener* l = head; l;) {
            Listener* next = l->next;
            if (l->removed) freed.push_back(unlink(l));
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

void SignalBase::removeIf(bool (*matches)(const Object& owner)) {
    if (!list_) return;
    List& list = *list_;
    ++list.depth;
    for (Listener* l = list.head; l; l = l->next)
        if (l->call.ownerAlive() && matches(*l->call.owner())) list.remove(l);
    list.leave();
}

size_t SignalBase::numListeners() const {
    size_t count = 0;
    if (list_)
        for (Listener* l = list_->head; l; l = l->next) count += !l->removed && l->call.ownerAlive();
    return count;
}

void SignalBase::close() {
    List* list = std::exchange(list_, nullptr);
    if (list->depth) list->closed = true; // The running dispatch deletes it.
    else delete list;
}

void SignalBase::send(void** arguments, bool inTurns) {
    List& list = *list_; // A listener may destroy the signal.
    struct Traversal {
        List& list;
        explicit Traversal(List& l) : list(l) { ++l.depth; }
        ~Traversal() { list.leave(); }
    } traversal(list);
    const uint64_t last = list.lastNumber;
    for (Listener* l = list.head; l && l->number <= last; l = l->next) {
        if (l->removed) continue;
        if (!l->call.ownerAlive()) {
            list.remove(l);
            continue;
        }
        if (l->once) list.remove(l); // The callback stays valid until the outermost dispatch ends.
        if (inTurns) runTurn([&] { l->call.runWith(arguments); });
        else l->call.runWith(arguments);
        if (list.closed) return;
    }
}

} // namespace platform
