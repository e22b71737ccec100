#include "game/scenes/ice/zeroExt/ZeroExt.h"

#include "game/components/hit/hits.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/mechanics.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/ui/popup/HowToPlay.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"

namespace game::ice {

namespace {
constexpr double AT_PORT = 3400, rowingSpeed = 100;
constexpr Point boatSeat{0, -30}, quay{130, -150}; // From the boat.
constexpr Rectangle heaterLane{2300, 900, 3150, 300};
constexpr double placeBeforeIce = 150; // How far right of the fisher the heater belongs.
constexpr double besideIce = 4560;     // It can't be pushed any further.
constexpr const char *FINN = "char3", *DYLAN = "char4";
} // namespace

void ZeroExt::init(Container* parentContainer) {
    if (!stored(INTRO)) SceneUtil::removeIslandParts(this);
    IceScene::init(parentContainer);
}

void ZeroExt::loaded() {
    IceScene::loaded();
    speakFromAfar(character("captain"));        // He sits on the deck of his ship.
    character("lookout").turnsToSpeaker(false); // The player stops before her, and not in the heater behind her.
    clip("boat").toFront();
    passThrough(player(), {"wall"}); // It only stops the heater.
    clip("boat").solid();            // Whoever falls into the sea can climb out over it.
    if (stored(INTRO)) clip("boat").put({AT_PORT, notGiven});
    else arrive();

    if (stored(RESCUED_FINN_AND_DYLAN)) {
        for (const char* gone : {"ice", "heater", "heaterHit"}) remove(clip(gone));
        for (const char* child : {FINN, DYLAN}) remove(character(child));
        return;
    }
    keepOut({.line = {.rightOf = 5560},
             .backTo = {5400, 1150},
             .guard = "cook",
             .face = Facing::Left,
             .until = RESCUED_FINN_AND_DYLAN});
    freezeChildren();
    setUpHeater();
    task(CAN_USE_HEATER, RESCUED_FINN_AND_DYLAN, &ZeroExt::letHeaterBePushed);
    answerEachGift(*this, {BATTERY});
    on(BATTERY, &ZeroExt::useBattery);
    task(POWERED_HEATER, RESCUED_FINN_AND_DYLAN, &ZeroExt::thaw);
    if (stored(INTRO) && !stored(POWERED_HEATER)) character("lookout").sayCurrent(); // What to do next.
}

// --- the boat

Story ZeroExt::arrive() {
    const auto locked = lockControls();
    const Thing boat = clip("boat"), oar = nestedClip(boat, "bg.oar");
    const Character you = player();
    oar.play();
    you.face(Facing::Left); // Whoever rows looks back.
    rideOn(you, boat, boatSeat);
    await(boat.move((AT_PORT - boat.x()) / rowingSpeed, {.x = AT_PORT, .ease = Ease::Linear}));

    oar.stop(0);
    getOff(you);
    await(you.walkTo({boat.x() + quay.x, boat.y() + quay.y}, {.minTargetDelta = Point{30, 50}}));
    await(give(PICTURE_DICTIONARY));
    await(give(ICE_ISLAND_TRAINING));
    store(INTRO);

    teachToPlay(*this); // First, since he may come as soon as he is called.
    await(silence(*this));
    askInView(character("char1"), "help"); // From the quay only the edge of his balloon can be seen.
}

// --- the frozen children

// Each is caught in a movement of his own.
void ZeroExt::freezeChildren() {
    constexpr int movements = 14;
    clip("ice").setAlpha(0.75);
    for (const char* id : {FINN, DYLAN}) {
        const Character child = character(id);
        child.toBack();
        child.animate(Anim::Hurt);
        child.stop(static_cast<int>(movements * randomUnit()));
        CharUtils::freeze(child);
        setTappable(child, false);
    }
    stopSortingByDepth();
}

Story ZeroExt::thaw() {
    ScopedLock locked = lockControls();
    clip("heater").stop("on");
    await(clip("ice").move(2, {.alpha = 0, .ease = Ease::Linear}));
    remove(clip("ice"));
    const Character finn = character(FINN), dylan = character(DYLAN);
    const auto jumpDown = [](const Character& child) {
        CharUtils::freeze(child, false);
        return child.walkTo({child.x(), child.y() + 50}, {.minTargetDelta = Point{25, 25}});
    };
    await(all(jumpDown(finn), jumpDown(dylan)));
    const Done said = finn.sayCurrent(); // He stores that they are rescued, and says where to go next.
    locked.release();
    await(said);
    for (const Character& child : {finn, dylan}) walkOff(child, door("door3"), {.minTargetDelta = Point{100, 100}});
    character("char1").animate(Anim::Stand);
}

// --- the heater

void ZeroExt::setUpHeater() {
    heaterBox_ = pushable(this, "heaterHit", heaterLane);
    heaterBox_.setAlpha(0);
    heaterBox_->get<hit::SceneObjectHit>()->active = false;

    const Thing heater = clip("heater");
    if (stored(POWERED_HEATER)) heater.stop("on");
    heater.stayAwake();
    EntityUtils::followTarget(heater, heaterBox_, {.rotation = true});
}

// It can only be pushed towards the ice. Whoever comes from there walks past it, to its other side. A tap beyond it is
// no jump, which would only lead onto the heater.
Story ZeroExt::letHeaterBePushed() {
    constexpr double overTheHeater = 200;
    const Character you = player();
    const Ref<hit::SceneObjectHit> hit = heaterBox_->get<hit::SceneObjectHit>();
    while (!stored(POWERED_HEATER)) {
        hit->active = you.x() < heaterBox_.x() && heaterBox_.x() < besideIce;
        const double side = heaterBox_.x() - heaterBox_.width() / 2;
        const double top = you.y() - overTheHeater, bottom = heaterLane.bottom();
        walkToTapsIn(you, hit->active ? Rectangle{side, top, heaterLane.right() - side, bottom - top} : Rectangle{});
        await(Done::nextFrame());
    }
    hit->active = false;
    walkToTapsIn(you, {});
}

Story ZeroExt::useBattery() {
    await(inventoryClosed());
    const Character fisher = character("char1");
    if (heaterBox_.x() <= fisher.x() + placeBeforeIce) {
        fisher.say("too far");
        co_return;
    }
    const auto locked = lockControls();
    await(player().walkTo(heaterBox_, {.minTargetDelta = Point{100, 100}}));
    await(flyCard(BATTERY, heaterBox_));
    take(BATTERY); // Whoever has given it away has powered the heater.
}

} // namespace game::ice
