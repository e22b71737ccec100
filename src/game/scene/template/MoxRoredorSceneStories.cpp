// The steps that the stories of many scenes share.

#include "engine/ShellApi.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/characterDialog.h"
#include "game/group/CameraGroup.h"
#include "game/items/ItemGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/tapping.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/systems/character/CharacterDepthSystem.h"
#include "game/ui/inventory/Inventory.h"
#include "game/util/SceneUtil.h"

namespace game {

void MoxRoredorScene::forget(const std::string& event) { shellApi->removeEvent(event); }

// --- people

Story MoxRoredorScene::keepOut(Barrier barrier) {
    // Each pass handles one crossing of the line. The event is looked up only at a crossing, so
    // one that is stored while the player is elsewhere takes effect the next time. With an empty
    // `until` the barrier stays for as long as the story runs.
    while (true) {
        await(player().passes(barrier.line));
        if (!barrier.until.empty() && stored(barrier.until)) co_return;
        // Held to the end of the pass, so the player cannot steer against the walk back.
        const auto locked = lockControls();
        const Character guard = character(barrier.guard);
        await(player().walkTo(barrier.backTo, {.face = barrier.face, .dropThrough = true}));
        address(guard);
    }
}

// Speaks a line and the lines linked to it, while the camera follows whoever speaks. The speech
// runs by itself; the loop only walks the same chain of links beside it, to know who comes next.
Story MoxRoredorScene::sayInView(Character speaker, std::string line) {
    const auto locked = blockInput();
    ScopedLock view = lockCamera(speaker);
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    Ref<DialogEntry> entry = dialog ? dialog->getDialog(line) : nullptr;
    const Done said = speaker.say(line);
    // The cast yields null for a missing entry and for one that is not a plain line, which ends
    // the tracking but not the speech.
    while (const Ref<DialogData> spoken = dynamic_cast<DialogData*>(entry.get())) {
        if (spoken->link.empty() || said.isOver()) break;
        // Waiting for either one keeps the story from hanging on a line end when the whole speech
        // is over first.
        await(any(said, speaker.lineEnds()));
        // An empty linkEntityId, or the speaker's own name, leaves the camera where it is. If
        // "npc" links to "guard", the guard becomes the speaker and gets the camera.
        if (!spoken->linkEntityId.empty() && spoken->linkEntityId != speaker.name()) {
            speaker = character(spoken->linkEntityId);
            if (!speaker) break;
            view = lockCamera(speaker);
        }
        entry = speaker->get<Dialog>()->getDialog(spoken->link);
    }
    // Reached from each way out of the loop, so that input and camera stay locked until the speech
    // is over.
    await(said);
}

// An empty line makes the character say its current one. Both locks are handed to letPlayerGo()
// once spoken() is done, unless the character must finish; then they last until the end of the
// speech.
Story MoxRoredorScene::askInView(Character speaker, std::string line) {
    ScopedLock view = lockCamera(speaker), locked = blockInput();
    const Done said = line.empty() ? speaker.sayCurrent() : speaker.say(line);
    await(spoken(*this, speaker));
    if (speaker && !CharUtils::mustFinish(*speaker.operator->())) letPlayerGo(*this, locked, view);
    await(said);
}

void MoxRoredorScene::stopSortingByDepth() { removeSystem<CharacterDepthSystem>(); }

// --- the camera

void MoxRoredorScene::cutTo(const Thing& target) { SceneUtil::setCameraTarget(this, target, true); }

static constexpr double slowPanRate = 0.02;

void MoxRoredorScene::panSlowlyTo(const Thing& target) { SceneUtil::setCameraTarget(this, target, false, slowPanRate); }
void MoxRoredorScene::panSlowlyTo(Point point) {
    SceneUtil::setCameraPoint(this, point.x, point.y, false, slowPanRate);
}

// --- cards

bool MoxRoredorScene::inventoryIsOpen() const { return getGroupById(Inventory::GROUP_ID); }

// Without an open inventory the result is already done, so callers can await it without asking
// inventoryIsOpen() first.
Done MoxRoredorScene::inventoryClosed() {
    const Ref<Group> inventory = getGroupById(Inventory::GROUP_ID);
    return inventory ? awaited(inventory->removed) : Done::already();
}

Done MoxRoredorScene::showCard(const std::string& item) { return ItemGroup::of(*this)->showItem(item); }
Done MoxRoredorScene::giveAll(std::vector<std::string> items) { return ItemGroup::of(*this)->showAndGetItems(items); }

Done MoxRoredorScene::flyCard(const std::string& item, const Thing& target) {
    return ItemGroup::of(*this)->takeItem(item, target.name());
}

// Waits one frame before the first look, so that a card sent off just before the call can get into
// transition, then looks again each frame.
Story MoxRoredorScene::cardsLanded() {
    do await(Done::nextFrame());
    while (ItemGroup::of(*this)->cardInTransition());
}

} // namespace game
