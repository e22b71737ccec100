#include "game/scenes/ice/findTheSpyInt/FindTheSpyInt.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "game/components/motion/CharacterWander.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/characterDialog.h"
#include "game/scene/afterwards.h"
#include "game/scenes/ice/shared/popups/PDA.h"

namespace game::ice {

void FindTheSpyInt::loaded() {
    SpyScene::loaded();
    question("char1", 4);
    question("char2", 5);
    character("char1").onClick(this, &FindTheSpyInt::letPlayerChoose);
    on("sally_confesses", &FindTheSpyInt::confess);
    on("wrong", &FindTheSpyInt::leaveInTears);
}

// The player can't choose what to say while he speaks. What he has chosen must be heard, though.
void FindTheSpyInt::letPlayerChoose() {
    if (!character("char1")->get<Dialog>()->isAsked()) EntityUtils::removeAllWordBalloons(this, player());
}

void FindTheSpyInt::closedPda(const PDA& pda) {
    if (pda.success) celebrate();
}

// The ice cream is the player's from the right answer on, whether he stays to hear her offer it or not.
Story FindTheSpyInt::confess() {
    shellApi->getItem("ice_cream");
    await(silence(*this));
    const Character sally = character("char1");
    sally->getOrAdd<Motion>()->maxVelocity = {200, 200};
    sally->add<CharacterWander>(100); // She cannot stand still until somebody talks to her again.
    await(showCard("ice_cream"));
    announce(PDA_GOOD_WORK);
    await(sally.lineEnds());
    sally->remove<CharacterWander>();
}

Story FindTheSpyInt::leaveInTears() {
    const auto locked = lockControls();
    await(player().animate(Anim::Cry));
    door("door1").open();
}

} // namespace game::ice
