/*
 * Decides what happens when the player uses an item: somebody takes it, somebody refuses it, or
 * the player first carries it to the nearest one who has a wish. Open wishes live in a child group
 * of the scene, which listens for used items and for arrivals at the receivers and their helpers.
 * Both ways lead to the same granting step, which flies the card, gives thanks, stores the event
 * and takes the item. A Gift finishes in two stages: `offered` when the item is accepted, the gift
 * itself when all that is done.
 */
#include "game/scene/giving.h"

#include "engine/ShellApi.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/characterDialog.h"
#include "game/scene/tapping.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "platform/base/trace.h"

namespace game {

namespace {

// Both are horizontal. Within 200 of the one last walked up to, his wish counts even if another is
// nearer; beyond that the nearest counts, and if he is more than 400 away, the player walks there
// first.
constexpr double reach = 400, talkingDistance = 200;

MoxRoredorScene* islandSceneOf(const Thing& thing) { return dynamic_cast<MoxRoredorScene*>(sceneOf(thing).get()); }

// A missing speaker stays silent.
Story deliver(MoxRoredorScene& scene, std::vector<std::string> items, Thing receiver, Character speaker,
              std::string thanks) {
    await(scene.inventoryClosed());
    // Held until the story ends, so the player cannot walk off during the cards or the thanks.
    const auto locked = scene.lockControls();
    for (const std::string& item : items) await(scene.flyCard(item, receiver));
    if (speaker) await(speaker.say(thanks));
}

// The open wishes of a scene's characters.
class Wishes : public ScriptedGroup {
public:
    static constexpr char GROUP_ID[] = "wishes";

    // Finds the scene's group by its id or creates it, so wishes and settings meet in one place in
    // whatever order they are made.
    static Ref<Wishes> of(MoxRoredorScene& scene) {
        if (const auto wishes = scene.getGroup<Wishes>(GROUP_ID)) return wishes;
        return scene.addChildGroup(make<Wishes>(&scene));
    }
    explicit Wishes(MoxRoredorScene* scene) : scene_(scene) { id = GROUP_ID; }
    void added() override { on("*", &Wishes::itemUsed); }

    bool playerAnswers = false;           // If there are none.
    std::vector<std::string> usedByScene; // Items about which nobody here is asked.

    // Arriving at the helper counts as arriving at the receiver, whose name is bound to both
    // callbacks. A new wish replaces an open one of the same receiver.
    Gift add(const Thing& receiver, Wish wish) {
        for (const Thing& askable : {receiver, Thing(wish.helper)})
            if (askable) askable.onReached(this, &Wishes::walkedUpTo, receiver.name());
        return open_.insert_or_assign(receiver.name(), Open{receiver, std::move(wish), {}}).first->second.gift;
    }

private:
    struct Open {
        Thing receiver;
        Wish wish;
        Gift gift;
        // May be empty if the receiver has no Dialog and there is no helper.
        Character speaker() const { return receiver->has<Dialog>() ? Character(receiver) : wish.helper; }
    };

    void walkedUpTo(Entity&, Entity& asked, const std::string& receiver) {
        asked_ = Thing(&asked);
        receiver_ = receiver;
        // Cleared on any arrival, so an item meant for one receiver is forgotten when the player
        // reaches another first. An empty string matches no wish, since a wish must name an item.
        const std::string brought = std::exchange(brought_, {});
        const auto open = open_.find(receiver);
        if (open == open_.end() || open->second.wish.item != brought || !has(brought)) return;
        if (const Ref<Dialog> lines = asked.get<Dialog>()) lines->takeRequest(); // Nobody asks for what he is given.
        grant(receiver);
    }

    void itemUsed(const std::string& item) {
        if (!scene_->inventoryIsOpen() || !has(item)) return;
        // What somebody is saying may no longer be true.
        for (const DialogNode& speaker : scene_->systemManager->getNodeList<DialogNode>())
            CharUtils::interrupt(*speaker.entity);
        if (std::ranges::count(usedByScene, item)) return;
        if (open_.empty()) {
            if (playerAnswers) nobodyWantsIt(*scene_);
            return;
        }
        // Not found if nobody was walked up to yet, or if that wish has been granted since.
        auto open = open_.find(receiver_);
        if (open == open_.end() || distanceTo(asked_) > talkingDistance) open = nearest();
        if (distanceTo(open->second) > reach) bring(item, open->second.receiver);
        else if (item == open->second.wish.item) grant(open->first);
        else refuse(open->second, item);
    }

