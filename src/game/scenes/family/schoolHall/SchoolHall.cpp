/*
 * Has syd play the guitar, with its sound, when his "guitar" line ends. Whether he does so is
 * decided once, on loading, by the missing mousse.
 */
#include "game/scenes/family/schoolHall/SchoolHall.h"

#include "game/scene/staging.h"

namespace game::family {

void SchoolHall::loaded() {
    FamilyScene::loaded();
    const Character syd = character("syd");
    if (syd && !has(SPIKY_HAIR_MOUSSE)) onLineEnd(syd, "guitar", {this, &SchoolHall::playGuitar});
}

Story SchoolHall::playGuitar() {
    const Character syd = character("syd");
    syd.animate(Anim::Guitar);
    await(sound("effects/guitar.mp3"));
    syd.animate(Anim::Stand);
}

} // namespace game::family
