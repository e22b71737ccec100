#pragma once
#include "engine/group/Group.h"
#include "game/data/scene/hit/HitData.h"

#include <array>

// The table of hit kinds: for each kind word, the components that it adds to an entity and the systems that these need.
// A new kind is a new row in hitKinds.cpp. The content checker reads the table, too.

namespace platform {
class DisplayObject;
}

namespace game {

// What a kind is built from.
struct HitSource {
    Ref<Entity> entity;
    DisplayObject* clip;    // Null for a colour hit.
    HitDataComponent* data; // Null if there is no record.
    Group* group;           // May be null.
};

// Adds a system to a group at its default priority.
using AddHitSystem = void (*)(Group& group);

struct HitKind {
    std::string_view word;
    // Adds the kind's components, and returns whether they make the entity a hit. Some kinds only modify another one.
    bool (*build)(const HitSource& source);
    std::array<AddHitSystem, 2> systems = {};
    bool needsClip = false, needsData = false;
    bool carries = false; // Characters stand on it. Painted in a colour, it needs platform="true" in "hits.xml".
};

// Returns the row of a kind word, or null.
const HitKind* findHitKind(std::string_view word);

} // namespace game
