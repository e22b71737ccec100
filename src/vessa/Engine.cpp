/*
 * Keeps entities, components, node families and systems in step and runs the systems each frame.
 * Changes to entities and their components are passed to the families, which match entities
 * against node classes. update() walks the systems in order, running them once with the frame time
 * or, if they have a fixed timestep, in whole steps shared by their link. Components dropped
 * during a pass wait for updateComplete. Systems, entities and families may change during these
 * walks, so loops work on copies or check their position again.
 */
#include "vessa/Engine.h"

#include "platform/base/Error.h"
#include "platform/data/classes.h"
#include "vessa/Family.h"

#include <algorithm>
#include <cmath>

namespace vessa {

Engine::Engine() = default;

Engine::~Engine() {
    // Systems go first, so that their removeFromEngine() still finds the entities in place.
    removeAllSystems();
    removeAllEntities();
}

// Entities

void Engine::addEntity(const Ref<Entity>& entity) {
    if (entity->engine_ == this) return;
    assert(!entity->engine_ && "an entity lives in one engine");
    // The name is claimed before anything else changes, so a throw leaves both the engine and the
    // entity as they were.
    if (!names_.emplace(entity->name(), entity).second)
        throw Error("The entity name " + entity->name() + " is already in use by another entity.");
    entity->engine_ = this;
    entity->place_ = entities_.insert(entities_.end(), entity);
    for (size_t i = 0; i < families_.size(); ++i) families_[i]->match(*entity);
}

void Engine::removeEntity(Entity* entity) {
    if (!entity || entity->engine_ != this) return;
    // Erasing the entity below may drop the last other reference.
    Ref<Entity> kept = entity;
    // Cleared first, so that a nested removal of the same entity returns at once.
    entity->engine_ = nullptr;
    entities_.erase(entity->place_);
    // The name may have passed to another entity through entityRenamed(); that entry must stay.
    if (auto name = names_.find(entity->name()); name != names_.end() && name->second == entity) names_.erase(name);
    for (size_t i = entity->nodes_.size(); i-- > 0;)
        if (i < entity->nodes_.size()) entity->nodes_[i].family->match(*entity);
    entity->destroy();
}

Ref<Entity> Engine::getEntityByName(std::string_view name) const {
    auto found = names_.find(std::string(name));
    return found == names_.end() ? nullptr : found->second;
}

void Engine::removeAllEntities() {
    // Walks a copy, so entities that listeners add meanwhile remain.
    for (auto& entity : entities()) removeEntity(entity);
}

std::vector<Ref<Entity>> Engine::entities() const { return {entities_.begin(), entities_.end()}; }

// If the name is taken, it refers to this entity from now on.
void Engine::entityRenamed(Entity& entity, const std::string& before) {
    if (auto name = names_.find(before); name != names_.end() && name->second == &entity) names_.erase(name);
    // The previous holder of the name stays in the engine but can no longer be found by name.
    names_[entity.name()] = &entity;
}

// Components and node lists

void Engine::dropped(const Ref<Component>& component) {
    if (!running_) return cleanUp(*component);
    // The flag keeps a component from being queued twice when it is dropped, added and dropped
    // again in one pass.
    if (std::exchange(component->awaitsCleanUp_, true)) return;
    // Only the first component of a batch registers the listener, which then handles the whole
    // queue.
    if (running_->dropped_.empty()) running_->updateComplete.addOnce(running_, &Engine::cleanUpDropped);
    running_->dropped_.push_back(component);
}

void Engine::cleanUp(Component& component) {
    runTurn([&] { component.destroy(); });
}

void Engine::cleanUpDropped() {
    for (auto& component : std::exchange(dropped_, {})) {
        // Cleared even if the component is in use again, or a later drop would never be queued.
        component->awaitsCleanUp_ = false;
        if (!component->entitiesAddedTo) cleanUp(*component); // Unless it was added again.
    }
}

// These loops use indices, because listeners may add families.
void Engine::componentChanged(Entity& entity, const Class& key) {
    // The table reaches only as far as the highest component key that a family has asked for; no
    // family uses a key beyond it.
    if (key.key >= familiesOf_.size()) return;
    for (size_t i = 0; i < familiesOf_[key.key].size(); ++i) familiesOf_[key.key][i]->match(entity);
}

Family& Engine::family(const NodeClass& nodeClass) {
    // Node classes are told apart by address, so two equal but separate ones get separate
    // families.
    auto found = std::find_if(families_.begin(), families_.end(), [&](auto& f) { return &f->nodeClass == &nodeClass; });
    Ref<Family> family = found != families_.end() ? *found : make<Family>(nodeClass);
    if (found == families_.end()) {
        families_.push_back(family);
        for (auto& place : nodeClass.slots) {
            // The key is the index, so key 7 needs a size of 8.
            if (familiesOf_.size() <= place.component->key) familiesOf_.resize(place.component->key + 1);
            familiesOf_[place.component->key].push_back(family);
        }
    }
    if (family->addUser())
        for (auto& entity : entities()) family->match(*entity);
    return *family;
}

bool Engine::hasFamily(const NodeClass& nodeClass) const {
    return std::any_of(families_.begin(), families_.end(),
                       [&](auto& family) { return &family->nodeClass == &nodeClass && family->used(); });
}

void Engine::pruneFamilies() {
    for (auto& family : families_) family->recycle();
    if (std::all_of(families_.begin(), families_.end(), [](auto& family) { return family->used(); })) return;
    // These lists hold plain pointers, so they must be cleared before families_ releases its
    // references below.
    for (auto& families : familiesOf_) std::erase_if(families, [](auto* family) { return !family->used(); });
    std::erase_if(families_, [](auto& family) { return !family->used(); });
}

// Systems

void Engine::addSystem(const Ref<System>& system, int priority) {
    // Adding a system to this engine again moves it to the new priority.
    if (system->systemManager) removeSystem(system);
    if (!std::isnan(system->fixedTimestep) && system->linkedUpdate.empty())
        system->linkedUpdate = "fixed" + std::to_string(unlinked_++);
    system->priority = priority;
    system->systemManager = this;
    // The node lists are connected before addToEngine(), which can therefore use them.
    for (NodesBase* nodes : system->nodes_) nodes->take(*this);
    system->addToEngine(*this);
    // The rising number keeps places distinct among systems of equal priority.
    system->place_ = {priority, ++lastSystem_};
    systems_.insert(systems_.begin() + firstAfter(system->place_), system);
    // A new system can change any cached answer, including a cached null.
    systemOf_.clear();
}

void Engine::removeSystem(System* system) {
    auto found = std::find(systems_.begin(), systems_.end(), system);
    if (found == systems_.end()) return;
    Ref<System> kept = *found;
    // Erased before the callback, so a nested removal finds nothing and returns. The node lists
    // stay connected until removeFromEngine() is done.
    systems_.erase(found);
    systemOf_.clear();
    runTurn([&] { system->removeFromEngine(*this); });
    for (NodesBase* nodes : system->nodes_) nodes->release();
    system->systemManager = nullptr;
    system->group = nullptr;
}

void Engine::removeAllSystems() {
    for (auto& system : systems()) removeSystem(system);
}

std::vector<Ref<System>> Engine::systems() const { return systems_; }

Ref<System> Engine::getSystem(const Class& wanted) const {
    // Misses are cached as null too, so repeated searches for an absent system stay cheap.
    const auto [known, unknown] = systemOf_.try_emplace(&wanted, nullptr);
    if (unknown) {
        auto one =
            std::find_if(systems_.begin(), systems_.end(), [&](auto& s) { return isA(s->exactClass(), wanted); });
        if (one != systems_.end()) known->second = *one;
    }
    return known->second;
}

ptrdiff_t Engine::firstAfter(System::Place place) const {
    return std::upper_bound(systems_.begin(), systems_.end(), place,
                            [](auto& value, auto& other) { return value < other->place_; }) -
           systems_.begin();
}

// Systems may be added and removed meanwhile. One added after the running one still runs in this pass.
template <class F> void Engine::forEachSystem(F&& run) {
    for (size_t i = 0; i < systems_.size();) {
        System* system = systems_[i];
        // Copied now, because the system may be gone after it has run.
        const System::Place place = system->place_;
        run(*system);
        // If A is removed while B of A, B, C runs, C moves to index 1; looking up B's place finds
        // it there, where i + 1 would skip it.
        i = i < systems_.size() && systems_[i] == system ? i + 1 : firstAfter(place);
    }
}

// The frame

void Engine::update(double time) {
    Turn turn;
    if (!std::isfinite(time)) time = 0; // NaN would poison the accumulators.
    updating = true;
    running_ = this;
    ++updates_;
    forEachSystem([&](System& system) {
        // A NaN or zero timestep fails this test, so such a system runs once with the frame time.
        if (!fixedTimestepUpdates || !(system.fixedTimestep > 0)) return run(system, time);
        Link& link = links_[system.linkedUpdate];
        // The first system of a link runs all of it; the others find the current update number and
        // do nothing.
        if (std::exchange(link.lastUpdate, updates_) != updates_) runLink(system, link, time);
    });
    // Reset before the listeners run, so that components they drop are cleaned up at once.
    running_ = nullptr;
    updating = false;
    pruneFamilies();
    updateComplete.dispatchInTurns();
}

void Engine::run(System& system, double time) {
    runTurn([&] { system.update(time); });
}

// All systems of a link run chunkSize, at the position and with the timestep of the first.
void Engine::runLink(const System& first, Link& link, double time) {
    constexpr double maxSteps = 5; // Per frame; further due steps are dropped.
    const double step = first.fixedTimestep;
    // The step and name are copied, as the first system may be removed while the steps run.
    const std::string name = first.linkedUpdate;

    link.accumulator += time;
    const double due = std::floor(link.accumulator / step);
    // Subtracts all due steps, even those beyond the limit: with 8 due, 5 run and 3 are lost
    // instead of burdening the next frame.
    link.accumulator -= due * step;
    // With a step of 0.25 and 0.625 accumulated, 2 steps are due and 0.125 remains, a ratio of
    // 0.5.
    link.ratio = link.accumulator / step;

    for (double left = std::min(due, maxSteps); left > 0; --left)
        forEachSystem([&](System& system) {
            if (system.linkedUpdate == name && (left == 1 || !system.onlyApplyLastUpdateOnCatchup)) run(system, step);
        });
}

double Engine::fixedTimestepAccumulatorRatio(std::string_view link) const {
    auto found = links_.find(link);
    return found == links_.end() ? 0 : found->second.ratio;
}

} // namespace vessa
