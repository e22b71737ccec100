#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"
#include "platform/data/Map.h"

#include <string>
#include <vector>

namespace engine {

// One text or several: "effects/bell.mp3", or {"effects/bell_1.mp3", "effects/bell_2.mp3"}.
struct Texts : std::vector<std::string> {
    using vector::vector;
    Texts(const char* one) : vector{one} {}
    Texts(std::string one) : vector{std::move(one)} {}
};

// A sound and the rules for playing it.
struct SoundData : Object {
    explicit SoundData(Texts sounds = {}, Texts factors = {})
        : asset(std::move(sounds)), modifiers(std::move(factors)) {}

    Texts asset;     // below "sound/"; of several, each play draws one. None plays nothing.
    Texts modifiers; // the volume factors; without any, the type is one
    std::string type, action, id;
    std::string event;            // its variant holds while this event is stored
    std::string triggeredByEvent; // whose announcement plays it
    double baseVolume = 1;
    bool loop = false, fade = false;
    bool exclusive = false;     // fades out whatever the entity plays
    bool exclusiveType = false; // only what bears its type
    bool allowOverlap = false;  // with itself
    bool absoluteUrl = false;
};

// The sounds of one entity: event, action, sound. Shared by the scene's table and the entity.
using ActionSounds = Map<Ref<SoundData>>;
struct EventSounds : Object, Map<ActionSounds> {};
using SoundTable = Map<Ref<EventSounds>>; // by the entity's id

} // namespace engine
