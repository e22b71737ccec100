/*
 * Connects a container's art with the system that draws tiles. setupGroup() has to run before
 * rebuild(), which works on the entity made there.
 */
#include "game/scenes/examples/tiledScene/TiledGroup.h"

#include "engine/components/Id.h"
#include "game/scenes/examples/tiledScene/TilesSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::examples {

void TiledGroup::setupGroup(const Container& container) {
    trace("initializeing TiledGroup");
    addSystem<TilesSystem>();
    tiledEntity = EntityUtils::createSpatialEntity(this, container.child<Clip>("tiledDisplay"));
    tiledEntity->add<Id>("tiles");
    tiledEntity->add<TilesData>();
    if (const Ref<Clip> tileSet = container.child<Clip>("tiledBuilding"))
        tiledEntity->add<TilesAsset>(*tileSet, 100, 100);
}

void TiledGroup::rebuild() {
    // Drawing adds pieces and removes none, so the old building has to go before
    // randomizeBuilding() asks for a new one.
    EntityUtils::getDisplayObject(tiledEntity)->removeAll();
    tiledEntity->get<TilesData>()->randomizeBuilding();
}

} // namespace game::examples
