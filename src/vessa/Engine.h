#pragma once
// Holds the entities and runs the systems, frame by frame.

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

    void addEntity(const Ref<Entity>&); // an error when its name is taken
    void removeEntity(Entity*);         // and destroys it
    Ref<Entity> getEntityByName(std::string_view) const;
    void removeAllEntities();
    std::vector<Ref<Entity>> entities() const; // in order of adding

    template <class N> Nodes<N> getNodeList() { return Nodes<N>(family(nodeClass<N>())); }
    template <class N> bool hasNodeList() const { return hasFamily(nodeClass<N>()); }

    void addSystem(const Ref<System>&, int priority);
    void removeSystem(System*);
    void removeAllSystems();
    std::vector<Ref<System>> systems() const; // in order of running

    // The first that is one, subclasses included.
    template <class S> Ref<S> getSystem() const { return static_cast<S*>(getSystem(classOf<S>).get()); }
    Ref<System> getSystem(const Class&) const; // by class record, for classes that data names

    void update(double time); // one frame, in seconds
    bool updating = false;

    // Time for changes that would disturb a running update: each listener has a turn of its own.
    Signal<> updateComplete;

    // Off: systems with a fixed step run once a frame like the others.
    bool fixedTimestepUpdates = true;
    // The part of a step, below 1, for which time has passed without a run.
    double fixedTimestepAccumulatorRatio(std::string_view link) const;

private:
    friend class Entity;
    friend class NodesBase;
    static inline Engine* running_ = nullptr; // the one whose systems run now

    struct Link {
        double accumulator = 0, ratio = 0; // the first in seconds, the other in steps
        uint64_t lastUpdate = 0;
    };

    Family& family(const NodeClass&);
    bool hasFamily(const NodeClass&) const;
    void tidyFamilies();
    void componentChanged(Entity&, const Class& key);
    void entityRenamed(Entity&, const std::string& before);

    static void dropped(const Ref<Component>&); // by its last entity
    static void cleanUp(Component&);
    void cleanUpDropped();

    template <class F> void forEachSystem(F&& run);
    ptrdiff_t firstAfter(System::Place) const;
    void run(System&, double time);
    void runLink(const System& first, Link&, double time);

    std::list<Ref<Entity>> entities_;
    std::unordered_map<std::string, Entity*> names_;
    std::vector<Ref<Family>> families_;
    std::vector<std::vector<Family*>> familiesOf_; // by the key of a component class
    std::vector<Ref<System>> systems_;
    mutable std::unordered_map<const Class*, System*> systemOf_; // what getSystem found, until the systems change
    std::map<std::string, Link, std::less<>> links_;
    std::vector<Ref<Component>> dropped_; // during this update
    uint64_t updates_ = 0, lastSystem_ = 0;
    int unlinked_ = 0;
};

} // namespace vessa
