#pragma once
#include "game/names.h"
#include "platform/data/xml.h"
#include "platform/paint/filter.h"

namespace game {

// The display filters that an `effect` element of a text style, button or card describes.
struct EffectData {
    EffectData() = default;
    explicit EffectData(const Xml& effect) { parse(effect); }
    void parse(const Xml& effect); // adds its filter

    Filters filters;
};

} // namespace game
