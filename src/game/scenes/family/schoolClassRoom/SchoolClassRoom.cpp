#include "game/scenes/family/schoolClassRoom/SchoolClassRoom.h"

namespace game::family {

void SchoolClassRoom::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("rabbit", RICKY_THE_RABBIT);
}

void SchoolClassRoom::finishedActivity(const ActivityResult& result) {
    if (result.passed && !stored("got_gold_star_3")) character("teacher").sayCurrent();
}

} // namespace game::family