    double distanceTo(const Thing& thing) const { return std::abs(player().x() - thing.x()); }
    double distanceTo(const Open& open) const {
        const double distance = distanceTo(open.receiver);
        return open.wish.helper ? std::min(distance, distanceTo(open.wish.helper)) : distance;
    }
    // Needs at least one open wish, since the caller dereferences the result; itemUsed has
    // returned by then if there is none.
    std::map<std::string, Open>::iterator nearest() {
        return std::ranges::min_element(open_, {}, [this](const auto& open) { return distanceTo(open.second); });
    }

    Story bring(std::string item, Thing receiver) {
        await(scene_->inventoryClosed());
        // Set before the walk, because walkedUpTo reads it on arrival.
        brought_ = item;
        approach(receiver);
    }

    // Works on a copy, as the wish in the map may be replaced or granted during the wait.
    Story refuse(Open open, std::string item) {
        await(scene_->inventoryClosed());
        std::string& line = open.wish.refusal;
        // A trailing star stands for the item: "no_*" with "rope" becomes "no_rope" if the speaker
        // has such a line, and "no_thanks" otherwise.
        if (line.ends_with('*')) {
            line.pop_back();
            const Ref<Dialog> lines = open.speaker() ? open.speaker()->get<Dialog>() : nullptr;
            line += lines && lines->getDialog(line + item) ? item : "thanks";
        }
        if (open.speaker()) open.speaker().say(line);
    }

    Story grant(std::string receiver) {
        // Taken out of the map before the first wait, so the same wish cannot be granted twice.
        // The key must be there; both callers have just found it.
        const Open open = open_.extract(receiver).mapped();
        open.gift.offered.finish();
        scene_->hush();
        await(deliver(*scene_, {open.wish.item}, open.receiver, open.speaker(), open.wish.thanks));
        if (!open.wish.stores.empty()) store(open.wish.stores);
        take(open.wish.item);
        // Comes last, so whoever awaits the gift finds the event stored and the item gone.
        open.gift.finish();
    }

    MoxRoredorScene* scene_;           // Its parent.
    std::map<std::string, Open> open_; // By the receiver's id.
    Thing asked_;                      // Whom the player has walked up to last,
    std::string receiver_;             // and the id of the one who would get the item.
    std::string brought_;              // What he has used too far away, and is taking to the nearest one.
};

} // namespace

Gift wishes(const Thing& receiver, Wish wish) {
    assert(!wish.item.empty());
    MoxRoredorScene* scene = islandSceneOf(receiver);
    if (!scene) warning("\"{}\" cannot wish for \"{}\": it does not exist", receiver.name(), wish.item);
    if (scene && !scene->stored(wish.stores)) return Wishes::of(*scene)->add(receiver, std::move(wish));
    // Without such a scene, or with the event already stored, both stages are finished at once and
    // a waiting script goes straight on.
    Gift given;
    given.offered.finish();
    given.finish();
    return given;
}

void answerEachGift(MoxRoredorScene& scene, std::vector<std::string> usedByScene) {
    const Ref<Wishes> wishes = Wishes::of(scene);
    wishes->playerAnswers = true;
    wishes->usedByScene = std::move(usedByScene);
}

Story nobodyWantsIt(MoxRoredorScene& scene) {
    await(scene.inventoryClosed());
    await(scene.player().say("nobody wants it"));
}

Story thankWith(MoxRoredorScene& scene, std::string item, Character giver, std::string thanks, Done first) {
    // The item belongs to the player before anything is awaited; only its card comes at the end.
    scene.shellApi->getItem(item);
    await(first);
    {
        // The inner block gives the controls and the camera back before the card is shown.
        const auto held = scene.lockControls() + scene.lockCamera(giver);
        await(giver.say(thanks));
    }
    await(scene.shellApi->showItem(item));
}

Done handOver(std::vector<std::string> items, const Character& receiver, std::string thanks) {
    assert(!items.empty());
    if (MoxRoredorScene* scene = islandSceneOf(receiver))
        return deliver(*scene, std::move(items), receiver, receiver, std::move(thanks));
    warning("cannot give anything to \"{}\": there is no such character", receiver.name());
    return Done::nextFrame();
}

} // namespace game
