/*
 * Adds nothing to the base scene, whose default arguments it takes.
 */
#include "game/scenes/family/commonRoom/CommonRoom.h"

namespace game::family {

CommonRoom::CommonRoom() = default;

} // namespace game::family
