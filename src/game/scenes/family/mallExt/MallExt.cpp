#include "game/scenes/family/mallExt/MallExt.h"

#include "game/scene/staging.h"
#include "game/scene/tapping.h"

namespace game::family {

void MallExt::loaded() {
    FamilyScene::loaded();
    showBusSign();
    on(BUS_TRANSPORTATION, &MallExt::showBusSign);
    putLadyIntoVan();
    on("introduce_family", &MallExt::introduceFamily);
}

void MallExt::showBusSign() { clip("busSign").stop(stored(BUS_TRANSPORTATION) ? "on" : "off"); }

void MallExt::putLadyIntoVan() {
    const Character lady = character("ice_cream_lady");
    lady.toBack();
    maskWith(lady, clip("IceCreamMask"));
    setTappable(lady, false);
}

Story MallExt::introduceFamily() {
    await(sayInView(character("oscar"), "family")); // Each of the family then says hello.
    store(MET_FAMILY);
    announce("play_game_s3");
}

void MallExt::finishedActivity(const ActivityResult& result) {
    hush(); // Oscar may still be inviting the player to this game.
    if (!result.passed) return;
    if (stored(MET_FAMILY)) character("oscar").setCurrent(MET_FAMILY); // He has been offering this game.
    give(ICE_CREAM);
}

} // namespace game::family
