/*
 * Decides which entities sleep, by visibility and by a few exceptions. Each pass first collects
 * the awake colliding entities that are off screen, then tests every node: hidden ones and paused
 * groups come first, then position. Hits and zones near such a traveller stay awake, so that it
 * still has ground to walk on. The result is passed down to children without a Sleep of their own.
 */
#include "game/systems/entity/SleepSystem.h"

#include "engine/components/Children.h"
#include "engine/managers/ScreenManager.h"
#include "engine/systems/CameraSystem.h"

#include <algorithm>

namespace game {

namespace {

struct SleepState {
    bool sleeping;
    bool managed = true;
    bool paused = false; // It stays visible.
};

// Applies the state to the entity and to its children that have no Sleep of their own.
void apply(const SleepState& state, Entity& entity) {
    // An unchanged state ends here, so the children are walked only when their parent changes.
    if (entity.sleeping == state.sleeping && entity.paused == state.paused) return;
    entity.sleeping = state.sleeping;
    entity.managedSleep = state.managed;
    entity.paused = state.paused;
    if (!entity.has<Children>()) return;
    for (auto& child : entity.get<Children>()->children)
        if (!child->has<Sleep>()) apply(state, *child);
}

// Shared edges count, and so does a box without size, which lets a bare position be tested as
// well.
bool touch(const Rectangle& a, const Rectangle& b) {
    return a.right() >= b.left() && a.left() <= b.right() && a.bottom() >= b.top() && a.top() <= b.bottom();
}

} // namespace

SleepSystem::SleepSystem() : ListIteratingSystem(SystemPriorities::update, {1. / 15, "sleep"}) {
    onlyApplyLastUpdateOnCatchup = true;
}

void SleepSystem::update(double time) {
    const CameraSystem* camera = shellApi->camera;
    const ScreenManager* screen = shellApi->screenManager();
    view_ = camera && camera->camera ? &camera->camera->viewport : nullptr;
    screen_ = screen ? screen->backgroundContainer.get() : nullptr;
    // With neither viewport nor screen nothing can be judged, so all states stay as they are.
    if (!view_ && !screen_) return;
    // Must be complete before the nodes are updated, since each of them is compared with the whole
    // list.
    findTravellers();
    ListIteratingSystem::update(time);
}

namespace {

bool isOrdered(const SleepNode& node) {
    constexpr double restingSpeed = 20;
    if (!node.destination) return false;
    // After the order ends, the character counts as ordered until it slows to 20, so it isn't put
    // to sleep in mid-fall.
    return node.destination->active() || (node.motion && node.motion->velocity.length() > restingSpeed);
}

// Returns whether the entity is awake wherever it is.
bool staysAwake(const SleepNode& node) {
    const Sleep& sleep = *node.sleep;
    // With ignoreOffscreenSleep, the sleeping flag is a command from outside. Otherwise it is this
    // system's own result and must not be read as a wish.
    return sleep.ignoreOffscreenSleep ? !sleep.sleeping : sleep.keepAwakeCount || isOrdered(node);
}

} // namespace

void SleepSystem::findTravellers() {
    constexpr double reach = 200; // Nobody falls further between two updates.
    travellers_.clear();
    for (const SleepNode& node : nodeList) {
        if (!node.collider || !node.display || !node.display->displayObject) continue;
        // Travellers on screen need no entry, as they don't depend on ground that is out of view.
        if (!staysAwake(node) || onScreen(node)) continue;
        const Rectangle box = node.display->displayObject->stageBounds();
        // A box at x 300 that is 50 wide becomes one at 100 that is 450 wide.
        travellers_.push_back({box.x - reach, box.y - reach, box.width + 2 * reach, box.height + 2 * reach});
    }
}

bool SleepSystem::nearTraveller(const SleepNode& node) const {
    if (travellers_.empty() || !(node.hits || node.zone) || !node.display || !node.display->displayObject) return false;
    const Rectangle box = node.display->displayObject->stageBounds();
    return std::ranges::any_of(travellers_, [&](const Rectangle& around) { return touch(around, box); });
}

void SleepSystem::updateNode(SleepNode& node, double) {
    Entity& entity = *node.entity;
    Sleep& sleep = *node.sleep;
    // Such entities sleep without the paused flag, unlike those that are merely off screen.
    const bool hidden = sleep.absent || (sleep.ignoreOffscreenSleep && sleep.sleeping);
    if (hidden) return apply({.sleeping = true}, entity); // Also while the group is paused.
    const GroupBase* group = entity.group;
    if (group && group->paused() && !entity.ignoreGroupPause) return apply({.sleeping = true, .paused = true}, entity);
    // Returns before the position test, which would overwrite the flag set from outside.
    if (sleep.ignoreOffscreenSleep) return apply({.sleeping = false}, entity);
    // What sleeps off screen stays visible, since a camera that sweeps over the scene is faster than this system.
    sleep.sleeping = !staysAwake(node) && !onScreen(node) && !nearTraveller(node);
    apply({.sleeping = sleep.sleeping, .paused = sleep.sleeping}, entity);
}

// Awake until the first pass has judged it.
void SleepSystem::nodeAdded(SleepNode& node) { apply({.sleeping = false}, *node.entity); }
void SleepSystem::nodeRemoved(SleepNode& node) { apply({.sleeping = false, .managed = false}, *node.entity); }

bool SleepSystem::onScreen(const SleepNode& node) const {
    const Sleep& sleep = *node.sleep;
    const Point position = node.spatial->position();
    // The bare position is the fallback: it also decides when the art misses the screen or there
    // is no screen to test against.
    Rectangle box{position.x, position.y};
    // A zone replaces the other bounds and is used as it stands, while an edge box is moved to the
    // entity's position.
    if (sleep.zone) box = *sleep.zone;
    else if (node.display && !sleep.useEdgeForBounds) {
        const DisplayObject* art = node.display->displayObject;
        // A clip that begins with an empty frame counts as a point.
        const bool empty = art && !(art->width() > 0 && art->height() > 0);
        // Empty art has no box to test, so its origin is converted to stage coordinates and tested
        // as a point.
        if (art && screen_ && (empty ? screen_->hitsBox(art->toStage(Point{})) : art->hitsBox(*screen_))) return true;
    } else if (node.edge) {
        const Rectangle& edge = node.edge->rectangle;
        box = {position.x + edge.x, position.y + edge.y, edge.width, edge.height};
    }
    // Without a viewport the entity counts as on screen, so a missing camera puts nothing to
    // sleep.
    return !view_ || touch(box, *view_);
}

} // namespace game
