#include "game/scenes/family/mallExt/MallExt.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "game/dialog/Dialog.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"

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
    if (!lady) return;
    EntityUtils::removeInteraction(lady);
    lady->get<Display>()->displayObject->setMask(hitContainer()->child<Clip>("IceCreamMask"));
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

void MallExt::finishedActivity(const std::string& lesson) {
    if (!stored("passed_" + lesson)) return;
    shellApi->removeEvent("play_game_s3");
    if (!has(ICE_CREAM)) give(ICE_CREAM);
}

} // namespace game::family
