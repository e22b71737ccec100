/*
 * Sets up the rabbit's card after the base scene has loaded. After an activity, the teacher speaks
 * only if hasStar accepts him.
 */
#include "game/scenes/family/schoolClassRoom/SchoolClassRoom.h"

#include "game/scene/stars.h"

namespace game::family {

void SchoolClassRoom::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("rabbit", RICKY_THE_RABBIT);
}

void SchoolClassRoom::finishedActivity(const ActivityResult&) {
    if (const Character teacher = character("teacher"); hasStar(teacher)) teacher.sayCurrent();
}

} // namespace game::family
