#include "game/scenes/family/mallExt/MallExt.h"

#include "game/dialog/Dialog.h"
#include "game/scene/staging.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"

namespace game::family {

void MallExt::loaded() {
    FamilyScene::loaded();
    showBusSign();
    on(BUS_TRANSPORTATION, &MallExt::showBusSign);
    putLadyIntoVan();
    if (auto* lineEnded = SceneUtil::getDialogComplete(this)) lineEnded->add(this, &MallExt::followIntroduction);
}

void MallExt::showBusSign() { clip("busSign").stop(stored(BUS_TRANSPORTATION) ? "on" : "off"); }

void MallExt::putLadyIntoVan() {
    const Character lady = character("ice_cream_lady");
    lady.toBack();
    maskWith(lady, clip("IceCreamMask"));
    if (lady) EntityUtils::removeInteraction(lady);
}

// Oscar's line "family" starts a chain of linked lines, and the camera visits each speaker.
void MallExt::followIntroduction(DialogData& endedLine) {
    if (endedLine.id == "family") introductionLock_ = blockInput();
    else if (introducing_.empty() || endedLine.entityId != introducing_) return;

    introducing_ = endedLine.linkEntityId;
    if (!introducing_.empty()) return lookAt(thing(introducing_));
    lookAt(player());
    introductionLock_.release();
    store(MET_FAMILY);
    announce("play_game_s3");
}

void MallExt::finishedActivity(const ActivityResult& result) {
    if (!result.passed) return;
    forget("play_game_s3");
    give(ICE_CREAM);
}

} // namespace game::family
