/*
 * Leads the player through two tasks, and stores each finished step so that loaded() can rebuild
 * the house as it was left. labelBoxes() goes from box to box, with a look through the glasses and
 * a talk with Dee for each. Once LABELED_BOXES is stored, moveFurniture() clears the boxes away,
 * brings the pieces to life and waits for a right answer before each ride. The order of both
 * tables is the order of play, and the stored numbers count along it. The trickster's attacks are
 * shared between holdAttacks() and ride(), which must not run against each other.
 */
#include "game/scenes/space/myHouse/MyHouse.h"

#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayUtils.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/space/myHouse/livingFurniture.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"

#include <span>

namespace game::space {

namespace {

// Each name is both the id of the box's clip and the label of what Dee says about it. After the
// third box "labeled_box3" is stored, and the next visit goes on with boxNames[3], the bath.
// Reordering the names would shift what is already saved.
constexpr const char* boxNames[] = {"lamp", "cooker", "sofa", "bath", "cupboard", "shower", "chair", "bed"};
constexpr char LABELED_BOX[] = "labeled_box", PLACED_FURNITURE[] = "fur";

constexpr double zoneX = 2050;
constexpr Point besideDee{640, 1315}, besideBoxes{1900, 1315}, besideFid{2665, 1001};

} // namespace

// The last point of the path doubles as the piece's place, so place() needs no coordinates of its
// own. A negative seat is above the line, as y grows downwards.
struct MyHouse::Piece {
    std::string name;
    FurnitureHabits habits;
    bool mirrored; // At its place.
    double seat;   // The rider's middle, above the line on which he sits.
    std::string id() const { return "moving_" + name; }
};

// In the order in which Fid asks for them. Each path ends at the piece's place.
const MyHouse::Piece MyHouse::pieces[] = {
    {"bath", {150, {{3650, 1200}, {3600, 1220}}}, true, -38},
    {"cupboard", {150, {{2274, 580}, {1740, 1143}, {2200, 1143}, {2400, 1080}, {2826, 1075}}}, false, -27},
    {"bed", {150, {{3650, 972}, {3966, 1270}, {2624, 1270}, {2452, 1190}, {2452, 1208}}}, true, -50},
    {"chair", {100, {{3215, 1230}, {3082, 1125}, {3019, 1052}, {3102, 950}, {3255, 966}}}, true, -38},
    {"shower", {150, {{2856, 805}, {3004, 853}, {3215, 1065}, {3275, 1065}}}, false, -35},
    {"cooker", {50, {{3214, 1127}, {3117, 1045}, {2990, 920}, {3200, 867}, {3742, 865}}}, false, -38},
    {"sofa", {100, {{1770, 1292}, {1840, 1200}, {2020, 1065}, {2107, 976}, {2672, 976}}}, false, -35},
    {"lamp", {50, {{3120, 954}, {3013, 886}}}, false, -30}};

void MyHouse::loaded() {
    SpaceScene::loaded();
    setUpTrickster(PINK_TRICKSTER);
    reportOn(MY_HOUSE);
    foilTricksterWith(FLOWERS);
    for (const char* host : {"dee", "fid"}) character(host).stayAwake(); // They speak from far away.
    speakFromAfar(character("driver"));                                  // He sits on top of his snail.
    clip("boxZone").hide();
    on("fid_asks", &MyHouse::fidAsks);
    if (firstVisit) tricksterMockPlayer("intro");

    // Once the last box is labeled, the boxes count as gone, even if the player left before the
    // trickster zapped them. Then moveFurniture() finds no box and skips that scene.
    if (stored(LABELED_BOXES)) {
        removeBoxes();
    } else {
        const int labeled = stepsDone(*this, LABELED_BOX);
        for (int number = 0; number < std::ssize(boxNames); ++number) {
            const Thing box = clip(boxNames[number]);
            box.stop(number < labeled ? "labeled" : "none");
            keepInSight(box);
        }
        clip("energy").stop("none");
        clip("moving_sofa").setAlpha(0); // It is still in its box.
        on("start_box_game", &MyHouse::labelBoxes);
        keepOut({.line = {.rightOf = zoneX}, .backTo = besideDee, .guard = "dee", .until = LABELED_BOXES});
    }
    if (stored(foiled(PINK_TRICKSTER)))
        for (const Piece& piece : pieces) place(piece);
    task(LABELED_BOXES, foiled(PINK_TRICKSTER), &MyHouse::moveFurniture);
    remind(*this, stored(LABELED_BOXES) && !stored(foiled(PINK_TRICKSTER)) ? "dee" : "gate5");
}

// --- The boxes

Story MyHouse::labelBoxes() {
    const Character dee = character("dee");
    // The number goes up on a right answer alone. After a wrong one, or a talk that ends without
    // an answer, the same box is shown again, glasses and all.
    for (int number = stepsDone(*this, LABELED_BOX); number < std::ssize(boxNames);) {
        const Thing box = clip(boxNames[number]);
        await(lookInto(box));
        const auto held = lockAvatar();
        const Done talk = dee.say(boxNames[number]); // She asks what is in it.
        // Winner 0 is the right answer, so "next_box" has to stay the first of the three.
        const Race verdict = any(event("next_box"), event("wrong_repeat"), talk);
        await(verdict);
        if (verdict.winner() != 0) continue;
        box.stop("labeled");
        if (++number < std::ssize(boxNames)) {
            store(LABELED_BOX + std::to_string(number));
            continue;
        }
        // The eighth box stores the mark of the whole task instead of a "labeled_box8".
        store(LABELED_BOXES);
        // Keeps this round's lock on the avatar until Dee has finished her last words.
        await(talk);
    }
}

Story MyHouse::lookInto(Thing box) {
    await(showBox(box));
    // Not before this, because the player has to walk up to the box himself while showBox() waits.
    const auto locked = lockControls();
    player().face(Facing::Right);
    await(player().wear(SkinUtils::FACIAL, "spaceglasses"));
    playGlasses("turnOn");
    box.stop("xray");
    await(wait(3));
    playGlasses("off");
    box.stop("none");
    await(player().walkTo(besideDee, {.face = Facing::Right, .minTargetDelta = Point{20, 50}}));
}

// The box glows until the player has walked up to it. Whoever hasn't tapped it when Dee has finished speaking is shown
// where it is.
Story MyHouse::showBox(Thing box) {
    const Thing glow = drawGlow(box);
    const Done tapped = box.clicked(), reached = box.reached();
    setTappable(box);
    await(any(tapped, silence(*this, character("dee"))));
    if (!tapped.isOver()) {
        // Both locks end with this block, so the player is free again after 1.25 seconds.
        const auto locked = lockControls() + lockCamera(box);
        await(wait(1.25));
    }
    // The glow fades out and in by turns, 0.75 seconds each way. Waiting for the arrival as well
    // ends the loop in the middle of a fade.
    for (double alpha = 0; !reached.isOver(); alpha = 1 - alpha)
        await(any(reached, glow.move(0.75, {.alpha = alpha, .ease = Ease::Linear})));
    setTappable(box, false);
    remove(glow);
}

Thing MyHouse::drawGlow(const Thing& box) {
    const Ref<Container> art = box.art();
    const Ref<Container> glow = BitmapUtils::createBitmapSprite(*art);
    // With the knockout only the rim is drawn, and the box itself shows through the copy.
    glow->setFilters(
        {{.kind = Filter::Glow, .color = 0xFFFFFFFF, .blurX = 15, .blurY = 15, .strength = 4, .knockout = true}});
    glow->setPointerEnabled(false); // The taps are for the box.
    const Thing outline = addArt(glow);
    outline.put(box);
    DisplayUtils::moveToOverUnder(glow, art);
    return outline;
}

Story MyHouse::zapBoxes() {
    await(silence(*this, character("dee"))); // About the last box.
    trickster.put(besideBoxes);
    trickster.face(Facing::Left);
    ScopedLock shown = lockControls() + lockCamera(trickster);
    await(wait(0.5));
    trickster.animate(Anim::KeyboardTyping);
    sound("effects/zap.mp3");
    await(clip("energy").play("energy"));
    trickster.animate(Anim::Stand);
    // The boxes dissolve side by side, since no story is awaited inside the loop. All take the
    // same time, so the last one started stands for the rest.
    Done gone;
    for (const char* name : boxNames) gone = dissolve(clip(name));
    await(gone);
    removeBoxes();
    await(wait(0.5));
    shown.release();
    await(askInView(character("dee"), LABELED_BOXES)); // She sends the player to Fid.
}

// The box falls apart into dots, which vanish one after the other.
Story MyHouse::dissolve(Thing box) {
    constexpr int steps = 20;
    constexpr double seconds = 1;
    const Ref<Container> art = box.art();
    // The picture is drawn from this surface, so each change to the dots shows at once. After step
    // 5 of 20, a quarter of them is gone.
    const Ref<Surface> dots = BitmapUtils::createBitmapData(*art);
    const Thing picture = addArt(BitmapUtils::createBitmapSprite(*art, {}, dots));
    DisplayUtils::moveToOverUnder(picture.art(), art);
    box.hide();
    for (int step = 1; step <= steps; ++step) {
        dots->dissolve(double(step) / steps);
        await(wait(seconds / steps));
    }
    remove(picture);
}

// Shared by a later visit and the end of zapBoxes(). Afterwards hasClip() no longer finds a box,
// which is how moveFurniture() knows that there is nothing left to zap.
void MyHouse::removeBoxes() {
    for (const char* name : boxNames) remove(clip(name));
    for (const char* name : {"boxShadows", "energy"}) remove(clip(name));
}

// --- The furniture

Story MyHouse::moveFurniture() {
    if (hasClip(boxNames[0])) await(zapBoxes());
    clip("moving_sofa").setAlpha(1);
    // With two steps done, the bath and the cupboard are put at their places, and the bed and all
    // after it come alive. Fid's current line is set to match, or he would ask for the wrong
    // piece.
    int placed = stepsDone(*this, PLACED_FURNITURE);
    if (placed > 0) character("fid").setCurrent(PLACED_FURNITURE + std::to_string(placed));
    for (const Piece& piece : std::span(pieces).first(placed)) place(piece);
    for (const Piece& piece : std::span(pieces).subspan(placed)) enliven(this, clip(piece.id()), piece.habits);
    EntityUtils::followTarget(clip("snoreAnimation"), clip("moving_bed"));
    randomTricksterAttacks();

    for (; placed < std::ssize(pieces); ++placed) {
        await(event("correct_answer"));
        while (!standsOn(player(), clip(pieces[placed].id()))) await(Done::nextFrame());
        // Is started without waiting, so that the last ride can be handed on to meetFid(), which
        // lets it end before the player walks to Fid for the reward. The other rides are awaited
        // here and then stored.
        const Done ridden = ride(placed);
        if (placed + 1 == std::ssize(pieces)) {
            await(reward(character("fid"), "win", meetFid(ridden))); // Flowers, which foil the trickster.
        } else {
            await(ridden);
            store(PLACED_FURNITURE + std::to_string(placed + 1)); // Fid asks for the next one.
        }
    }
}

Story MyHouse::meetFid(Done allIsPlaced) {
    await(allIsPlaced);
    const auto locked = lockControls();
    await(player().walkTo(besideFid, {.face = Facing::Right}));
}

Story MyHouse::ride(int number) {
    const Piece& piece = pieces[number];
    const Thing seat = clip(piece.id());
    const auto locked = lockControls();
    // The truce may still be in its head start, and would turn the attacks on in the middle of the
    // ride. They stay off afterwards, until the truce of a next question has run out.
    truce_.cancel();
    setAttacking(false);
    if (piece.name == "shower") thing("roof").solid(false); // It falls through.
    player().toFront(); // But behind what the scene has in front. The seat goes just behind him.
    // Has to follow toFront(), because the seat is sorted relative to where the player is now.
    DisplayUtils::moveToOverUnder(seat.art(), player().art(), false);
    rideOn(player(), seat, {0, piece.seat});
    player().animate(Anim::DuckDown);
    await(followPath(seat));
    calm(seat);
    getOff(player());
    if (piece.name == "shower") thing("roof").solid();
    // A walking piece counts as arrived when it is less than 20 across and 30 up or down from its
    // point, so it is put exactly there at the end.
    place(piece);
}

void MyHouse::place(const Piece& piece) {
    const Thing thing = clip(piece.id());
    if (!thing) return;
    thing.put(piece.habits.path.back());
    thing->get<Spatial>()->scaleX = (piece.mirrored ? -1 : 1) * thing->get<Spatial>()->scale();
    // Undoes the ride, for which the piece was moved up to just behind the player.
    thing.toBack();
}

void MyHouse::fidAsks() {
    truce_.cancel(); // He may ask again.
    truce_ = holdAttacks();
}

// A trickster that bumps into the player would close the question. After the answer the player gets a head start.
Story MyHouse::holdAttacks() {
    constexpr double patience = 60, headStart = 15;
    setAttacking(false);
    // An answer after 10 seconds brings the attacks back at 25. Without one they come back after
    // 60 + 15 = 75 seconds, so a question left open doesn't keep the trickster away for good.
    await(any(event("correct_answer"), wait(patience)));
    await(wait(headStart));
    setAttacking(true);
}

} // namespace game::space
