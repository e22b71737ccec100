#pragma once
// Tracks which group owns which systems, entities and elements, so that removing a group removes exactly those.

#include "engine/Manager.h"
#include "engine/group/Group.h"

namespace engine {

class GroupManager : public Manager {
public:
    explicit GroupManager(Ref<Engine>);
    const Ref<Engine>& systemManager() const { return engine_; }
    Weak<Group> defaultGroup; // The current scene.

    template <class G> Ref<G> create(Group* parent = nullptr) {
        Ref<G> group = make<G>();
        add(group, parent);
        return group;
    }
    void add(Group* group, Group* parent = nullptr); // Throws if the parent is being removed.

    // Removes a group, its children first and in reverse order. Destruction is deferred until the engine's update is
    // over; then its entities, its elements and the systems that no other group uses are released.
    void remove(Group*);
    void removeAll(); // Removes every group and anything else left in the engine.

    Ref<System> addSystem(const Ref<System>&, int priority, Group*); // Returns the running instance.
    void removeSystem(System*);                                      // Removes it for every group.
    bool hasSystem(const System*, const Group*) const;

    void addEntity(const Ref<Entity>&, Group*);
    void removeEntity(Entity*); // Removes its children first, in reverse order.

    void addElement(const Ref<Element>&, Group*);
    void removeElement(Element*, Group*);

    Ref<Entity> getEntityById(std::string_view id, const Group*, Entity* parent = nullptr) const;
    Ref<Group> getGroupById(std::string_view id, const Group* ancestor = nullptr) const;
    const std::vector<Ref<Group>>& groups() const { return groups_; } // In the order in which they were added.
    bool hasGroup(const Group*) const;
    static bool isParent(const Group*, const Group* ancestor); // True at any depth.

    void resize(double width, double height); // Notifies every group.
    void destroy() override;

private:
    void destroyGroup(Group*);
    void release(Group&);
    static Group::Owned& ownedBy(Group&); // Throws unless the group is registered.
    static void unlist(const Ref<Entity>&);
    bool isUsed(const System*) const; // by any group

    Ref<Engine> engine_;
    std::vector<Ref<Group>> groups_;
};

} // namespace engine
