#include "game/scenes/film/dinoPark/DinoPark.h"

#include "engine/ShellApi.h"
#include "game/fsm/FSMControl.h"
#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/dinoPark/Pterodactyl.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

#include <algorithm>

namespace game::film {

namespace {

constexpr char BEGAN_FINDING[] = "began_finding_dino", BIRD_URL[] = "scenes/film/shared/pterodactyl.swf";

// In the order in which they are called. Each is also a line of the director's, and has a zone.
constexpr const char* hideouts[] = {"rainforestHideout", "bridgeHideout", "fallsHideout", "ropeHideout", "caveHideout"};

constexpr Point besideGate{2870, 1888};
constexpr double wilderness = 3675; // Whoever goes on from here is hunted.
constexpr Point nest{3200, 1300};   // Where the bird carries whomever it has caught,
constexpr double letGoAt = 1750;    // and how low it flies before it drops him.

Thing zoneOf(const DinoPark& park, int hideout) { return park.thing(std::string(hideouts[hideout]) + "Zone"); }

} // namespace

void DinoPark::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S6_litterbugs_Ainteraction");
    clip("fallsFG").toFront();
    character("expert").setPresent(stored(DINOPARK_FINISHED));
    director_ = character("director");
    showRobot();
    if (stored(COMPLETED_TREX)) {
        director_.standAt(besideGate);
        openGate();
    }
    task(BEGAN_FINDING, COMPLETED_TREX, &DinoPark::beginSearch);
    director_.onReached(this, &DinoPark::greet);
    on("give_trex_parts", &DinoPark::receiveParts);
    on("begin_movie", &DinoPark::shootMovie);
}

// --- The robot

Story DinoPark::beginSearch() {
    if (has(MECHANICAL_TREX)) co_return;
    await(award(*this, MECHANICAL_TREX));
    director_.say("continue_search");
}

std::vector<std::string> DinoPark::heldParts() const {
    std::vector<std::string> parts{std::begin(TREX_PARTS), std::end(TREX_PARTS)};
    std::erase_if(parts, [this](const std::string& part) { return !has(part); });
    return parts;
}

void DinoPark::greet() {
    if (!stored(BEGAN_FINDING) || stored(COMPLETED_TREX)) return;
    director_.setCurrent(heldParts().empty() ? "continue_search" : "look"); // The second raises "give_trex_parts".
}

Story DinoPark::receiveParts() {
    ScopedLock locked = lockControls();
    for (const std::string& part : heldParts()) {
        await(flyCard(part, director_));
        take(part); // The last one stores "completed_trex".
        showRobot();
    }
    if (!stored(COMPLETED_TREX)) {
        await(director_.say("thanks"));
        co_return;
    }
    await(director_.say("done"));
    openGate();
    sound("effects/door_open.mp3");
    await(director_.walkTo({besideGate.x, director_.y()}, {.face = Facing::Left}));
    announce(COMPLETED_TREX); // Now she has time for her movie, and waits for the player at the gate.
    await(quiet());
    locked.release(); // He may go there as soon as she has said so.
    await(askInView(character("tilda")));
}

void DinoPark::showRobot() {
    const Thing robot = clip("TrexParts");
    for (const auto& [clipName, part] :
         {std::pair{"tail", TREX_TAIL}, {"jaw", TREX_JAWS}, {"claws", TREX_CLAWS}, {"leg", TREX_LEG}})
        if (const auto art = robot.art()->child<Container>(clipName)) art->setVisible(shellApi->checkItemUsedUp(part));
}

void DinoPark::openGate() {
    clip("gate2").stop("open");
    remove(thing("gateWall"));
}

// --- The movie

Story DinoPark::shootMovie() {
    {
        const auto held = lockControls(); // Nobody runs before she can tell him where.
        await(silence(*this, director_));
    }
    await(callBird());
    watchHideouts();
    watchWilderness();
    repeatCalls();
    sendTo(0);
    while (true) {
        const Race end = any(zoneOf(*this, std::size(hideouts) - 1).touched(), hunter_->caught);
        await(end);
        if (end.winner() == 0) break;
        await(carryBack());
        sendTo(0);
    }
    store(DINOPARK_FINISHED);
    hush();
    const Done charm = showBracelet();
    remove(bird_);
    character("expert").setPresent(true);
    await(charm);
}

Story DinoPark::callBird() {
    megaphone_ = voiceFromAbove(*this, "chase_director"); // Her calls stay in view, and seem to be nobody else's.
    await(loadFiles({BIRD_URL}, Url::Absolute));
    bird_ = {
        EntityUtils::createMovingTimelineEntity(this, getAsset(BIRD_URL, Url::Absolute).clip(), hitContainer(), true),
        "pterodactyl"};
    bird_.put({player().x(), player().y() - 400});
    hunter_ = &Pterodactyl::hunt(bird_, player());
}

Story DinoPark::watchWilderness() {
    while (bird_) {
        await(player().passes({.rightOf = wilderness}));
        beginHunt();
        letCrewTalk(false); // A finger that leads the player past them must not stop him.
        await(any(player().passes({.leftOf = wilderness}), event(DINOPARK_FINISHED)));
        letCrewTalk(true);
        letGo();
    }
}

void DinoPark::letCrewTalk(bool talk) {
    for (const char* member : {"gardener", "counter", "diver", "digger"}) setTappable(character(member), talk);
}

void DinoPark::watchHideouts() {
    for (int hideout = 0; hideout < std::ssize(hideouts); ++hideout) {
        zoneOf(*this, hideout).onTouched(this, &DinoPark::hide, hideout);
        onLeft(zoneOf(*this, hideout), {this, &DinoPark::leaveHideout});
    }
}

// Whoever is carried over a hideout is not safe in it.
bool DinoPark::isHunted() const { return bird_ && bird_->get<FSMControl>()->active(); }

void DinoPark::hide(int hideout) {
    if (!isHunted()) return;
    letGo();
    if (hideout + 1 < std::ssize(hideouts)) sendTo(hideout + 1);
}

void DinoPark::leaveHideout() {
    if (isHunted()) beginHunt();
}

void DinoPark::beginHunt() {
    letGo();
    hunt_ = hunt();
}

// Whoever keeps running reaches the next hideout before the bird dives.
Story DinoPark::hunt() {
    constexpr double start = 2;
    await(wait(start));
    hunter_->dives = true;
}

void DinoPark::letGo() {
    hunt_.cancel();
    hunter_->dives = false;
}

void DinoPark::sendTo(int hideout) {
    hideout_ = hideout;
    hush();
    megaphone_.say(hideouts[hideout]);
}

// Whoever has forgotten where to run asks her again.
Story DinoPark::repeatCalls() {
    while (bird_) {
        await(event("begin_movie"));
        await(silence(*this, director_));
        if (isHunted()) sendTo(hideout_);
    }
}

Story DinoPark::carryBack() {
    constexpr double speed = 700, sinkingSpeed = 300;
    letGo();
    hush();
    {
        const auto locked = lockControls() + lockCamera(bird_);
        rideOn(player(), bird_, {0, 50});
        player().animate(Anim::Fall);
        megaphone_.say("caught");
        const double flight = std::clamp(std::abs(bird_.x() - nest.x) / speed, 1.0, 3.0);
        await(bird_.move(flight, {.x = nest.x, .y = nest.y, .ease = Ease::QuadOut}));
        await(bird_.move((letGoAt - nest.y) / sinkingSpeed, {.y = letGoAt}));
        getOff(player());
    }
    bird_->get<FSMControl>()->setActive(true);
}

} // namespace game::film
