#pragma once
// Parses display filters from XML:
//
//     <effect><name>dropShadow</name><distance>0</distance><color>0xFFFFFF</color><strength>6</strength></effect>

#include "game/gameNamespace.h"
#include "platform/data/Xml.h"
#include "platform/paint/Filter.h"

#include <optional>

namespace game::EffectDataCreator {

// Returns the filter, if its kind is known. The first child names the kind unless `kind` does; it is never a setting.
std::optional<Filter> parseEffect(const Xml& effect, std::string_view kind = "");

} // namespace game::EffectDataCreator
