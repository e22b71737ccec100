/*
 * Finds parameters by a linear search in document order, so the first of two equal ids wins.
 */
#include "game/data/ParamList.h"

#include "engine/util/DataUtils.h"

#include <algorithm>

namespace game {

namespace {
// byId and byIndex return references, so a miss needs a value that outlives the call.
const Value nothing;
}

ParamList::ParamList(const Xml& parameters, std::string_view childName) {
    for (const Xml& param : parameters.children(childName)) addParam(DataUtils::getString(param.find("id")), param);
}

ParamData* ParamList::getParamId(std::string_view id) {
    const auto found = std::ranges::find(params, id, &ParamData::id);
    // The pointer goes into the vector; a later addParam can invalidate it.
    return found == params.end() ? nullptr : &*found;
}
const Value& ParamList::byId(std::string_view id) const {
    const auto found = std::ranges::find(params, id, &ParamData::id);
    return found == params.end() ? nothing : found->value;
}
const Value& ParamList::byIndex(int index) const {
    return index >= 0 && index < length() ? params[static_cast<size_t>(index)].value : nothing;
}

} // namespace game
