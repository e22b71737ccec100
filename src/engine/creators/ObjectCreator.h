#pragma once
// Builds objects from XML by reflection:
//
//     <title class="display.TextField"><properties>
//         <x>390</x><text>Family Island</text>
//         <setTextFormat function="true"><constructor><format class="text.Format"/></constructor></setTextFormat>
//     </properties></title>
//
// The class must be of the requested kind; nested objects are display objects or plain records. Only registered fields
// can be set and only registered operations called. Any other name throws.

#include "engine/engineNamespace.h"
#include "platform/data/classes.h"

namespace engine::ObjectCreator {

Ref<Object> create(const Xml& element, Kind, Object* parent = nullptr);
// Like create(), but logs a broken entry and returns null, so that the rest of a list can still be read.
Ref<Object> tryCreate(const Xml& element, Kind kind);
std::vector<Ref<Object>> createAll(const Xml& element, Kind kind); // Creates the children, skipping broken ones.
Ref<Object> construct(const Class&, const Value::List& arguments = {});

// The two phases of `create`: constructing the object and applying its `properties`. An element marked "constructed"
// refers to the parent's existing member of that name.
Ref<Object> parseConstructorXML(const Xml& element, Kind, Object* parent = nullptr);
void parsePropertiesXML(const Xml& element, Object*);

} // namespace engine::ObjectCreator
