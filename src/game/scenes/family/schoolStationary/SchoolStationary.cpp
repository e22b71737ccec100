/*
 * Runs a collecting game in which each box stands for one kind of stationery and a tap flies a
 * piece of it to the bag. collected_ counts the pieces by kind, and takePiece compares it with the
 * list to choose between going on, showing the list, putBack and deliver. All flights share the
 * one clip piece_, so each must be awaited before the next starts. Finished kinds are stored as
 * events, from which resumeCollecting rebuilds the counts.
 */
#include "game/scenes/family/schoolStationary/SchoolStationary.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/util/IHud.h"
#include "game/util/randomOrder.h"

#include <algorithm>

namespace game::family {

void SchoolStationary::loaded() {
    FamilyScene::loaded();
    fillBoxes();
    piece_ = clip("reference");
    putOnLayer(piece_, overlayContainer);
    piece_.toBack();
    piece_->get<Display>()->disableMouse();
    piece_.hide();
    on("hasItem_missing_stationery_list", &SchoolStationary::startCollecting);
    if (has(MISSING_LIST)) resumeCollecting();
}

void SchoolStationary::fillBoxes() {
    const std::vector<int> kinds = randomOrder(0, allStationery.size() - 1);
    boxes_ = clips("box", 1, allStationery.size());
    for (size_t place = 0; const Thing& box : boxes_) {
        const int index = kinds[place++];
        box.stop(allStationery[index].kind);
        box->add<Id>(allStationery[index].kind);
        box.onClick(this, &SchoolStationary::takePiece, box, index);
        // The boxes take no taps until startCollecting has found that the player holds the list.
        setTappable(box, false);
    }
}

void SchoolStationary::startCollecting() {
    if (stored(STATIONARY_INVENTORY) || !has(MISSING_LIST)) return;
    announce("start_missing_stationery_game");
    setCollecting(true);
}

Story SchoolStationary::resumeCollecting() {
    // Partial counts are not stored. A player who left with 2 of 3 brown books starts again at 0
    // of them, while one with all 3 gets 3 back.
    for (size_t index = 0; index < allStationery.size(); ++index)
        if (stored(enoughOf(allStationery[index].kind))) collected_[index] = allStationery[index].needed;
    startCollecting();
    {
        const Character teacher = character("miss_campbell");
        const auto shown = blockInput() + lockCamera(teacher); // Her list would cover what he taps meanwhile.
        teacher.say("list");
        await(spoken(*this, teacher));
    }
    await(openStationeryList());
}

void SchoolStationary::setCollecting(bool collecting) {
    setTappable(character("miss_campbell"), !collecting);
    for (const Thing& box : boxes_) {
        setTappable(box, collecting);
        removeHint(box);
    }
}

Story SchoolStationary::takePiece(Thing box, int index) {
    const Stationery& stationery = allStationery[index];
    const int count = ++collected_[index];
    const bool wrong = count > stationery.needed;
    // All ten counts must match, including the zeros. One purple book too many therefore rules out
    // completion until putBack has returned it.
    const bool complete = std::ranges::equal(collected_, allStationery, {}, {}, &Stationery::needed);
    ScopedLock locked = blockInput();
    if (wrong) forget(enoughOf(stationery.kind)); // All of its kind go back.
    else if (count == stationery.needed) store(enoughOf(stationery.kind));
    // Progress is stored before the first await, so it does not depend on the flight or the list
    // being watched to the end.
    if (complete) {
        store(STATIONARY_INVENTORY);
        take(MISSING_LIST);
    }
    sound("effects/cloth_flap_02.mp3");
    await(fly(index, onScreen(box), bagCorner(), 0.45, Ease::BackIn));
    // The second of three brown books ends here. Returning also destroys the lock, which frees the
    // input for the next tap.
    if (count < stationery.needed) co_return;

    if (IHud* hud = IHud::find(*this)) hud->whiten(1);
    await(wait(0.66));
    // The list has a close button, so input must be free before it opens. What follows waits until
    // the list is gone.
    locked.release();
    await(open<StationaryPopup>(Checklist{.right = wrong ? "" : stationery.kind, .wrong = wrong})->removed);

    if (wrong) await(putBack(index, box));
    else if (complete) await(deliver());
}

// One piece too many sends all of its kind back.
Story SchoolStationary::putBack(int index, Thing box) {
    {
        const auto locked = blockInput();
        // The surplus piece is in the count too: a fourth brown book means four flights, after
        // which the kind starts again from 0.
        for (; collected_[index] > 0; --collected_[index])
            await(fly(index, bagCorner(), onScreen(box), 0.45, Ease::BackOut));
    }
    character("miss_campbell").say("incorrect"); // Whoever knows better at once may go on.
}

Story SchoolStationary::deliver() {
    const Character teacher = character("miss_campbell");
    ScopedLock locked = lockControls();
    setCollecting(false);
    await(player().walkTo({teacher.x() + 100, 480}, {.face = Facing::Left, .dropThrough = true}));
    teacher.face(player());
    // The counts equal the list's numbers here, so 2 + 1 + 3 + 1 + 4 = 11 pieces fly to her, and
    // the kinds with a count of 0 are skipped.
    for (int index = 0; index < std::ssize(collected_); ++index)
        for (; collected_[index] > 0; --collected_[index])
            await(fly(index, bagCorner(), onScreen(teacher), 0.33, Ease::BackOut));
    await(teacher.say("complete"));
    await(player().animate(Anim::Proud));
    locked.release();
    teacher.sayCurrent();
}

Story SchoolStationary::fly(int index, Point from, Point to, double seconds, Ease ease) {
    piece_.stop(allStationery[index].kind);
    piece_.put(from);
    piece_.show();
    await(piece_.move(seconds, {.x = to.x, .y = to.y, .ease = ease}));
    piece_.hide();
}

// The flying piece lives on the overlay, so places in the scene must be converted before it can
// start or end there.
Point SchoolStationary::onScreen(const Thing& thing) const { return shellApi->sceneToGlobal(Place(thing)); }

// In a viewport 960 wide, a piece 40 wide gets x = 960 - 30 - 20 = 910.
Point SchoolStationary::bagCorner() const { return {shellApi->viewportWidth - 30 - piece_.width() / 2, 30}; }

} // namespace game::family
