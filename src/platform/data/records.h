#pragma once
// The binary serialisation of saved games. It handles all kinds of Value, including records: objects whose class has a
// type tag (ClassOf::storedAs) and whose reflected fields are saved.
//
//     store(toValue(profiles), buffer);
//     profiles = fromValue<Map<Ref<ProfileData>>>(restored(buffer));

#include "platform/data/Value.h"

#include <vector>

namespace platform {

void store(const Value&, Value::Bytes& into); // Overwrites the buffer and reuses its capacity.

// Deserialises a value; corrupt bytes give none. A record with an unknown tag becomes none, and a field that was not
// saved keeps its default. Fields that the class lacks are skipped, unless it has a ValueMap named "unknownFields":
// that keeps them, and they are saved again as if they were the class's own.
Value restored(const Value::Bytes&);

// Lets a described field of lists of names be stored without a conversion. A player has thousands of them:
//     storeDirectly(classOf<ProfileData>, "events", &ProfileData::events);
using NameLists = Map<std::vector<std::string>>;
void storeDirectly(const Class&, std::string_view field);
template <class T> void storeDirectly(const Class& c, std::string_view field, NameLists T::*) {
    storeDirectly(c, field);
}

} // namespace platform
