/*
 * Reads a condition or a reference to one from its XML element.
 */
#include "game/data/ConditionalData.h"

#include "engine/util/DataUtils.h"

namespace game {

ConditionalData::ConditionalData(const Xml& xml)
    : type(DataUtils::getString(xml.find("type"))),
      isTrue(DataUtils::getBoolean(xml.find("isTrue"))),
      decide(DataUtils::useString(xml.find("decide"), DECIDE_CREATE)) {
    // Without an `id` attribute the condition goes by its type.
    id = DataUtils::useString(xml.find("id"), type);
    if (const Xml parameters = xml.child("parameters")) paramList.emplace(parameters);
}

} // namespace game
