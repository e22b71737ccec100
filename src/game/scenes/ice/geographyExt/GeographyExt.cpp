#include "game/scenes/ice/geographyExt/GeographyExt.h"

#include "game/data/scene/SceneData.h"
#include "game/scene/tapping.h"

namespace game::ice {

void GeographyExt::loaded() {
    IceScene::loaded();
    speakFromAfar(character("signMaker")); // She stands on a ladder.
    if (stored(MAP_READING_SKILLS)) remove(character("char1"));
    task("gotItem_backpack", MAP_READING_SKILLS, &GeographyExt::seeGuideOff);
}

Story GeographyExt::seeGuideOff() {
    const Done praised = praise();
    await(allSaid());
    character("char1").walkTo({sceneData->bounds->right(), notGiven}); // He knows the way now.
    await(praised);
}

} // namespace game::ice
