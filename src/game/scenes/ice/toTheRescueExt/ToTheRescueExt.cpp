/*
 * Lets the player throw climbing equipment to Jenny and then plays her way out. loaded picks one
 * of three states from stored events: the rescue is over, the rope is thrown but the closing call
 * is still due, or she is waiting. Only the last one listens for the equipment card, which starts
 * throwRope.
 */
#include "game/scenes/ice/toTheRescueExt/ToTheRescueExt.h"

#include "game/scene/giving.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"

namespace game::ice {

void ToTheRescueExt::loaded() {
    IceScene::loaded();
    passThrough(player(), {"climb", "jennyPlatform"}); // Only Jenny climbs here.
    if (stored(RESCUE_SKILLS)) {
        for (const char* gone : {"equipment", "climbTarget"}) remove(clip(gone));
        remove(character("char1"));
        return;
    }
    if (stored("lost_rope")) { // The player has quit after he threw it.
        remove(character("char1"));
        announce(PDA_GOOD_WORK);
        return;
    }
    speakFromAfar(character("char1"));
    clip("equipment").hide();
    answerEachGift(*this, {ICE_CLIMBING_EQUIPMENT});
    on(ICE_CLIMBING_EQUIPMENT, &ToTheRescueExt::throwRope);
    if (stored(RETURNED_ALL_CLOTHES) && !stored("gotItem_50_ice_dollars")) hearJenny();
    else character(has(ICE_CLIMBING_EQUIPMENT) ? "char1" : "pusher").sayCurrent(); // What to do next.
}

Story ToTheRescueExt::hearJenny() {
    await(usePda({.startingDialogId = "problem", .endingDialogId = "money", .dialogInitiator = "player"}));
    // Awaited in turn, so that Jenny is asked only after the call has ended.
    await(askInView(character("char1")));
}

Story ToTheRescueExt::throwRope() {
    await(inventoryClosed());
    const auto locked = lockControls();
    const Thing rope = clip("equipment");
    const Character jenny = character("char1");
    await(player().walkTo({rope.x() + 20, notGiven}, {.face = Facing::Left, .minTargetDelta = Point{15, 100}}));
    // Taken before the climb, so that whoever quits during it comes back to the "lost_rope" case
    // in loaded.
    take(ICE_CLIMBING_EQUIPMENT);
    rope.show();
    await(jenny.walkTo(clip("climbTarget")));
    await(jenny.say("thanks"));
    await(walkOff(jenny, door("door3")));
    announce(PDA_GOOD_WORK);
}

} // namespace game::ice
