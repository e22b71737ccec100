#include "game/scenes/ice/findTheSpyInt/FindTheSpyInt.h"

#include "engine/components/Motion.h"
#include "game/components/motion/CharacterWander.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/characterDialog.h"
#include "game/scene/afterwards.h"
#include "game/scenes/ice/shared/popups/PDA.h"

namespace game::ice {

void FindTheSpyInt::loaded() {
    SpyScene::loaded();
    character("char1").onClick(this, &FindTheSpyInt::letPlayerChoose);
    on(FOOLED_THE_SPY, &FindTheSpyInt::confess);
    task("gotItem_ice_cream", OBSERVATIONAL_SKILLS, &FindTheSpyInt::praise);
    on("wrong", &FindTheSpyInt::leaveInTears);
}

// The player can't choose what to say while he speaks. What he has chosen must be heard, though.
void FindTheSpyInt::letPlayerChoose() {
    if (!character("char1")->get<Dialog>()->isAsked()) EntityUtils::removeAllWordBalloons(this, player());
}

void FindTheSpyInt::closedPda(const PDA& pda) {
    if (pda.success) celebrate();
}

// The ice cream is the player's from the right answer on, and he stays until she has offered it, and Al has called.
Story FindTheSpyInt::confess() {
    await(award(*this, ICE_CREAM));
    const Character sally = character("char1");
    sally->getOrAdd<Motion>()->maxVelocity = {200, 200};
    sally->add<CharacterWander>(100); // She cannot stand still until somebody talks to her again.
    await(sally.lineEnds());
    sally->remove<CharacterWander>();
}

Story FindTheSpyInt::leaveInTears() {
    const auto held = lockAvatar() + blockApproaches(); // She is sending him away, and can't be asked once more.
    await(silence(*this, character("char1")));
    const auto locked = lockControls();
    await(player().animate(Anim::Cry));
    door("door1").open();
}

} // namespace game::ice
