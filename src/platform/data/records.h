#pragma once
// The binary serialisation of saved games. It handles all kinds of Value, including records: objects whose class has a
// type tag (ClassOf::storedAs) and whose reflected fields are saved.
//
//     store(toValue(profiles), buffer);
//     profiles = fromValue<Map<Ref<ProfileData>>>(restored(buffer));

#include "platform/data/Value.h"

namespace platform {

void store(const Value&, Value::Bytes& into); // Overwrites the buffer and reuses its capacity.

// Deserialises a value; corrupt bytes give none. A record with an unknown tag becomes none, a field that no longer
// exists is skipped, and a field that was not saved keeps its default.
Value restored(const Value::Bytes&);

} // namespace platform
