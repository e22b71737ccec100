/*
 * Keeps an entity's components as a list of keys and references. Both put() and take() change the
 * list first, then tell the engine, if the entity is in one, and dispatch the entity's own signal
 * last. Listeners may therefore change the entity again before the outer call returns.
 */
#include "vessa/Entity.h"

#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "vessa/Engine.h"

#include <algorithm>

namespace vessa {

namespace {
std::string automaticName() {
    static int64_t last = 0;
    return "_entity" + std::to_string(++last);
}
} // namespace

Entity::Entity(std::string name) : name_(name.empty() ? automaticName() : std::move(name)) {}
Entity::~Entity() {
    for (Held& held : held_) --held.component->entitiesAddedTo;
}

void Entity::setName(std::string name) {
    if (name == name_) return;
    const std::string before = std::exchange(name_, std::move(name));
    if (engine_) engine_->entityRenamed(*this, before);
}

void Entity::put(Component* component, Class& key) {
    // Keeps the component alive throughout the call, since listeners run by take() may drop the
    // caller's last reference.
    Ref<Component> kept(component);
    if (find(key) == component) return;
    while (take(key)) {} // A listener may have added another one.
    held_.push_back({&key, kept});
    ++component->entitiesAddedTo;
    if (engine_) engine_->componentChanged(*this, key);
    componentAdded.dispatch(*this, key);
}

Ref<Component> Entity::take(Class& key) {
    auto held = std::find_if(held_.begin(), held_.end(), [&](auto& h) { return h.key == &key; });
    if (held == held_.end()) return nullptr;
    Ref<Component> component = std::move(held->component);
    held_.erase(held);
    // A component shared by two entities has a count of 2: the first take() leaves 1, and only the
    // second reaches 0 and reports it as dropped.
    if (--component->entitiesAddedTo == 0) Engine::dropped(component);
    if (engine_) engine_->componentChanged(*this, key);
    componentRemoved.dispatch(*this, key);
    return component;
}

std::vector<Ref<Component>> Entity::getAll() const {
    std::vector<Ref<Component>> components;
    for (const Held& held : held_) components.push_back(held.component);
    return components;
}

Ref<Entity> Entity::clone() const {
    auto copy = make<Entity>();
    for (const Held& held : held_) {
        Class& of = held.component->exactClass();
        Ref<Object> component = create(of);
        if (!component) {
            trace("Error :: Entity :: clone : {} describes no fields", qualifiedName(of));
            continue;
        }
        for (const Field* field : fieldsOf(of)) field->setValue(component, field->value(held.component));
        // Stored under the exact class, even if the source holds the component under a base class.
        copy->put(static_cast<Component*>(component.get()), of);
    }
    return copy;
}

void Entity::destroy() {
    // The keys are copied because take() erases from held_ and runs listeners. A key that a
    // listener has already removed is harmless, as take() then returns null.
    std::vector<Class*> keys;
    for (const Held& held : held_) keys.push_back(held.key);
    for (Class* key : keys) take(*key);
}

} // namespace vessa
