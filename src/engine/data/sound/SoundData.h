#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Object.h"
#include "platform/data/Map.h"

#include <string>
#include <vector>

namespace engine {

// One string or several: "effects/bell.mp3", or {"effects/bell_1.mp3", "effects/bell_2.mp3"}.
struct Texts : std::vector<std::string> {
    using vector::vector;
    Texts(const char* one) : vector{one} {}
    Texts(std::string one) : vector{std::move(one)} {}
};

// A sound and the rules for playing it.
struct SoundData : Object {
    explicit SoundData(Texts sounds = {}, Texts factors = {})
        : asset(std::move(sounds)), modifiers(std::move(factors)) {}

    Texts asset;     // Relative to "sound/". Each play picks one at random; an empty list plays nothing.
    Texts modifiers; // The volume factors. If there are none, the type is used as one.
    std::string type, action, id;
    std::string event;            // This variant applies while the event is stored.
    std::string triggeredByEvent; // The sound plays when this event is triggered.
    double baseVolume = 1;
    bool loop = false, fade = false;
    bool exclusive = false;     // Fades out the entity's other sounds.
    bool exclusiveType = false; // Fades out only the sounds of the same type.
    bool allowOverlap = false;  // The sound may overlap itself.
    bool absoluteUrl = false;
};

// One entity's sounds, keyed by event and then by action. The scene's table and the entity share them.
using ActionSounds = Map<Ref<SoundData>>;
struct EventSounds : Object, Map<ActionSounds> {};
using SoundTable = Map<Ref<EventSounds>>; // Keyed by entity id.

} // namespace engine
