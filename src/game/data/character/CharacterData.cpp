/*
 * Completes character records from a default record, and applies a type to all records of a
 * character.
 */
#include "game/data/character/CharacterData.h"

#include <cmath>

namespace game {

// Zero, false and empty values count as unset, so a record cannot use them to override a default.
// The animation sequence is shared with the default record, not copied.
void CharacterData::fillData(const CharacterData& defaults) {
    const auto unset = [](double number) { return number == 0 || std::isnan(number); };
    if (!position) position = defaults.position;
    if (!range) range = defaults.range;
    if (direction.empty()) direction = defaults.direction;
    if (unset(scale)) scale = defaults.scale;
    if (!ignoreDepth) ignoreDepth = defaults.ignoreDepth;
    if (!animSequence) animSequence = defaults.animSequence;
    if (unset(proximity)) proximity = defaults.proximity;
    look.fill(defaults.look);
}

void CharacterSceneData::fillAllByEvent(std::string_view event) {
    const Ref<CharacterData> defaults = getCharData(event);
    if (!defaults) return;
    // The default record is skipped by identity. Records added after this call stay incomplete.
    for (const auto& [name, data] : charDatasByEvent)
        if (data != defaults) data->fillData(*defaults);
}

void CharacterSceneData::setType(std::string_view type) {
    for (const auto& [name, data] : charDatasByEvent) data->type = type;
}

} // namespace game
