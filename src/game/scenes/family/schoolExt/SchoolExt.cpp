/*
 * Brings the foreground clip to the front after the base scene has loaded.
 */
#include "game/scenes/family/schoolExt/SchoolExt.h"

namespace game::family {

void SchoolExt::loaded() {
    FamilyScene::loaded();
    clip("foreground").toFront();
}

} // namespace game::family
