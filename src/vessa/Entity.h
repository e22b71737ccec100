#pragma once
// An entity is a named set of components, at most one of each class:
//
//     auto ball = make<Entity>("ball");
//     ball->add<Spatial>(20, 40);
//     ball->add<Motion>()->velocity = {100, 0};
//     ball->get<Motion>()->pause = true;          // Throws if there is none.
//     if (ball->has<Sleep>()) ball->remove<Sleep>();

#include "platform/base/Signal.h"
#include "vessa/Component.h"
#include "vessa/GroupBase.h"

#include <concepts>
#include <list>
#include <string>
#include <vector>

namespace vessa {

class Engine;
class Family;
struct Node;

template <class T, class P>
constexpr bool pointsTo = std::is_convertible_v<P, T*> && !std::is_null_pointer_v<std::decay_t<P>>;

class Entity : public Object {
public:
    explicit Entity(std::string name = ""); // The default is a name such as "_entity7".
    ~Entity();

    const std::string& name() const { return name_; }
    void setName(std::string name);

    // Creates a component, replacing the one stored under T. Given an existing component, as in `add<Shape>(circle)`,
    // it stores that under the base class T.
    template <std::derived_from<Component> T, class... A> T* add(A&&... arguments) {
        if constexpr (sizeof...(A) == 1 && (pointsTo<T, A> && ...)) {
            T* component = (static_cast<T*>(arguments), ...);
            put(component, classOf<T>);
            return component;
        } else {
            Ref<T> component = make<T>(std::forward<A>(arguments)...);
            put(component.get(), classOf<T>);
            return component.get();
        }
    }
    // Adds an existing component under its dynamic class.
    template <class T> T* add(const Ref<T>& component) {
        put(component.get(), component->exactClass());
        return component.get();
    }
    template <std::derived_from<Component> T> T* add(T* component) {
        put(component, component->exactClass());
        return component;
    }

    template <class T> Ref<T> get() const { return static_cast<T*>(find(classOf<T>)); }
    template <class T> bool has() const { return find(classOf<T>); }
    template <class T> T* getOrAdd() { // An existing component keeps its values.
        Component* there = find(classOf<T>);
        return there ? static_cast<T*>(there) : add<T>();
    }
    template <class T> Ref<T> remove() { return static_cast<T*>(take(classOf<T>).get()); }

    // These do the same for classes named in data.
    void put(Component*, Class& key);
    Ref<Component> take(Class& key);
    Component* find(const Class& key) const {
        for (const Held& held : held_)
            if (held.key == &key) return held.component.get();
        return nullptr;
    }
    std::vector<Ref<Component>> getAll() const;

    Ref<Entity> clone() const; // Copies the reflected fields of each component.

    void destroy(); // Removes all components.

    Signal<Entity&, Class&> componentAdded, componentRemoved;

    // Systems skip a sleeping entity. A paused entity is one that sleeps only because its group is paused.
    bool isSleeping() const {
        if (managedSleep) return sleeping;
        const GroupBase* owner = group;
        return owner && (sleeping || (owner->paused() && !ignoreGroupPause));
    }
    bool isPaused() const {
        if (managedSleep) return paused;
        const GroupBase* owner = group;
        return owner && owner->paused() && !ignoreGroupPause;
    }
    bool sleeping = false;
    bool managedSleep = false; // If true, a system maintains `sleeping` and `paused`, and the group is ignored.
    bool paused = false;
    bool ignoreGroupPause = false;
    Weak<GroupBase> group;

private:
    friend class Engine;
    friend class Family;

    struct Held {
        Class* key;
        Ref<Component> component;
    };
    struct Membership {
        Family* family;
        Node* node;
    };
    Node* nodeIn(const Family& family) const {
        for (const Membership& m : nodes_)
            if (m.family == &family) return m.node;
        return nullptr;
    }

    std::vector<Held> held_;
    std::vector<Membership> nodes_;
    Engine* engine_ = nullptr;
    std::list<Ref<Entity>>::iterator place_; // The position in the engine's list.
    std::string name_;
};

} // namespace vessa
