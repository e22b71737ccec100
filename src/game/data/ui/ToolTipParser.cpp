#include "game/data/ui/ToolTipParser.h"

#include "engine/util/DataUtils.h"
#include "platform/base/trace.h"

namespace game::ToolTipParser {

ToolTipTable parse(const Xml& toolTips) {
    ToolTipTable table;
    for (const Xml& record : toolTips.children()) {
        ToolTipData data = parseToolTip(record);
        if (data.type.empty()) trace("Error :: ToolTipParser :: a record has no type: {}", record.markup());
        else table[data.type] = std::move(data);
    }
    return table;
}

ToolTipData parseToolTip(const Xml& record) {
    const auto flag = [&](std::string_view name) { return record.child(name).rawText() == "true"; };
    return {.type = DataUtils::getString(record.child("type")),
            .asset = DataUtils::getString(record.child("asset")),
            .hotSpot = DataUtils::getPoint(record.child("hotSpot")),
            .transparentOnUp = flag("transparentOnUp"),
            .nativeCursor = flag("nativeCursor"),
            .dynamic = flag("dynamic")};
}

} // namespace game::ToolTipParser
