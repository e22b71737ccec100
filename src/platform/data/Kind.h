#pragma once
#include <cstdint>

namespace platform {

// The role of a class that data files may name. A name is accepted only where a class of its kind is expected.
enum class Kind : uint8_t {
    None,
    Scene,
    IslandEvents,
    Popup,
    View,
    Group,
    CardContent,
    Activity,
    MapPage,
    PageItem,
    Component,
    System,
    Animation,
    SpecialAbility,
    PartBehavior,
    EmitterPreset,
    Display,
    Record
};

} // namespace platform
