#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"
#include "platform/paint/Filter.h"

namespace game {

// The display filters that an `effect` element of a text style, button or card describes.
struct EffectData {
    EffectData() = default;
    explicit EffectData(const Xml& effect) { parse(effect); }
    void parse(const Xml& effect); // Appends the element's filter.

    Filters filters;
};

} // namespace game
