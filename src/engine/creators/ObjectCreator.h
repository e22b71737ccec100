#pragma once
// Objects described in data:
//
//     <title class="display.TextField"><properties>
//         <x>390</x><text>Family Island</text>
//         <setTextFormat function="true"><constructor><format class="text.Format"/></constructor></setTextFormat>
//     </properties></title>
//
// The class is of the kind that the place wants; objects nested inside are display objects or plain records. Only
// described fields are set and only described operations called. Whatever else data names raises an error.

#include "engine/engineNamespace.h"
#include "platform/data/classes.h"

namespace engine::ObjectCreator {

Ref<Object> create(const Xml& element, Kind, Object* parent = nullptr);
std::vector<Ref<Object>> createAll(const Xml& element, Kind); // from its children
Ref<Object> construct(const Class&, const Value::List& arguments = {});

// The two halves of `create`: the object, and what its `properties` do to it. An element marked "constructed" stands
// for the parent's object of its name.
Ref<Object> parseConstructorXML(const Xml& element, Kind, Object* parent = nullptr);
void parsePropertiesXML(const Xml& element, Object*);

} // namespace engine::ObjectCreator
