/*
 * Plays the park as stories that events set off: FIND_RECYCLING starts recycle,
 * FOLLOW_INSTRUCTIONS starts followInstructions, and respond leads on to endIsland. Progress lies
 * in stored events and used-up items, so recycle and instruct take up the first step that is still
 * open. receive sets wanted_, and updateRequest picks the older player's line from it. Once the
 * player is saved, loaded returns early and connects none of these events.
 */
#include "game/scenes/future/environment/Environment.h"

#include "engine/ShellApi.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/giving.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/future/shared/Beam.h"
#include "game/scenes/future/shared/THD.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Clip.h"

namespace game::future {

namespace {

constexpr char ENTER_ZENDELL2[] = "enter_zendell2";
const std::vector<std::string> ITEMS{FutureNames::PAPER, FutureNames::GLASS_BOTTLES, FutureNames::PLASTIC_BAGS,
                                     FutureNames::PLASTIC_CONTAINERS, FutureNames::CARDBOARD};

// What wakes the frog. Of each there are three, and the first is the right one.
const std::string CONTROLS[] = {"switch", "lever", "pipe"};
constexpr char WAKING_FROG[] = "waking_frog"; // The switch, and then the lever.

bool isPipe(const Thing& choice) { return choice.name().starts_with("pipe"); }

// Completes when the player reaches a switch or a lever, or lands on a pipe.
Race nextTried(const std::vector<Thing>& choices) {
    // A pipe counts when it is touched, a switch or lever when the player has walked up to it. The
    // tries keep the order of the choices, so the winner's index is also the index of the choice.
    std::vector<Done> tries;
    for (const Thing& choice : choices) {
        tries.push_back(isPipe(choice) ? choice.touched() : choice.reached());
        if (!isPipe(choice)) removeHint(choice);
    }
    return Race(tries);
}

} // namespace

void Environment::loaded() {
    const bool ended = stored(std::string(SAVED) + PLAYER);
    // After the end olderPlayer_ stays empty, and the early return below keeps loaded from using
    // him.
    if (!ended) olderPlayer_ = createOlderPlayer();
    FutureScene::loaded();
    setUpItems(ITEMS, FIND_RECYCLING);
    answerEachGift(*this, ITEMS);
    crusher_ = nestedClip(clip("crusherWindow"), "crusher");
    energy_ = clip("window").art()->child<Clip>("energy");
    energy_->setVisible(false);
    // Plays the controls that were used on an earlier visit, counting down: with two steps done,
    // "lever1" and then "switch1". The pipe is not among them, as its step is not stored.
    for (int found = stepsDone(*this, WAKING_FROG); found > 0; --found) clip(CONTROLS[found - 1] + "1").play();
    clip("tm").hide();
    clip("tm2").hide();
    if (ended) return remindOfMuseum(PLAYER);

    setUpFriend(olderPlayer_.name(), "", "tm");
    on(FIND_RECYCLING, &Environment::recycle);
    on(FOLLOW_INSTRUCTIONS, &Environment::followInstructions);
    for (const char* line : {"not_so_fast", "dont_u_know"}) on(line, &Environment::reply);
    // Whoever left after the instructions gets the event again, and followInstructions then goes
    // straight to the machine.
    if (stored(FOLLOWED_INSTRUCTIONS)) announce(FOLLOW_INSTRUCTIONS);
    else showWay(olderPlayer_.name());
}

// He wears what the player wears today, below the park's clothes.
Character Environment::createOlderPlayer() {
    // If there is no look, an empty one serves, and the fixed values below still dress him.
    LookData look = SkinUtils::getPlayerLook(*shellApi).value_or(LookData());
    look.setValue("hairColor", 0xFFFFFF);
    look.setValue("shirt", "overall");
    look.setValue("pants", "overall");
    look.setValue("overshirt", "recycling");
    look.setValue("marks", "wrinkles");
    look.setValue("mouth", 2);
    look.setValue("facial", "roundglasses");

    const auto data = make<CharacterData>();
    // The id varies with the gender, so there is no one fixed name to find him by; the scene keeps
    // him in olderPlayer_.
    data->id = look.getValue("gender").text() + "OlderPlayer";
    data->look = look;
    data->position = Point{780, 875};
    data->direction = "left";
    data->scale = 0.42;
    const Character older{CharacterGroup::of(*this)->createNpcFromData(data)};
    CharacterDialogGroup::serving(*this)->assignDialog(*older);
    older.turnsToSpeaker(false);
    older.stayAwake(); // He answers to gifts from afar.
    return older;
}

// --- Five kinds of trash

Story Environment::recycle() {
    if (stored(FINISHED_RECYCLING)) co_return;
    setUpItems(ITEMS, FIND_RECYCLING);
    for (const std::string& item : ITEMS) on("gotItem_" + item, &Environment::updateRequest);
    // Asks in the order of ITEMS and skips what was handed over on an earlier visit.
    for (const std::string& item : ITEMS)
        if (!shellApi->checkItemUsedUp(item)) await(receive(item));
    await(olderPlayer_.say("great"));
}

Story Environment::receive(std::string item) {
    wanted_ = item;
    updateRequest();
    olderPlayer_.sayCurrent();
    Story refusal;
    // Each round races the events of all five items, so a wrong offer is noticed too. The offers
    // follow the order of ITEMS: winner 1 is GLASS_BOTTLES, and if PAPER is wanted, it is refused.
    // The refusal is not awaited, so the next offer is heard while he still speaks.
    while (true) {
        std::vector<Done> offers;
        for (const std::string& id : ITEMS) offers.push_back(event(id));
        const Race offered(offers);
        await(offered);
        refusal.cancel(); // Whoever knows better now need not hear it out.
        if (ITEMS[offered.winner()] == item) break;
        refusal = refuse();
    }
    await(inventoryClosed());
    const auto locked = lockControls();
    hush();
    await(flyCard(item, clip("recycle_" + item)));
    take(item);
    // The last entry of ITEMS is also the last to be asked for, so accepting it ends the task. A
    // new item has to be added with this in mind.
    if (item == ITEMS.back()) store(FINISHED_RECYCLING);
    await(olderPlayer_.say("right"));
}

Story Environment::refuse() {
    await(inventoryClosed());
    await(olderPlayer_.say("nope"));
    olderPlayer_.sayCurrent();
}

// Who has found the thing already hears how to hand it over, not where it lies.
void Environment::updateRequest() {
    // The "gotItem_" handlers stay connected after the last item; the check keeps them from
    // bringing back an old request.
    if (!stored(FINISHED_RECYCLING)) olderPlayer_.setCurrent((has(wanted_) ? "use_" : "recycle_") + wanted_);
}

// --- A switch, a lever and a pipe wake the frog

Story Environment::followInstructions() {
    await(playerIsFree());
    // Whoever has left while Zendell was on his way need not do it again.
    if (!stored(FOLLOWED_INSTRUCTIONS)) await(instruct());
    await(runMachine());
}

Story Environment::instruct() {
    // All nine controls can be tried at every step, so one of the wrong kind counts as a wrong
    // answer. The pipes have the indices 0 to 2, the switches 3 to 5 and the levers 6 to 8.
    std::vector<Thing> choices{thing("pipe1Platform"), thing("pipe2Platform"), thing("pipe3Platform")};
    for (const char* kind : {"switch", "lever"})
        for (const Thing& control : clips(kind, 1, 3)) {
            setPullable(control);
            choices.push_back(control);
        }

    // With the switch and the lever done, step starts at 2 and only the pipe is left.
    for (int step = stepsDone(*this, WAKING_FROG); step < std::ssize(CONTROLS); ++step)
        await(followInstruction(step, choices));
    for (const Thing& choice : choices)
        if (!isPipe(choice)) setTappable(choice, false);
}

Story Environment::followInstruction(int step, std::vector<Thing> choices) {
    const std::string line = "step_" + CONTROLS[step];
    olderPlayer_.setCurrent(line);
    for (bool right = false; !right;) {
        olderPlayer_.say(line);
        const Race answer = nextTried(choices);
        await(answer);

        const auto locked = lockControls();
        hush();
        const Thing chosen = choices[answer.winner()];
        // In step 0 the name must begin with "switch1", so "switch2" and "lever1" both fail. A
        // prefix is compared because the pipe is called "pipe1Platform".
        right = chosen.name().starts_with(CONTROLS[step] + "1");
        if (right && isPipe(chosen)) co_return; // It is the last step, and "well done" follows at once.
        // Gives "waking_frog1" for the switch and "waking_frog2" for the lever.
        if (right) store(WAKING_FROG + std::to_string(step + 1));
        if (!isPipe(chosen)) {
            sound("effects/ui_button_click.mp3");
            chosen.play();
        }
        await(olderPlayer_.say(right ? "correct" : "incorrect"));
        if (!right && !isPipe(chosen)) chosen.play(); // It turns back.
    }
}

Story Environment::runMachine() {
    constexpr Point beforeFrog{2100, 700}, behindHim{2210, 700};
    {
        // The lock lasts to the end of the inner block, so the controls are free again before
        // alert is called.
        const auto locked = lockControls();
        await(olderPlayer_.say("well_done")); // This stores "followed_instructions".
        const WalkOptions facingLever{.face = Facing::Left, .minTargetDelta = Point{10, 100}};
        // Both walk at the same time, and the lever is pulled only when both have arrived.
        await(all(olderPlayer_.walkTo(beforeFrog, facingLever), player().walkTo(behindHim, facingLever)));
        sound("effects/metal_door.mp3");
        await(clip("lever").play("pull"));
        sound("effects/engine_churn_01.mp3");
        crusher_.play();
        energy_->setVisible(true);
        await(olderPlayer_.say("rubbish"));
        await(thd->showTHD());
        await(thd->voice().say("kidnap"));
    }
    alert(); // The clock has hardly begun when its line brings Zendell.
}

// --- Zendell comes for the player

Story Environment::addToExhibition(Character zendell, bool) {
    // The wait is set up before the player speaks, so that an event which comes with his line is
    // not missed. Whatever the second argument was, the base class gets false.
    const Done taunted = event("taunt_zendell");
    player().say("ohno");
    await(taunted);
    await(FutureScene::addToExhibition(zendell, false));
}

void Environment::reply(const std::string& line) { olderPlayer_.say(line); }

// The beam goes back to where it came from.
Story Environment::respond(Character zendell, bool) {
    constexpr double reach = 50;
    // The beam starts 50 to the left of the older player: if he stands at 2100, at 2050.
    const Done beam = shootBeam(*this, {olderPlayer_.x() - reach, olderPlayer_.y()}, zendell);
    freezeTarget(zendell);
    await(all(beam, zendell.say("argh")));
    await(olderPlayer_.say("take_that"));

    // Set up before the event is announced, so that the update cannot be missed. The old Zendell
    // is looked up only after it.
    const Done loaded = CharacterGroup::of(*this)->whenUpdatedByEvent(ENTER_ZENDELL2);
    announce(ENTER_ZENDELL2);
    await(loaded);
    const Character zendellOld = character("zendellOld");
    // Not awaited, so this transition runs alongside that of the old Zendell.
    whiteTransition(clip("tm2"));
    await(whiteTransition(zendellOld, true, SPACE_WARP));
    await(zendellOld.say("well_done"));
    await(endIsland());
}

Story Environment::endIsland() {
    await(playOutro());
    await(player().walkTo({thing("doorTimeWarp").x(), notGiven}));
    await(warp());
}

} // namespace game::future
