#pragma once
// Entities described in data:
//
//     <lamp><name>lamp</name>
//         <component class="engine.components.Id"><constructor><id>lamp</id></constructor></component>
//         <component class="engine.components.Spatial"><constructor><x>20</x><y>40</y></constructor></component>
//         <system class="engine.systems.RenderSystem" priority="92"/></lamp>
//
// Each component and system is an object as ObjectCreator makes it.

#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

namespace platform {
class Container;
}
namespace engine {
class DisplayGroup;
}

namespace game::EntityCreator {

std::vector<Ref<Entity>> createEntities(const Xml&, Group*); // from its children
Ref<Entity> createEntity(const Xml&, Group*); // the group's own of that Id gets the components, else a new one
// Its art comes from a file of the assets, by the path given or the element's "url". `shown` is over when it is there.
Ref<Entity> createDisplayEntity(Container*, const std::string& url, const Xml&, DisplayGroup*, const Done& shown = {});

void addComponents(const Xml&, const Ref<Entity>&);
void addSystems(const Xml&, Group*);
std::vector<Ref<Component>> createComponents(const Xml&); // all that stands in its "components"

} // namespace game::EntityCreator
