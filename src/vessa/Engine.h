#pragma once
// The entity-component-system world: it holds the entities and runs the systems each frame.

#include "vessa/Entity.h"
#include "vessa/Nodes.h"
#include "vessa/System.h"

#include <map>
#include <string_view>
#include <unordered_map>

namespace vessa {

class Engine : public Object {
public:
    Engine();
    ~Engine();

    void addEntity(const Ref<Entity>&); // Throws if the name is taken.
    void removeEntity(Entity*);         // Also destroys the entity.
    Ref<Entity> getEntityByName(std::string_view) const;
    void removeAllEntities();
    std::vector<Ref<Entity>> entities() const; // In the order of adding.

    template <class N> Nodes<N> getNodeList() { return Nodes<N>(family(nodeClass<N>())); }
    template <class N> bool hasNodeList() const { return hasFamily(nodeClass<N>()); }

    void addSystem(const Ref<System>&, int priority);
    void removeSystem(System*);
    void removeAllSystems();
    std::vector<Ref<System>> systems() const; // In the order of running.

    // Returns the first system of class S or of a subclass.
    template <class S> Ref<S> getSystem() const { return static_cast<S*>(getSystem(classOf<S>).get()); }
    Ref<System> getSystem(const Class&) const; // For classes named in data.

    void update(double time); // Runs one frame of `time` seconds.
    bool updating = false;

    // Dispatched after each update, for changes that would disturb a running one. Each listener has its own turn.
    Signal<> updateComplete;

    // If false, systems with a fixed timestep run once per frame like the others.
    bool fixedTimestepUpdates = true;
    // Returns the fraction of a fixed step that has accumulated but not run yet, for interpolation.
    double fixedTimestepAccumulatorRatio(std::string_view link) const;

private:
    friend class Entity;
    friend class NodesBase;
    static inline Engine* running_ = nullptr; // The engine that is updating now.

    struct Link {
        double accumulator = 0, ratio = 0; // In seconds and in steps.
        uint64_t lastUpdate = 0;
    };

    Family& family(const NodeClass&);
    bool hasFamily(const NodeClass&) const;
    void pruneFamilies();
    void componentChanged(Entity&, const Class& key);
    void entityRenamed(Entity&, const std::string& before);

    static void dropped(const Ref<Component>&); // Called when its last entity drops it.
    static void cleanUp(Component&);
    void cleanUpDropped();

    template <class F> void forEachSystem(F&& run);
    ptrdiff_t firstAfter(System::Place) const;
    void run(System&, double time);
    void runLink(const System& first, Link&, double time);

    std::list<Ref<Entity>> entities_;
    std::unordered_map<std::string, Entity*> names_;
    std::vector<Ref<Family>> families_;
    std::vector<std::vector<Family*>> familiesOf_; // Indexed by component type.
    std::vector<Ref<System>> systems_;
    mutable std::unordered_map<const Class*, System*> systemOf_; // Caches getSystem() until the systems change.
    std::map<std::string, Link, std::less<>> links_;
    std::vector<Ref<Component>> dropped_; // Components dropped during this update.
    uint64_t updates_ = 0, lastSystem_ = 0;
    int unlinked_ = 0;
};

} // namespace vessa
