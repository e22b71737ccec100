#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/input/Input.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/film/beach/Beach.h"
#include "game/scenes/film/beach/waterDrops.h"
#include "game/util/SceneUtil.h"
#include "game/util/SkinUtils.h"

#include <fmt/core.h>

// Cleo asks for a stunt, the player chooses what it needs, and does it while Lobzilla spits water.

namespace game::film {

namespace {

constexpr char DID_STUNT[] = "did_stunt"; // Followed by its number, from 1.
constexpr const char* choices[] = {"items1", "items2", "items3"};
constexpr Point beforeProps{7150, 1050}, lobzillasPlace{8750, 1000};

struct Stunt {
    const char *choice, *prop;  // The group of things to choose from, and the right one.
    double finish = 0;          // Whoever gets there has done it.
    const char* seat = nullptr; // Where the double sits in the clip "<prop>Ride". Without it the player swims.
    double start = 0, left = 0; // Where the ride begins, and how far back it may go.
};
constexpr Stunt stunts[] = {{"items1", "horse", 6600, "char", 4400, 4000},
                            {"items2", "snorkel", 9350},
                            {"items3", "sail", 12000, "s1.s2.s3.s4.char", 10250, 10000},
                            {"items3", "surfboard", 12000, "s1.s2.s3.char", 10250, 10000},
                            {"items3", "fishing_rod"}};
constexpr int fishing = std::size(stunts) - 1;

std::string rideOf(const Stunt& stunt) { return std::string(stunt.prop) + "Ride"; }
std::string propOf(const Stunt& stunt) { return fmt::format("{}.{}", stunt.choice, stunt.prop); }

} // namespace

void Beach::setUpStunts() {
    for (const Stunt& stunt : stunts)
        if (stunt.seat) clip(rideOf(stunt)).hide();
    for (int done = stepsDone(*this, DID_STUNT); done > 0; --done) remove(clip(propOf(stunts[done - 1])));
    for (const char* later : {"lobzilaIntro", "cutSceneAnimation", "battery"}) clip(later).hide();
    layOutProps(-1);                                  // Until Cleo asks for one.
    if (stored(LAST_CHARM)) thing("distance").hide(); // Nobody looks back from the horizon any more.
    else on("show_lobzilla", &Beach::doStunts);
}

Story Beach::doStunts() {
    if (has(STUNT_LIST)) take(STUNT_LIST);
    await(meetLobzilla());
    for (int stunt = stepsDone(*this, DID_STUNT); stunt < fishing; ++stunt) await(doStunt(stunt));
    await(chooseProp(fishing));
    await(fishForBattery());
}

Story Beach::meetLobzilla() {
    store("lobzilla_shown");
    const auto watching = lockControls();
    panSlowlyTo(lobzillasPlace);
    await(wait(1));
    const Thing lobzilla = clip("lobzilaIntro"), show = clip("lobzilaIntro.show");
    lobzilla.show();
    show.play();
    await(show.reaches("jump"));
    sound("effects/activity_splash.mp3");
    await(show.reaches("spit"));
    sound("effects/steam.mp3");
    await(show.reaches("ending"));
    lobzilla.hide();
    show.stop();
    lookAt(player());
    await(player().walkTo(beforeProps, {.face = Facing::Right, .minTargetDelta = Point{25, 100}}));
}

// --- Cleo's questions

void Beach::layOutProps(int stunt) {
    for (const char* choice : choices)
        clip(choice).show(stunt >= 0 && choice == std::string_view(stunts[stunt].choice));
}

// Completes when the player has tapped the right thing. Cleo may first comment on his last try.
Story Beach::chooseProp(int number, std::string comment) {
    const Stunt& stunt = stunts[number];
    layOutProps(number);
    const Thing group = clip(stunt.choice);
    std::vector<Thing> props;
    for (const Ref<DisplayObject>& prop : group.art()->children())
        props.push_back(clip(fmt::format("{}.{}", stunt.choice, prop->name())));
    const auto letChoose = [&](bool on) {
        setTappableInside(group, on);
        for (const Thing& prop : props) setTappable(prop, on);
    };

    const std::string question = fmt::format("q{}", number + 1);
    character(CLEO).setCurrent(question); // Whoever has forgotten it taps her.
    Story asking = askForProp(comment, question);
    letChoose(true);
    while (true) {
        const Race choice = anyTapped(props);
        await(choice);
        asking.cancel(); // He need not wait for its end.
        if (props[choice.winner()].name().ends_with(stunt.prop)) break;
        asking = askForProp("incorrect", question);
    }
    letChoose(false);
    hush();
}

Story Beach::askForProp(std::string comment, std::string question) {
    const Character cleo = character(CLEO);
    if (!comment.empty()) await(cleo.say(comment));
    game::ask(cleo, question);
}

// --- Past Lobzilla

// Whoever gets wet chooses and tries again.
Story Beach::doStunt(int number) {
    const Stunt& stunt = stunts[number];
    const Character you = player();
    std::string comment;
    for (bool won = false; !won; comment = "wet") {
        await(chooseProp(number, comment));
        const auto busy = stunt.seat ? lockAvatar() + blockApproaches() : blockApproaches();
        await(setOff(number));
        const Done arrived = you.passes({.rightOf = stunt.finish}), splashed;
        const Story water = spitAt(*this, you, ride_ ? ride_ : Thing(you), splashed);
        await(any(arrived, splashed));
        water.cancel();
        won = arrived.isOver();
        if (won) store(DID_STUNT + std::to_string(number + 1));
        sound(won ? "effects/ping01.mp3" : "effects/activity_splash.mp3");
        await(comeBack(number, won));
    }
}

Story Beach::setOff(int number) {
    const auto locked = lockControls();
    await(character(CLEO).say("action"));
    await(fadeOut());
    letOthersBeTapped(false);
    if (stunts[number].seat) await(mount(number));
    else await(player().wear("facial", "scuba"));
    cutTo(player());
    await(fadeIn());
}

// A finger that steers the player past somebody must not mean him.
void Beach::letOthersBeTapped(bool tappable) {
    for (const char* other : {CRAB, STELLA, "viewFinderinteraction", "cook", "knight", "packer", "vidodovo", "poppy",
                              "pirate", "camerawoman"})
        setTappable(thing(other), tappable);
}

Story Beach::comeBack(int number, bool won) {
    const Stunt& stunt = stunts[number];
    const auto locked = lockControls();
    await(fadeOut());
    if (stunt.seat) dismount();
    else player().takeOff("facial");
    if (won) remove(clip(propOf(stunt)));
    layOutProps(won ? number + 1 : number);
    letOthersBeTapped(true);
    player().put(beforeProps);
    cutTo(player());
    await(fadeIn());
}

// The player himself is hidden and comes along.
Story Beach::mount(int number) {
    const Stunt& stunt = stunts[number];
    ride_ = clip(rideOf(stunt));
    ride_.put({stunt.start, notGiven});
    ride_->get<Spatial>()->scaleX = 1; // He may have turned back the last time.
    ride_.show();
    ride_.toFront();
    clip("front").toFront();
    await(castDouble(ride_, stunt.seat));
    if (number == 0) {
        SkinUtils::hideSkinParts(stuntDouble, {"leg2", "foot2"}); // They are behind the horse.
        stuntDouble.animate(Anim::Ride);
        sound("effects/horse_01.mp3");
    }
    player().hide();
    await(rideOn(player(), ride_));
    steering_ = steer(ride_, stunt.left);
}

void Beach::dismount() {
    steering_.cancel();
    remove(stuntDouble);
    ride_.hide();
    ride_ = {};
    getOff(player());
    player().show();
}

// The ride goes to where the player holds his finger.
Story Beach::steer(Thing ride, double left) {
    constexpr double speed = 150;
    const double reach = ride.width() / 2;
    const Ref<Motion> motion = ride->getOrAdd<Motion>();
    while (true) {
        ride.stop("stand");
        motion->velocity.x = 0;
        while (std::abs(pointedAhead(ride, left)) <= reach) await(Done::nextFrame());
        const double direction = std::copysign(1, pointedAhead(ride, left));
        ride->get<Spatial>()->scaleX = direction;
        motion->velocity.x = speed * direction;
        ride.play("walk");
        while (direction * pointedAhead(ride, left) > reach) await(Done::nextFrame());
    }
}

// Returns 0 while the player does not point anywhere.
double Beach::pointedAhead(const Thing& ride, double left) const {
    const Ref<Input> input = SceneUtil::getInput(this);
    if (!input || !input->inputActive) return 0;
    return std::max(shellApi->globalToScene(input->target).x, left) - ride.x();
}

} // namespace game::film
