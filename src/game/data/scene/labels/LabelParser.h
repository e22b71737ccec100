#pragma once
#include "game/data/scene/labels/LabelData.h"
#include "platform/data/Xml.h"

namespace game::LabelParser {

// <label> <text>Market</text> <type>exitRight</type> <offset><x>0</x><y>-40</y></offset> </label>
Ref<LabelData> parse(const Xml&);

} // namespace game::LabelParser
