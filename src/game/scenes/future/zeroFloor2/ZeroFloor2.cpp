/*
 * Sets up the exhibition with DEE and ROB after the base floor has loaded.
 */
#include "game/scenes/future/zeroFloor2/ZeroFloor2.h"

namespace game::future {

void ZeroFloor2::loaded() {
    ExhibitionFloor::loaded();
    setupExhibition({DEE, ROB});
    sendToSerena();
}

} // namespace game::future
