#pragma once
// The unit of ownership: scenes, popups, views and a scene's feature groups. Whatever a group adds is removed with it.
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

enum Wait : bool { DONT_WAIT = false, WAIT = true }; // WAIT defers an operation until the engine's update is over.
enum ChildGroups : bool { DONT_INCLUDE_CHILDREN = false, INCLUDE_CHILDREN = true };

class Group : public GroupBase {
public:
    Group();
    ~Group() override;

    std::string id;
    Signal<Group&> ready, removed;
    bool isReady() const { return isReady_; }
    bool removalPending = false;

    // Set when the group is added, so they are null in constructors.
    Weak<ShellApi> shellApi;
    Weak<GroupManager> groupManager;
    Weak<Engine> systemManager;
    bool isRegistered() const { return owned_ != nullptr; } // True from its adding until its release.
    Ref<Group> parent() const { return parent_.get(); }     // Null for a top-level group, and once `removed` is over.
    const std::vector<Ref<Group>>& children() const { return children_; }

    void add(); // Adds this as a top-level group.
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

    // Adds a system. The engine runs one instance per class, so this returns the running one, which may be shared with
    // another group. A priority of 0 means the system's default.
    template <class S> Ref<S> addSystem(const Ref<S>& system, int priority = 0) {
        return static_cast<S*>(add(system, priority).get());
    }
    template <class S> Ref<S> addSystem(int priority = 0) {
        if (Ref<S> running = getSystem<S>()) return addSystem<S>(running, priority);
        return addSystem<S>(make<S>(), priority);
    }
    void removeSystem(System*, Wait = DONT_WAIT); // Removes it for every group.
    template <class S> void removeSystem(Wait wait = DONT_WAIT) {
        if (Ref<S> system = getSystem<S>()) removeSystem(system, wait);
    }
    template <class S> Ref<S> getSystem() const { return systemManager ? systemManager->getSystem<S>() : nullptr; }
    template <class S> bool hasSystem() const { return lists(getSystem<S>()); }

    void addElement(const Ref<Element>&);
    void removeElement(Element*); // Also destroys it.

    void pause(ChildGroups = INCLUDE_CHILDREN, Wait = DONT_WAIT);
    void unpause(ChildGroups = INCLUDE_CHILDREN, Wait = DONT_WAIT);

    Ref<Entity> groupEntity(); // Returns the group's own entity, which is created on first use.
    template <class C> Ref<C> getGroupEntityComponent() { return groupEntity()->getOrAdd<C>(); }

    // Life-cycle hooks. An override of destroy() calls its base last.
    virtual void initialise() {} // Called just before added(); shellApi and the managers are set.
    virtual void added() {}
    virtual void resize(double /*width*/, double /*height*/) {}
    virtual void destroy();

    Stories stories{this}; // The group's coroutines, which are cancelled when it is removed.

protected:
    void groupReady(); // Marks the group as ready and dispatches `ready`, unless it has been removed or abandoned.

private:
    friend class GroupManager;
    struct Owned {
        std::vector<Ref<System>> systems;
        std::vector<Ref<Entity>> entities;
        std::vector<Ref<Element>> elements;
    };
    void addChild(Group*);
    Ref<System> add(const Ref<System>&, int priority);
    bool lists(const System*) const;
    void setPaused(bool, ChildGroups, Wait);

    std::vector<Ref<Group>> children_;
    Weak<Group> parent_;
    Weak<Entity> groupEntity_;
    std::unique_ptr<Owned> owned_; // Null unless the group is registered.
    bool isReady_ = false, leaving_ = false, destroyed_ = false;
};

} // namespace engine
