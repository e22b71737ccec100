/*
 * Turns XML elements into entities with their components, and adds the systems they name to the
 * group. An element is first matched to an entity by its name, then its components are added, then
 * its systems. Objects that cannot be created are skipped, so the rest of the element still takes
 * effect.
 */
#include "game/util/EntityCreator.h"

#include "engine/components/componentRegistry.h"
#include "engine/creators/ObjectCreator.h"
#include "engine/group/DisplayGroup.h"
#include "engine/util/DataUtils.h"
#include "game/systems/systemRegistry.h"
#include "game/util/EntityUtils.h"

namespace game::EntityCreator {

namespace {
Ref<Component> createComponent(const Xml& element) {
    // Registration comes before the lookup, so that the classes named in the data can be found.
    registerComponents();
    // The cast relies on the kind asked for here. A null result stays null, and both callers test
    // for it.
    return static_cast<Component*>(ObjectCreator::tryCreate(element, Kind::Component).get());
}
} // namespace

std::vector<Ref<Entity>> createEntities(const Xml& element, Group* group) {
    std::vector<Ref<Entity>> all;
    for (const Xml& child : element.children()) all.push_back(createEntity(child, group));
    return all;
}

Ref<Entity> createEntity(const Xml& element, Group* group) {
    const std::string id = element.child("name").text();
    // An element without a name is not looked up, so it makes a new entity each time it is read.
    Ref<Entity> entity = id.empty() ? nullptr : group->getEntityById(id);
    if (!entity) {
        entity = make<Entity>(id);
        group->addEntity(entity);
    }
    addComponents(element, entity);
    addSystems(element, group);
    return entity;
}

Ref<Entity> createDisplayEntity(Container* container, const std::string& url, const Xml& element, DisplayGroup* group,
                                const Done& shown) {
    Ref<Entity> entity = createEntity(element, group);
    // A path from the caller wins over the one in the data.
    const std::string path = url.empty() ? element.attribute("url") : url;
    EntityUtils::loadAndSetToDisplay(entity, path, group, container).then(shown.finisher());
    return entity;
}

void addComponents(const Xml& element, const Ref<Entity>& entity) {
    for (const Xml& child : element.children("component"))
        if (const Ref<Component> component = createComponent(child)) entity->add(component);
}

void addSystems(const Xml& element, Group* group) {
    registerSystems();
    for (const Xml& child : element.children("system")) {
        Ref<Object> system = ObjectCreator::tryCreate(child, Kind::System);
        if (!system) continue;
        group->addSystem(Ref<System>(static_cast<System*>(system.get())),
                         toInt(DataUtils::useNumber(child.find("priority"), 0)));
    }
}

std::vector<Ref<Component>> createComponents(const Xml& element) {
    std::vector<Ref<Component>> all;
    // Here the tag of each child is free, because the enclosing element marks them as components.
    for (const Xml& child : element.child("components").children())
        if (const Ref<Component> component = createComponent(child)) all.push_back(component);
    return all;
}

} // namespace game::EntityCreator
