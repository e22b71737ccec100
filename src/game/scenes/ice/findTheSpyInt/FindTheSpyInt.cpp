#include "game/scenes/ice/findTheSpyInt/FindTheSpyInt.h"

#include "game/components/motion/CharacterWander.h"
#include "game/scene/staging.h"
#include "game/scenes/ice/shared/popups/PDA.h"

namespace game::ice {

void FindTheSpyInt::loaded() {
    SpyScene::loaded();
    question("char1", 4);
    question("char2", 5);
    onLineEnd(character("char1"), "idk", {this, &FindTheSpyInt::confess});
    on("wrong", &FindTheSpyInt::leaveInTears);
}

void FindTheSpyInt::closedPda(const PDA& pda) {
    IceScene::closedPda(pda);
    if (pda.success) celebrate();
}

Story FindTheSpyInt::confess() {
    const Character sally = character("char1");
    sally->add<CharacterWander>(100); // She cannot stand still any more.
    if (has("ice_cream")) co_return;
    await(give("ice_cream"));
    announce("pda_good_work");
}

Story FindTheSpyInt::leaveInTears() {
    const auto locked = lockControls();
    await(player().animate(Anim::Cry));
    door("door1").open();
}

} // namespace game::ice
