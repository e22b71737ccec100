/*
 * Plays the two visits to the entrance: comforting the children, and the party after the lift.
 * Each unhappy child runs its own comfort() story, in which a gift stops the crying and makes the
 * helper hand over the next item. After the ride, descend() leads to findTracy(), then to
 * watchFireworks() and finishIsland(). Each stage leaves a stored event, from which loaded() picks
 * the stage to resume, so its handlers must be registered before it announces anything. `pairs_`
 * keeps the home places for the return after the party.
 */
#include "game/scenes/family/parkEntrance/ParkEntrance.h"

#include "game/scene/giving.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/parkEntrance/fireworks/Fireworks.h"
#include "game/util/ToolTipCreator.h"

#include <fmt/core.h>

namespace game::family {

namespace {

// What "kid1" to "kid5" need. Each is an item, and the event that its card announces. A child's helper has what the
// next one needs.
constexpr std::array<const char*, 5> needs{"water", "plaster", "lunch_box", "teddy_bear", "ice_lolly_popsicle"};
constexpr const char* kidsFound[] = {"penny", "zak", "rita", "millie", "oscar", "neil", "rob", "amber"};

constexpr Point START_DESCENT{2870, 390}, END_DESCENT{2500, 800};
constexpr double WALK_DISTANCE = 300, firstRowY = 875, rowDepth = 10;
constexpr int parkStar = 8;

std::string isHappy(const Character& kid) { return kid.name() + "_is_happy"; }

} // namespace

void ParkEntrance::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("item151", CHARLIE_THE_CHEETAH);
    if (!stored(ALL_KIDS_ARE_HAPPY)) door("door2").block();
    door("door2").opensAfter(ALL_KIDS_ARE_HAPPY, this, &ParkEntrance::sendToChildren);
    setUpKidsAndHelpers();
    clip("swing").play();

    // Read before the checks below, which depend on it. It also makes returnToPositions() do
    // nothing on a later visit.
    partyIsOver_ = stored(WATCHED_FIREWORKS);
    thing("night").show(stored(RIDE_GONDOLA) || (stored(RODE_GONDOLA) && !partyIsOver_));
    on("watch_fireworks", &ParkEntrance::watchFireworks);
    on(WATCHED_FIREWORKS, &ParkEntrance::returnToPositions);

    // The ending goes on from wherever the player left it.
    if (stored(RIDE_GONDOLA) || (stored(RODE_GONDOLA) && !stored(FOUND_TRACY))) descend();
    else if (stored(FOUND_TRACY) && !partyIsOver_) announce("watch_fireworks");
    else if (partyIsOver_ && !stored(FINISHED_ISLAND)) finishIsland();
}

// --- the five children

void ParkEntrance::setUpKidsAndHelpers() {
    for (size_t index = 0; index < needs.size(); ++index) {
        const Character kid = character(fmt::format("kid{}", index + 1));
        const Character helper = character(fmt::format("helper{}", index + 1));
        // The places are noted before descend() can move anyone, because returnToPositions() needs
        // them.
        pairs_.push_back({kid, helper, Place(kid), Place(helper)});
        // The index wraps round: helper1 has the "plaster" for kid2, and helper5 the "water" for
        // kid1.
        if (stored(isHappy(kid))) kid.setCurrent("happy");
        else comfort(kid, helper, needs[index], needs[(index + 1) % needs.size()]);
    }
    if (stored(ALL_KIDS_ARE_HAPPY) && !stored(FOUND_TRACY)) pointToCave();
}

void ParkEntrance::sendToChildren() {
    const Character gardener = character("gardener");
    // A gardener in the middle of a line is left to finish it.
    if (!gardener.isSpeaking()) invite(gardener, "path");
}

void ParkEntrance::pointToCave() {
    for (const Pair& pair : pairs_) pair.kid.setCurrent("all happy");
}

// Cries with pauses of one to three seconds until comfort() cancels it or the child is gone.
Story ParkEntrance::cry(Character kid) {
    while (kid) {
        await(kid.animate(Anim::Cry));
        await(wait(1 + 2 * randomUnit()));
    }
}

// The arguments are taken by value because the story outlives the call: references to the
// temporary strings would dangle after the first wait.
Story ParkEntrance::comfort(Character kid, Character helper, std::string need, std::string reward) {
    const Story crying = cry(kid);
    if (!stored(HELP_CHILDREN)) await(event(HELP_CHILDREN));
    const Gift gift = wishes(kid, {.item = need, .thanks = "happy", .stores = isHappy(kid), .helper = helper});
    await(gift.offered);
    // The crying must stop first, or its next round would replace the standing pose.
    crying.cancel();
    kid.animate(Anim::Stand);
    await(gift);

    kid.setCurrent("happy");
    // Whoever is quick has brought it before the helper could give him anything.
    if (!stored("gotItem_" + reward)) await(thankWith(*this, reward, helper, isHappy(kid)));
    // Only a child comforted when the event is already stored goes on to point out the cave.
    if (!stored(ALL_KIDS_ARE_HAPPY)) co_return;
    pointToCave();
    kid.sayCurrent();
}

// --- the island's end

