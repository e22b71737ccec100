#pragma once
// A named bag of components, one for each class:
//
//     auto ball = make<Entity>("ball");
//     ball->add<Spatial>(20, 40);
//     ball->add<Motion>()->velocity = {100, 0};
//     ball->get<Motion>()->pause = true;          // an error when it has none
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
    explicit Entity(std::string name = ""); // "_entity7" without a name
    ~Entity();

    const std::string& name() const { return name_; }
    void setName(std::string);

    // Makes a component. What is stored under its class leaves first. `add<Shape>(circle)` stores one that
    // exists already, here under a class that it extends.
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
    // One that exists already, under its own class.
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
    template <class T> T* getOrAdd() { // one that is there keeps its values
        Component* there = find(classOf<T>);
        return there ? static_cast<T*>(there) : add<T>();
    }
    template <class T> Ref<T> remove() { return static_cast<T*>(take(classOf<T>).get()); }

    // The same by class record, for classes that data names.
    void put(Component*, Class& key);
    Ref<Component> take(Class& key);
    Component* find(const Class& key) const {
        for (const Held& held : held_)
            if (held.key == &key) return held.component.get();
        return nullptr;
    }
    std::vector<Ref<Component>> getAll() const;

    Ref<Entity> clone() const; // with the described fields of the components, under their own classes

    void destroy(); // drops every component

    Signal<Entity&, Class&> componentAdded, componentRemoved;

    // Whether systems pass it over, and whether it only stands still because its group does.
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
    bool managedSleep = false; // somebody keeps `sleeping` and `paused` up to date: they alone count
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
    std::list<Ref<Entity>>::iterator place_; // in the engine
    std::string name_;
};

} // namespace vessa
