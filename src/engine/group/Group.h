#pragma once
// The unit of ownership: scenes, popups, views and the feature groups of a scene. What a group adds goes with it.
//
//     auto quiz = make<HouseQuiz>(overlayContainer);
//     addChildGroup(quiz);
//     quiz->removed.add(this, &MyHouse::afterQuiz);

#include "engine/engineNamespace.h"
#include "platform/base/Story.h"
#include "vessa/Engine.h"

namespace engine {

class GroupManager;
class ShellApi;
class Element;

enum Wait : bool { DONT_WAIT = false, WAIT = true }; // until the engine's update is over
enum ChildGroups : bool { DONT_INCLUDE_CHILDREN = false, INCLUDE_CHILDREN = true };

class Group : public GroupBase {
public:
    Group();
    ~Group() override;

    std::string id;
    Signal<Group&> ready, removed;
    bool isReady() const { return isReady_; }
    bool removalPending = false;

    // From its adding on; none in a constructor.
    Weak<ShellApi> shellApi;
    Weak<GroupManager> groupManager;
    Weak<Engine> systemManager;
    Ref<Group> parent() const { return parent_; } // until it leaves
    const std::vector<Ref<Group>>& children() const { return children_; }

    void add(); // as a top-level group
    virtual void remove();
    template <class G> Ref<G> addChildGroup(Ref<G> group) {
        addChild(group);
        return group;
    }
    void removeGroup(Group*, Wait = DONT_WAIT);

    void addEntity(const Ref<Entity>&, Wait = DONT_WAIT);
    void removeEntity(Entity*, Wait = DONT_WAIT);
    Ref<Entity> getEntityById(std::string_view id, Entity* parent = nullptr) const;
    Ref<Group> getGroupById(std::string_view id, const Group* ancestor = nullptr) const;
    template <class G> Ref<G> getGroup(std::string_view id, const Group* ancestor = nullptr) const {
        return dynamic_cast<G*>(getGroupById(id, ancestor).get());
    }

    // The engine runs one system of a class: gives the one that runs, which may be another group's. Without a priority
    // the system's own counts.
    template <class S> Ref<S> addSystem(const Ref<S>& system, int priority = 0) {
        return static_cast<S*>(add(system, priority).get());
    }
    template <class S> Ref<S> addSystem(int priority = 0) {
        if (Ref<S> running = getSystem<S>()) return addSystem<S>(running, priority);
        return addSystem<S>(make<S>(), priority);
    }
    void removeSystem(System*, Wait = DONT_WAIT); // from every group
    template <class S> void removeSystem(Wait wait = DONT_WAIT) {
        if (Ref<S> system = getSystem<S>()) removeSystem(system, wait);
    }
    template <class S> Ref<S> getSystem() const { return systemManager ? systemManager->getSystem<S>() : nullptr; }
    template <class S> bool hasSystem() const { return lists(getSystem<S>()); }

    void addElement(const Ref<Element>&);
    void removeElement(Element*); // and destroys it

    void pause(ChildGroups = INCLUDE_CHILDREN, Wait = DONT_WAIT);
    void unpause(ChildGroups = INCLUDE_CHILDREN, Wait = DONT_WAIT);

    Ref<Entity> groupEntity(); // its own, made on first use
    template <class C> Ref<C> getGroupEntityComponent() { return groupEntity()->getOrAdd<C>(); }

    // Overridden by the kinds of group; the base comes last in destroy().
    virtual void initialise() {} // it has its shell and engine, and is about to be added
    virtual void added() {}
    virtual void resize(double /*width*/, double /*height*/) {}
    virtual void destroy();

    Stories stories{this}; // they end with it

protected:
    void groupReady(); // each kind decides when

private:
    friend class GroupManager;
    struct Belongings {
        std::vector<Ref<System>> systems;
        std::vector<Ref<Entity>> entities;
        std::vector<Ref<Element>> elements;
    };
    void addChild(Group*);
    Ref<System> add(const Ref<System>&, int priority);
    bool lists(const System*) const;
    void setPaused(bool, ChildGroups, Wait);

    std::vector<Ref<Group>> children_;
    Group* parent_ = nullptr;
    Weak<Entity> groupEntity_;
    std::unique_ptr<Belongings> belongings_; // while it is registered
    bool isReady_ = false, leaving_ = false, destroyed_ = false;
};

} // namespace engine
