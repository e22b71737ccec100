/*
 * Runs a level of two floors as coroutines that loaded starts side by side: costumes to find,
 * machines in the way, an elevator and the end of the laser. Stored events carry the progress.
 * EVERYONES_READY leads to goToParty, which stores AT_PARTY, and only then does runElevator take
 * the player along. Upstairs, cutCord stops the machine and has the professor speak, and once the
 * talk that ends on GOOD_WORK is over, usePda goes on to the outro.
 */
#include "game/scenes/ice/stopProfIce/StopProfIce.h"

#include "game/components/motion/StretchSquash.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/characterDialog.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/scene/mechanics.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/ice/outro/Outro.h"
#include "game/scenes/ice/shared/popups/PDA.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/ToolTipCreator.h"

namespace game::ice {

namespace {
// It reaches 50 to either side of the press and 336 up from its origin. A player at (30, -100)
// from the press is caught, one at (60, -100) is not.
constexpr Rectangle underPress{-50, -336, 100, 336}; // From the press.
constexpr double pushedAside = 150, earshot = 250;
constexpr double elevatorSpeed = 100;
constexpr const char *DOWNSTAIRS = "el1", *UPSTAIRS = "el2";
constexpr const char *PROFESSOR = "char9", *DJ = "char10", *JENNY = "char11";
} // namespace

void StopProfIce::loaded() {
    IceScene::loaded();
    for (const char* costume : {A_COWBOY_COSTUME, A_SCIENTIST_COSTUME, A_SPY_COSTUME, A_WAITER_COSTUME})
        findCostume(costume);
    // Whoever has got a costume wears it: see "npcs.xml".
    wishes(character("char1"), {.item = A_SPY_COSTUME, .refusal = "wrong", .stores = "spy_ready"});
    wishes(character("char2"), {.item = A_COWBOY_COSTUME, .refusal = "wrong", .stores = "cowboy_ready"});
    wishes(character("char3"), {.item = A_WAITER_COSTUME, .refusal = "wrong", .stores = "waiter_ready"});

    for (const Thing& press : clips("press", 1, 3)) runPress(press);
    double first = 1;
    for (const char* trap : {"tesla", "laser"}) {
        const std::vector<Thing> rays = clips(trap, 1, 3);
        for (const Thing& ray : rays) ray.play();
        pulse(thing(trap), rays, 3, 1.75, first++);
        thing(trap).onTouched(this, &StopProfIce::showBump);
    }

    for (const char* door : {DOWNSTAIRS, UPSTAIRS}) runElevator(clip(door));
    task(EVERYONES_READY, AT_PARTY, &StopProfIce::goToParty);

    for (const std::string guest : {"host", "pink", "green", "mini", "otto"})
        character(guest).onClick(this, &StopProfIce::answerFromAbove, guest);

    on(FOUND_OUT_ABOUT_LASER, &StopProfIce::findJenny);
    on("give_items", &StopProfIce::giveScissors);
    setUpLaser();
    presentGame();
    // The hint is left out when everyone is ready but not yet at the party, because goToParty has
    // "char1" speak then.
    const bool goingUp = stored(EVERYONES_READY) && !stored(AT_PARTY);
    if (!stored(TECHNOLOGY_SKILLS) && !goingUp)
        character(isDownstairs() ? "blue" : "char1").sayCurrent(); // What to do next.
}

// --- downstairs

Story StopProfIce::findCostume(std::string costume) {
    const Thing stand = clip(costume + std::string(INTERACTION));
    // A costume that was found on an earlier visit skips the wait, so its stand goes at once.
    if (!stored("gotItem_" + costume)) {
        await(stand.reached());
        give(costume);
    }
    remove(stand);
}

Story StopProfIce::runPress(Thing press) {
    press.show(); // Hits start out invisible.
    press.solid(false);
    press.play();
    while (press) {
        // All three waits are set up before the first is awaited, so that no label is missed while
        // the code in between runs.
        const Done squashes = press.reaches("squash"), isDown = press.reaches("wallDown"),
                   isUp = press.reaches("wallUp");
        await(squashes);
        const Point fromPress = Place(player()) - Place(press);
        if (fromPress.length() < earshot) sound("effects/steam.mp3");
        // Decided once for the whole stroke, since flatten moves the player meanwhile and a later
        // test could give another answer.
        const bool caught = underPress.contains(fromPress);
        // Not awaited: the press must keep to its own rhythm while the player recovers.
        if (caught) flatten();
        await(isDown);
        press.solid(!caught); // Or else it would push the player out.
        await(isUp);
        press.solid(false);
    }
}

Story StopProfIce::flatten() {
    const auto locked = lockControls();
    const Character you = player();
    sound("effects/ui_knock_over_items.mp3");
    const Ref<StretchSquash> shape = MotionUtils::addStretchSquash(you, this);
    shape->scalePercent = 0.2;
    shape->inverseRate = 0.5;
    shape->transition = Ease::BounceOut;
    shape->squash();
    await(shape->complete);
    // He is moved while still flat, and gets his shape back only beside the press. Even from its
    // left edge, at -50, he ends at 100, beyond the right edge at 50.
    await(you.move(1, {.x = you.x() + pushedAside, .ease = Ease::Linear}));
    sound("effects/boing.mp3");
    shape->original();
    await(shape->complete);
}

// --- the elevator

Story StopProfIce::goToParty() {
    const Thing door = clip(DOWNSTAIRS);
    const auto locked = lockControls();
    const Character finn = character("char1");
    const auto watched = lockCamera(finn);
    await(finn.say("party"));
    await(openDoor(door));
    const auto enter = [&](const char* child, double place) {
        return character(child).walkTo({door.x() + place, door.y()}, {.minTargetDelta = Point{8, 60}});
    };
    await(all(enter("char1", 30), enter("char2", 0), enter("char3", -30)));
    // The order matters: the closing door has to cover the three, and it goes behind again only
    // after AT_PARTY is stored. Any earlier, they would be seen standing there.
    door.toFront();
    await(closeDoor(door));
    store(AT_PARTY); // They are upstairs now.
    door.toBack();
}

// y grows downwards, so a player below the upper door's origin is on the lower floor.
bool StopProfIce::isDownstairs() const { return player().y() > thing(UPSTAIRS).y(); }

// Nobody can walk up to the guests from below.
void StopProfIce::answerFromAbove(const std::string& guest) {
    if (isDownstairs()) address(character(guest));
}

Story StopProfIce::runElevator(Thing door) {
    const bool up = door.name() == DOWNSTAIRS;
    ToolTipCreator::addToEntity(door, up ? ToolTipType::EXIT_UP : ToolTipType::EXIT_DOWN,
                                {.label = up ? "UP" : "DOWN", .offset = Point{0, -100}});
    Done reached = door.reached();
    door->get<SceneInteraction>()->triggered.add(this, &StopProfIce::callElevator);
    // A new wait begins only when the ride or the refusal is over, so a tap in between starts no
    // second ride.
    for (;; reached = door.reached()) {
        await(reached);
        if (!stored(AT_PARTY)) {
            await(askInView(character("blue"), "children")); // They must go up first, and need costumes.
            continue;
        }
        // The player's floor sets the direction, not this loop's door, because callElevator lets
        // him answer a tap on either door at his own.
        await(isDownstairs() ? ride(thing(DOWNSTAIRS), thing(UPSTAIRS)) : ride(thing(UPSTAIRS), thing(DOWNSTAIRS)));
    }
}

// Both doors can be seen from either floor. A tap on the other floor's leads the player to his own.
void StopProfIce::callElevator(Entity*, Entity& door) {
    const Thing here = thing(isDownstairs() ? DOWNSTAIRS : UPSTAIRS);
    // With doors at 500 and 1500, a tap on the upper one from below gives 1000, which moves the
    // goal down to 1500. For the door on his own floor it is 0.
    door.get<SceneInteraction>()->offsetY = here.y() - Thing(&door).y();
}

Story StopProfIce::ride(Thing from, Thing to) {
    {
        // The lock ends with this block, so the talk on the device below does not begin with the
        // controls still held.
        const auto locked = lockControls();
        const Character you = player();
        const Thing cabin = clip("elevatorPlatform");
        // Going up, the height is negative: from 1500 to 500 it is -1000, and the ride takes 10
        // seconds.
        const double height = to.y() - from.y(), seconds = std::abs(height) / elevatorSpeed;
        cabin.put(from);
        await(openDoor(from));
        await(you.walkTo(from, {.minTargetDelta = Point{15, 60}}));
        // In front of the player only while it closes, so that it covers him.
        from.toFront();
        await(closeDoor(from));
        from.toBack();

        cabin.toBack(); // It passes behind the doors.
        you.hide();
        // The hidden player covers the same height in the same time as the cabin, so both arrive
        // together.
        await(all(cabin.move(seconds, {.y = to.y(), .ease = Ease::Linear}), floatTo(you, you.y() + height, seconds)));
        you.show();
        to.toFront();
        await(openDoor(to));
        to.toBack();
    }
    closeDoor(to);
    // Asked for after a ride in either direction, until the event is stored.
    if (!stored(FIND_OUT_ABOUT_LASER))
        await(usePda({.startingDialogId = "hi", .endingDialogId = "talk", .dialogInitiator = "player"}));
}

Story StopProfIce::openDoor(Thing door) {
    sound("effects/elevator.mp3");
    door.play("closed");
    await(door.reaches("opened"));
    door.stop("opened");
}

Story StopProfIce::closeDoor(Thing door) {
    door.play("opened");
    await(door.reaches("ending"));
    // Closing ends at "ending", so the door is put back on "closed", where openDoor begins.
    door.stop("closed");
}

// --- the party

// The host's balloons keep off the picture that she talks about. Al's may cover it, since his device hides it.
Story StopProfIce::presentGame() {
    const Character host = character("host");
    const Thing game = thing("L5_party_spelldropinteraction");
    // Ends by itself once the host or the picture is gone.
    while (host && game) {
        await(host.clicked());
        keepInSight(game);
        await(host.lineEnds());
        letBeCovered(game);
    }
}

Story StopProfIce::findJenny() {
    // The same name is the event that makes the call needless and the id of its last line.
    if (!stored(FIND_JENNY)) await(usePda({.startingDialogId = "q1", .endingDialogId = FIND_JENNY}));
}

Story StopProfIce::giveScissors() {
    {
        const auto held = lockAvatar() + blockApproaches(); // Nobody runs off without them.
        await(silence(*this));
        await(giveAll({ANTI_ELECTRIC_SCISSORS, SCHEMATIC}));
    }
    await(character(JENNY).sayCurrent());
}

void StopProfIce::setUpLaser() {
    const Thing cord = clip("powerCord");
    // When the laser is already beaten, its end state is shown and no handler for the scissors or
    // the taunts is set up.
    if (stored(TECHNOLOGY_SKILLS)) {
        cord.stop("cut");
        clip("show").stop(0);
        for (const char* gone : {PROFESSOR, DJ, JENNY}) remove(character(gone));
        if (!stored(SAW_SUMMER)) announce(PDA_GOOD_WORK); // Whoever has quit before the end still gets to see it.
        return;
    }
    answerEachGift(*this, {ANTI_ELECTRIC_SCISSORS});
    on(ANTI_ELECTRIC_SCISSORS, &StopProfIce::cutCord);
    const Thing nearCord = asZone(clip("nearCord"), ZoneTest::Position);
    nearCord.onTouched(this, &StopProfIce::tease);
    onLeft(nearCord, {this, &StopProfIce::stopTeasing});
}

Story StopProfIce::cutCord() {
    await(inventoryClosed());
    // From the lower floor the card only sends the player to the elevator. Nothing is changed, so
    // he can use it again upstairs.
    if (isDownstairs()) {
        approach(thing(DOWNSTAIRS));
        co_return;
    }
    const auto locked = lockControls();
    const Thing cord = clip("powerCord");
    await(player().walkTo({cord.x() + 100, cord.y() + 50}, {.face = Facing::Left}));
    cord.stop("cut");
    clip("show").stop(0);
    sound("effects/zap.mp3");
    // Without this, the next taunt could cut into the professor's last line.
    stopTeasing();
    await(character(PROFESSOR).say("no")); // Then Al calls.
}

Story StopProfIce::usePda(PdaTalk talk) {
    if (usingPDA) co_return;
    // Read before the talk is moved away in the next line.
    const bool last = talk.endingDialogId == PDA::GOOD_WORK;
    await(IceScene::usePda(std::move(talk)));
    if (!last) co_return;
    const auto locked = lockControls();
    await(wait(2));
    goTo<Outro>();
}

// --- the professor

void StopProfIce::tease() {
    clip("show").play("ready"); // The machine shoots when he says so.
    teasing_ = teaseOn();
}

// The loop has no end of its own, so its Story is kept in teasing_ to be cancelled. Taunts come 2,
// 7, 12 and 17 seconds after the start, and at 22 "ready" comes round again.
Story StopProfIce::teaseOn() {
    const Character professor = character(PROFESSOR);
    await(wait(2));
    for (;;)
        for (const char* taunt : {"ready", "aim", "fire", "again"}) {
            professor.say(taunt);
            await(wait(5));
        }
}

void StopProfIce::stopTeasing() {
    // Cancelling stops only the taunts to come. The balloon on show has to be removed as well, and
    // after it, so that no new one follows.
    teasing_.cancel();
    EntityUtils::removeAllWordBalloons(this, character(PROFESSOR));
}

} // namespace game::ice
