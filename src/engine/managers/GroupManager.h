#pragma once
// Remembers which group added what, so that a group takes away exactly what it brought.

#include "engine/Manager.h"
#include "engine/group/Group.h"

namespace engine {

class GroupManager : public Manager {
public:
    explicit GroupManager(Ref<Engine>);
    const Ref<Engine>& systemManager() const { return engine_; }
    Weak<Group> defaultGroup; // the scene on the screen

    template <class G> Ref<G> create(Group* parent = nullptr) {
        Ref<G> group = make<G>();
        add(group, parent);
        return group;
    }
    void add(Group*, Group* parent = nullptr);

    // Its children go first, the last added before the others. It is destroyed when no update runs; then its systems
    // that no other group uses, its entities and its elements are given back.
    void remove(Group*);
    void removeAll(); // every group, and whatever is left in the engine

    Ref<System> addSystem(const Ref<System>&, int priority, Group*); // gives the one that runs
    void removeSystem(System*);                                      // for every group
    bool hasSystem(const System*, const Group*) const;

    void addEntity(const Ref<Entity>&, Group*);
    void removeEntity(Entity*); // its children first, the last before the others

    void addElement(const Ref<Element>&, Group*);
    void removeElement(Element*, Group*);

    Ref<Entity> getEntityById(std::string_view id, const Group*, Entity* parent = nullptr) const;
    Ref<Group> getGroupById(std::string_view id, const Group* ancestor = nullptr) const;
    const std::vector<Ref<Group>>& groups() const { return groups_; } // in order of adding
    bool hasGroup(const Group*) const;
    static bool isParent(const Group*, const Group* ancestor); // at any depth

    void resize(double width, double height); // every group with a place on the screen
    void destroy() override;

private:
    void destroyGroup(Group*);
    void release(Group&);
    static void unlist(const Ref<Entity>&);
    bool isUsed(const System*) const; // by any group

    Ref<Engine> engine_;
    std::vector<Ref<Group>> groups_;
};

} // namespace engine