Story ParkEntrance::descend() {
    // Noted now, since it decides both the preparations here and what follows the ride.
    const bool tracyHides = !stored(FOUND_TRACY);
    if (tracyHides) {
        character("tracy").hide();
        removeHint(character("tracy"));
        getReadyToParty();
    }

    ScopedLock locked = lockControls();
    const Thing chair = clip("chair");
    chair.put(START_DESCENT);
    player().face(Facing::Left);
    rideOn(player(), chair);
    sound("effects/chair_lift.mp3");
    await(chair.move(5, {.x = END_DESCENT.x, .y = END_DESCENT.y, .ease = Ease::Linear}));
    getOff(player());
    // Forgotten only on arrival, so that leaving during the ride makes loaded() play it again.
    forget(RIDE_GONDOLA);
    locked.release();

    if (tracyHides) findTracy();
    else if (!partyIsOver_) announce("watch_fireworks");
}

// The children wait in rows to the left of the lift, and their helpers to its right.
void ParkEntrance::getReadyToParty() {
    double y = firstRowY;
    const auto getInToPosition = [&](const Character& guest, double side) {
        guest.toFront();
        // With the lift at x 2500, children stand between 1750 and 2050, and helpers between 2950
        // and 3250. Each pair stands 10 lower than the one before.
        guest.put({END_DESCENT.x + side * WALK_DISTANCE * (1.5 + randomUnit()), y});
        guest.face(END_DESCENT);
    };
    for (const Pair& pair : pairs_) {
        getInToPosition(pair.kid, -1);
        getInToPosition(pair.helper, 1);
        y += rowDepth;
    }
    for (const char* id : kidsFound) character(id).toFront();
}

Story ParkEntrance::findTracy() {
    const auto locked = lockControls();
    const Character tracy = character("tracy");
    tracy.show();
    const Place jumpFrom(player().x() - 250, player().y() - 25);
    // The jump starts 250 to the left of the player and 25 above.
    lookForKid("tracy", {.runTo = tracy, .jumpFrom = jumpFrom, .stays = true});
    await(event(FOUND_TRACY));

    tracy.toBack();
    // Nobody's walk is awaited, so the guests move together; the one-second wait below matches the
    // length of a walk.
    for (const Pair& pair : pairs_)
        for (const Character& guest : {pair.kid, pair.helper}) walkNextToPlayer(guest, 0);
    for (const char* id : kidsFound) walkNextToPlayer(character(id), needs.size() * rowDepth); // The front row.
    await(wait(1));
    await(character("treetopstony").say("party")); // This line calls for the fireworks.
}

Story ParkEntrance::walkNextToPlayer(Character guest, double forward) {
    if (!guest) co_return;
    guest.stayAwake();
    ToolTipCreator::removeFromEntity(guest); // A crowd of pointing hands would hide the party.
    guest.animate(Anim::Walk);
    // Guests walk towards the lift from either side: one at 1900 goes to 2200, one at 3100 to
    // 2800.
    const double step = guest.x() > END_DESCENT.x ? -WALK_DISTANCE : WALK_DISTANCE;
    await(guest.move(1, {.x = guest.x() + step, .y = guest.y() + forward, .ease = Ease::Linear}));
    guest.animate(Anim::Stand);
}

Story ParkEntrance::watchFireworks() {
    if (partyIsOver_) co_return;
    ScopedLock locked = lockControls();
    // The show may be resumed after the star was given, and it must not be given twice.
    if (!stored(fmt::format("got_silver_star_{}", parkStar))) await(getStar(false, parkStar));

    const auto fireworks = open<Fireworks>();
    panSlowlyTo(Point{player().x(), player().y() - 1000});
    // Once the sky covers everything, nothing can be tapped, and locked input would only show the waiting wheel.
    const Done over = awaited(fireworks->removed);
    await(any(over, wait(Fireworks::slideSeconds)));
    // The new lock is taken before the old one is let go, so the player has no moment of control
    // in between.
    locked = lockAvatar();
    await(over);
    locked.release();
    finishIsland();
}

Story ParkEntrance::finishIsland() {
    const Done closed = completeIsland();
    // Stored before the wait, so that leaving now does not bring the ending back on the next
    // visit.
    store(FINISHED_ISLAND);
    await(closed);
    player().say("next island");
}

void ParkEntrance::returnToPositions() {
    // The exchange sets the flag and returns its old value, so the party is cleared once. This
    // runs when the fireworks start to close, while the sky still hides the changes.
    if (std::exchange(partyIsOver_, true)) return;
    panSlowlyTo(player());
    for (const char* id : kidsFound) remove(character(id));
    for (const char* id : {"tracy", "treetopstony"}) remove(character(id));
    for (const Pair& pair : pairs_) {
        pair.kid.put(pair.kidHome);
        pair.kid.setCurrent("happy");
        pair.helper.put(pair.helperHome);
        pair.kid.face(pair.helperHome);
        pair.helper.face(pair.kidHome);
        for (const Character& guest : {pair.kid, pair.helper})
            if (guest) ToolTipCreator::addToEntity(guest);
    }
}

} // namespace game::family
