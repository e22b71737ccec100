#pragma once
#include "game/data/ui/ToolTipData.h"
#include "platform/data/Xml.h"

// Reads "ui/toolTip.xml".
namespace game::ToolTipParser {

ToolTipTable parse(const Xml& toolTips); // The last record of a type wins.
ToolTipData parseToolTip(const Xml& record);

} // namespace game::ToolTipParser
