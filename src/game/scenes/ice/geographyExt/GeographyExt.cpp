#include "game/scenes/ice/geographyExt/GeographyExt.h"

#include "game/data/scene/SceneData.h"
#include "game/scene/tapping.h"

namespace game::ice {

void GeographyExt::loaded() {
    IceScene::loaded();
    speakFromAfar(character("signMaker")); // She stands on a ladder.
    if (stored(MAP_READING_SKILLS)) remove(character("char1"));
}

Story GeographyExt::usePda(PdaTalk talk) {
    await(give(BACKPACK));
    if (const Character guide = character("char1")) guide.walkTo({sceneData->bounds->right(), notGiven});
    await(IceScene::usePda(std::move(talk)));
}

} // namespace game::ice
