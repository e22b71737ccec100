#pragma once
// Display filters described in data:
//
//     <effect><name>dropShadow</name><distance>0</distance><color>0xFFFFFF</color><strength>6</strength></effect>

#include "game/gameNamespace.h"
#include "platform/data/Xml.h"
#include "platform/paint/Filter.h"

#include <optional>

namespace game::EffectDataCreator {

// The first child names the filter, unless the caller does, and is never read as a setting.
std::optional<Filter> parseEffect(const Xml& effect, std::string_view kind = "");

} // namespace game::EffectDataCreator
