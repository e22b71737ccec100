/*
 * Lays a scene's items out, hands them to the player and plays their card flights. setupScene has
 * to come first, since it joins the scene, makes the ShowItem child that the flights run on and
 * subscribes to events. Parsed items stay in items_, so an event can place later what was not due
 * at the start. A touch leads from ItemHitSystem through itemHit and showAndGetItem into queue_,
 * which playQueue works off one request at a time.
 */
#include "game/items/ItemGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/util/DataUtils.h"
#include "game/cards/CardGroup.h"
#include "game/data/item/CardSet.h"
#include "game/items/SceneItemCreator.h"
#include "game/scene/Scene.h"
#include "game/systems/hit/ItemHitSystem.h"
#include "game/ui/popup/Popup.h"
#include "game/ui/transitions/ITransition.h"
#include "game/util/EntityUtils.h"
#include "platform/base/Loop.h"
#include "platform/display/Container.h"
#include "platform/display/Drawing.h"
#include "platform/files/places.h"

namespace game {

static void fadeItemIn(const Ref<Entity>& item) {
    item->get<Display>()->alpha = 0;
    Thing(item).move(1, {.alpha = 1});
}

// A golden ball takes the place of missing art, since the story needs the item.
static Ref<DisplayObject> standIn() {
    const auto art = make<Container>();
    art->drawing().lineStyle(3, 0x4B2E39).beginFill(0xFFC94D).circle(0, -20, 20).endFill();
    return art;
}

static std::vector<ShowItem::Flight> alone(ShowItem::Flight flight) {
    std::vector<ShowItem::Flight> flights;
    flights.push_back(std::move(flight));
    return flights;
}

Done ItemGroup::setupScene(Scene* scene, const Xml& items, Container* itemContainer) {
    itemContainer_ = itemContainer;
    scene->addChildGroup(Ref<ItemGroup>(this));
    showItem_ = addChildGroup(make<ShowItem>(scene->overlayContainer));
    shellApi->eventTriggered().add(this, &ItemGroup::eventTriggered);
    return addItems(items);
}

Ref<ItemGroup> ItemGroup::of(Scene& scene) {
    Ref<ItemGroup> group = scene.getGroup<ItemGroup>(GROUP_ID, &scene);
    if (!group) (group = make<ItemGroup>())->setupScene(&scene);
    return group;
}

// --- Items in the scene

Story ItemGroup::addItems(Xml items) {
    std::vector<Done> placed;
    for (const auto& [itemId, item] : SceneItemParser::parse(items)) {
        items_[itemId] = item;
        if (isDue(item)) placed.push_back(addSceneItemByData(item));
    }
    // The loads have all been started by now, so the wait lasts as long as the slowest, not as
    // long as their sum.
    for (const Done& item : placed) await(item);
}

bool ItemGroup::isDue(const SceneItemData& item) const {
    // An item with a triggeredByEvent does not count as there from the start, even if its event is
    // "default"; checkEvent then decides.
    const bool fromTheStart = item.event == "default" && item.triggeredByEvent.empty();
    if (!(fromTheStart || shellApi->checkEvent(item.event)) || shellApi->checkItemEvent(item.id)) return false;
    if (item.collection.empty()) return true;
    const Value collected = shellApi->getUserField(item.collection, shellApi->island);
    // With a field of "shell,scarf", the item scarf stays away and medal may lie there.
    return DataUtils::validString(collected) && collected.text().find(item.id) == std::string::npos;
}

Done ItemGroup::addSceneItemByData(const SceneItemData& item, bool fadeIn) {
    if (!itemContainer_) return Done::already();
    const Done placed;
    addItemHitSystem();
    // Noted before the load starts, so that a second announcement of the event does not fetch the
    // same art again. itemArrived takes the id out.
    loading_.push_back(item.id);
    shellApi->loadFile(shellApi->assetPrefix() + "scenes/" + shellApi->island + "/items/" + artFile(item.asset),
                       {this, &ItemGroup::itemArrived, item, fadeIn, placed});
    return placed;
}

// A file without a display still gives an item and finishes `placed`, so that addItems is not left
// waiting.
void ItemGroup::itemArrived(const Content& file, const SceneItemData& item, bool fadeIn, const Done& placed) {
    std::erase(loading_, item.id);
    const Ref<DisplayObject> art = file.display();
    const Ref<Entity> entity = SceneItemCreator::create(*itemContainer_->add(art ? art : standIn()), item, *parent());
    if (fadeIn) fadeItemIn(entity);
    placed.finish();
}

Ref<Entity> ItemGroup::addSceneItemFromDisplay(DisplayObject& art, const std::string& itemId, LabelData* label,
                                               bool bitmap, bool fadeIn) {
    // The position is read from the art, so create() leaves it where it lies.
    const SceneItemData item{
        .id = itemId, .x = art.x(), .y = art.y(), .label = label ? Ref<LabelData>(label) : make<LabelData>()};
    const Ref<Entity> entity = SceneItemCreator::create(art, item, *parent(), bitmap);
    if (fadeIn) fadeItemIn(entity);
    return entity;
}

void ItemGroup::eventTriggered(const std::string& event) {
    // Items without a triggeredByEvent hold an empty text there, which an empty event would match.
    if (event.empty()) return;
    for (const auto& [itemId, item] : items_) {
        if (item.triggeredByEvent != event || shellApi->checkItemEvent(itemId)) continue;
        if (!parent()->getEntityById(itemId) && std::ranges::find(loading_, itemId) == loading_.end())
            addSceneItemByData(item);
    }
}

void ItemGroup::addItemHitSystem() {
    // gotItem is connected only along with a new system, so repeated calls do not make one touch
    // count twice.
    if (!parent()->hasSystem<ItemHitSystem>())
        parent()->addSystem<ItemHitSystem>()->gotItem.add(this, &ItemGroup::itemHit);
}

void ItemGroup::itemHit(Entity& item) { showAndGetItem(getIdName(&item)); }

// --- Cards

Done ItemGroup::showAndGetItem(const std::string& itemId, const std::string& setId, Container* container) {
    return shellApi->getItem(itemId, setId) ? showItem(itemId, setId, {}, container) : Done::already();
}

Done ItemGroup::showAndGetItems(const std::vector<std::string>& itemIds) {
    constexpr double delay = 0.2, longer = 0.8, margin = 20;
    std::vector<ShowItem::Flight> row;
    // The size is read before the push, so the delays run 0, 0.2, 0.4.
    for (const std::string& item : itemIds)
        if (shellApi->getItem(item)) row.push_back({.itemId = item, .delay = delay * row.size()});
    if (row.empty()) return Done::already();
    // Cards shrink to fit but are not enlarged. If card and margin took 300 and the viewport 600,
    // three cards would get a scale of 2/3 and offsets of -200, 0 and 200, centred on the middle.
    const double width = CardGroup::CARD_BOUNDS.width + margin;
    const double scale = std::min(1., shellApi->viewportWidth / (width * row.size()));
    double offset = -0.5 * (row.size() - 1) * width * scale;
    for (ShowItem::Flight& card : row) {
        card.scale = scale;
        // With three cards this gives 1.2, 1.0 and 0.8, so that delay and `longer` add up to 1.2
        // for each.
        card.longer = longer + row.back().delay - card.delay; // All leave together.
        card.offset = std::exchange(offset, offset + width * scale);
    }
    return enqueue({&ShowItem::showCard, std::move(row)});
}

Done ItemGroup::showItem(const std::string& itemId, const std::string& setId, Callback<CardItem&> onLoaded,
                         Container* container) {
    return enqueue({&ShowItem::showCard, alone({itemId, setId, std::move(onLoaded), container})});
}

Done ItemGroup::takeItem(const std::string& itemId, std::string_view characterId, const std::string& setId,
                         Callback<CardItem&> onLoaded) {
    // The character is looked up now, not when the flight's turn comes.
    return enqueue({&ShowItem::takeItem,
                    alone({itemId, setId, std::move(onLoaded), nullptr, parent()->getEntityById(characterId)})});
}

Done ItemGroup::refreshItem(const std::string& itemId, const std::string& setId, Callback<CardItem&> onLoaded) {
    return enqueue({&ShowItem::refreshItem, alone({itemId, setId, std::move(onLoaded)})});
}

Done ItemGroup::enqueue(Request request) {
    // The set that an item without one has been added to, which is still this scene's while the player changes islands.
    for (ShowItem::Flight& flight : request.flights)
        if (flight.setId.empty()) flight.setId = shellApi->getCardSet().id;
    const Done done = queue_.emplace_back(std::move(request)).done;
    // A playing request stays at the front until it ends, so a size of 1 means that no playQueue
    // is running.
    if (queue_.size() == 1) playQueue();
    return done;
}

// Only the groups that a flight has paused run again after it, so that a scene stays still under its open popup.
Story ItemGroup::playQueue() {
    while (!queue_.empty()) {
        await(Done::already()); // Groups are not paused in the middle of the engine's update.
        // Waiting for its `removed` would hang if the request came from a listener of that signal.
        while (getGroupById("inventory")) await(Done::nextFrame());
        // Weak, since a group may be gone by the end of the flight.
        std::vector<Weak<Group>> paused;
        pauseRunning(*parent(), paused);
        unpause();

        std::vector<Done> landed;
        for (ShowItem::Flight& flight : queue_.front().flights)
            landed.push_back((showItem_.get()->*queue_.front().play)(std::move(flight)));
        for (const Done& card : landed) await(card);

        for (const Weak<Group>& group : paused)
            if (group) group->unpause(DONT_INCLUDE_CHILDREN);
        Popup::restorePauses(*parent()); // One may have opened during the flight.
        // Deferred, so the request has left queue_ before its caller goes on and asks for
        // cardInTransition or another card.
        later(queue_.front().done.finisher());
        queue_.pop_front();
    }
}

void ItemGroup::pauseRunning(Group& group, std::vector<Weak<Group>>& paused) {
    if (&group == this || dynamic_cast<ITransition*>(&group)) return; // A loading screen goes on leaving.
    // A group that is paused already is not noted, so the end of the flight does not wake it; its
    // children are still looked at.
    if (!group.paused()) {
        group.pause(DONT_INCLUDE_CHILDREN);
        paused.emplace_back(&group);
    }
    for (const Ref<Group>& child : group.children()) pauseRunning(*child, paused);
}

} // namespace game
