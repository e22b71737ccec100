#pragma once
// A node is a system's view of one entity. A node class only lists the components that the system needs:
//
//     struct RenderNode : Node { Slot<Spatial> spatial; Slot<Display> display; Maybe<SpatialOffset> offset; };
//
// The engine keeps a node for each entity that has all the Slot components. A Maybe is optional and may be null.

#include "platform/base/Object.h"
#include "vessa/Component.h"

#include <memory>
#include <vector>

namespace vessa {

class Entity;
class NodeClass;
class NodeListBase;

class SlotBase {
protected:
    SlotBase(Class& of, bool optional) {
        if (reading) [[unlikely]]
            note(of, optional);
    }
    Component* held_ = nullptr;

private:
    friend class NodeClass;
    void note(Class&, bool optional);
    static inline constinit NodeClass* reading = nullptr;
};

template <class T> class Slot : public SlotBase {
public:
    Slot() : Slot(false) {}
    T* get() const { return static_cast<T*>(held_); }
    operator T*() const { return get(); }
    T* operator->() const {
        if (!held_) [[unlikely]]
            throwMissing(typeid(T));
        return get();
    }
    T& operator*() const { return *operator->(); }

protected:
    explicit Slot(bool optional) : SlotBase(classOf<T>, optional) {}
};

template <class T> class Maybe : public Slot<T> {
public:
    Maybe() : Slot<T>(true) {}
};

struct Node {
    Entity* entity = nullptr;
    Node* previous = nullptr;
    Node* next = nullptr;
};

// The layout of a node class, discovered by constructing one prototype whose slots register themselves.
class NodeClass {
public:
    struct Place {
        Class* component;
        size_t offset;
        bool optional;
    };
    using Build = Node* (*)(void* memory);
    using MakeList = std::unique_ptr<NodeListBase> (*)();
    NodeClass(size_t size, Build, MakeList);

    const size_t size;
    const Build build;
    const MakeList makeList;
    std::vector<Place> slots;

    // These also maintain Component::nodesAddedTo.
    void fill(Node&, Entity&) const;
    void release(Node&) const;
    static void put(Component*& slot, Component*);

    static Component*& heldIn(Node& node, const Place& place) {
        return reinterpret_cast<SlotBase*>(reinterpret_cast<char*>(&node) + place.offset)->held_;
    }

private:
    friend class SlotBase;
    const char* prototype_ = nullptr; // The node whose slots are being discovered.
};

} // namespace vessa
