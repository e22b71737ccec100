/*
 * Splits a dotted clip path once and then follows it down a display tree, one child name at a
 * time.
 */
#include "game/data/character/partRecords.h"

#include "engine/util/StringUtil.h"
#include "platform/base/trace.h"
#include "platform/display/Container.h"

namespace game {

InstanceData::InstanceData(std::string_view instanceName) {
    // An empty path, or one with a leading dot, is kept whole as a single name.
    if (instanceName.empty() || instanceName.starts_with('.')) names_.emplace_back(instanceName);
    else
        for (const std::string_view name : StringUtil::split(instanceName, '.')) names_.emplace_back(name);
}

Ref<DisplayObject> InstanceData::getInstanceFrom(DisplayObject* root) const {
    Ref<DisplayObject> object = root;
    for (const std::string& name : names_) {
        // The cast also gives null for a null object, so a null root ends in the warning too.
        const auto* container = dynamic_cast<Container*>(object.get());
        if (!container) {
            warning("Error :: InstanceData :: getInstanceFrom :: invalid instanceName : {}", name);
            return nullptr;
        }
        object = container->getChildByName(name);
    }
    return object;
}

} // namespace game
