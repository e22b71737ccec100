/*
 * Takes over the pick-up signal with handleGotItem(), which sorts items by their id: a box is
 * stored, a ball lowers a counter, and another item goes to the item group. The next load reads
 * the stored boxes and removes them, so both places must build the same key.
 */
#include "game/scenes/examples/sceneItems/SceneItems.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "game/dialog/Dialog.h"
#include "game/items/ItemGroup.h"
#include "game/items/SceneItemCreator.h"
#include "game/systems/hit/ItemHitSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Container.h"

#include <fmt/core.h>

namespace game::examples {

void SceneItems::loaded() {
    PlatformerGameScene::loaded();
    const Ref<ItemHitSystem> pickUps = addSystem<ItemHitSystem>();
    // Listeners already on the signal would otherwise handle boxes and balls as well.
    pickUps->gotItem.removeAll();
    pickUps->gotItem.add(this, &SceneItems::handleGotItem);
    removePickedUpBoxes();
    addBalls(*hitContainer());
}

void SceneItems::removePickedUpBoxes() {
    // A box with the id "box2" goes if "gotBox_box2" is stored.
    for (const ItemHitNode& node : systemManager->getNodeList<ItemHitNode>())
        if (stored("gotBox_" + node.id->id)) removeEntity(node.entity, WAIT);
}

void SceneItems::addBalls(const Container& container) {
    for (const Ref<DisplayObject>& child : container.children()) {
        if (child->name().find("ball") == std::string::npos) continue;
        const Ref<Entity> ball = EntityUtils::createSpatialEntity(this, child);
        // handleGotItem() recognizes a ball by this id, so it must keep the word from the clip's
        // name.
        ball->add<Id>(child->name());
        ball->add<Sleep>();
        ball->get<Display>()->isStatic = true;
        SceneItemCreator::make(ball, Point{25, 100});
    }
}

void SceneItems::handleGotItem(Entity& item) {
    const std::string& id = item.get<Id>()->id;
    const Ref<Dialog> dialog = player()->get<Dialog>();
    if (id.find("box") != id.npos) {
        store("gotBox_" + id);
        dialog->say("I found " + id);
    } else if (id.find("ball") != id.npos) {
        // The count starts at 5 whatever addBalls() finds, so the fifth ball brings the last
        // message.
        --remainingBalls_;
        dialog->say(remainingBalls_ == 0   ? "Found em all!"
                    : remainingBalls_ == 1 ? "One left!"
                                           : fmt::format("There are {} remaining", remainingBalls_));
    } else {
        ItemGroup::of(*this)->showAndGetItem(id);
    }
}

} // namespace game::examples
