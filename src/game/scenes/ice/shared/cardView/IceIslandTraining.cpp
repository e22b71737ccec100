/*
 * The constants that scenes store as events, such as TECHNOLOGY_SKILLS, serve here as badge names,
 * and each of the eight gets its own burst.
 */
#include "game/scenes/ice/shared/cardView/IceIslandTraining.h"

#include "game/scenes/ice/IceEvents.h"

namespace game::ice {

void IceIslandTraining::build(CardItem& card) {
    using N = IceNames;
    for (const char* badge : {N::OBSERVATIONAL_SKILLS, N::SURVIVAL_SKILLS, N::WILDLIFE_SKILLS, N::MAP_READING_SKILLS,
                              N::RESCUE_SKILLS, N::DETECTIVE_SKILLS, N::DIRECTION_SKILLS, N::TECHNOLOGY_SKILLS})
        burst(card, "badges", badge, 0.5);
}

} // namespace game::ice
