/*
 * Collects display filters, adding one for each effect element that yields a filter.
 */
#include "game/data/display/EffectData.h"

#include "game/creators/data/EffectDataCreator.h"

namespace game {

void EffectData::parse(const Xml& effect) {
    if (auto filter = EffectDataCreator::parseEffect(effect)) filters.push_back(std::move(*filter));
}

} // namespace game
