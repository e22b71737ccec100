#pragma once
// What the game keeps on the device: values of any kind, and records. A record is a described class that has a
// type tag (ClassOf::storedAs); its described fields are kept.
//
//     store(toValue(profiles), buffer);
//     profiles = fromValue<Map<Ref<ProfileData>>>(restored(buffer));

#include "platform/data/Value.h"

namespace platform {

void store(const Value&, Value::Bytes& into); // from its start; the buffer keeps its room for the next time

// None when the bytes are damaged. A record whose tag is unknown is none as well; a field that its class no longer
// has is passed over, one that was not stored keeps its default.
Value restored(const Value::Bytes&);

} // namespace platform
