/*
 * Gives a scene's code shortcuts for delays, input locks, the save icon, shared data files and the
 * player's look. Delays run on a Timer entity that is created in the group on first use and found
 * again by its id. Input locks and the cursor act on the shell's input entity, so they reach
 * beyond the group that asks, and do nothing when there is no such entity.
 */
#include "game/util/SceneUtil.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Sleep.h"
#include "engine/components/SpriteSheet.h"
#include "engine/group/DisplayGroup.h"
#include "engine/managers/ScreenManager.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/Timer.h"
#include "game/components/input/Input.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/ui/Cursor.h"
#include "game/data/ProxyUtils.h"
#include "game/data/character/LookConverter.h"
#include "game/data/island/IslandEvents.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneData.h"
#include "game/systems/TimerSystem.h"
#include "game/systems/motion/NavigationSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/IHud.h"
#include "game/util/MotionUtils.h"
#include "game/util/SkinUtils.h"
#include "game/util/TimelineUtils.h"
#include "game/util/costumes.h"
#include "platform/display/Clip.h"

namespace game::SceneUtil {

// --- delays

Ref<Timer> getTimer(Group* group, const std::string& timerId) {
    // The id must not belong to an entity without a Timer, because addTimedEvent() uses the result
    // unchecked.
    if (const Ref<Entity> entity = group->getEntityById(timerId)) return entity->get<Timer>();
    auto entity = make<Entity>();
    const Ref<Timer> timer = entity->add<Timer>();
    entity->add<Id>(timerId);
    group->addSystem<TimerSystem>();
    group->addEntity(entity);
    return timer;
}

Ref<TimedEvent> addTimedEvent(Group* group, Ref<TimedEvent> event, const std::string& timerId) {
    getTimer(group, timerId)->addTimedEvent(event);
    return event;
}

Ref<TimedEvent> delay(Group* group, double seconds, Callback<> callback) {
    return addTimedEvent(group, make<TimedEvent>(seconds, 1, std::move(callback)));
}

// --- the player's input

// The cursor system works only on an input entity that has a SpriteSheet.
void hideCustomCursor(const Group* group) {
    if (const Ref<Entity>& input = group->shellApi->inputEntity) input->remove<SpriteSheet>();
}

void showCustomCursor(const Group* group) {
    if (const Ref<Entity>& input = group->shellApi->inputEntity) input->getOrAdd<SpriteSheet>();
}

Ref<Input> getInput(const Group* group) {
    const Ref<Entity>& entity = group->shellApi->inputEntity;
    return entity ? entity->get<Input>() : nullptr;
}

void lockInput(const Group* group, bool lock, bool lockPosition) {
    if (const Ref<Input> input = getInput(group)) input->setLocked(lock, lockPosition);
}

ScopedLock blockInput(const Group* group) {
    const Ref<Input> input = getInput(group);
    if (!input) return {};
    input->addScopedLock(group->paused());
    // The callback belongs to the input, because a popup may close while one of its stories holds the lock.
    const auto release = [](Ref<Input>& input) { input->releaseScopedLock(); };
    return ScopedLock({input.get(), release, input});
}

void showHud(const Group* group, bool show) {
    if (IHud* hud = IHud::find(*group)) hud->show(show);
}

void timedLockInput(Group* group, bool lock, bool lockPosition, double seconds) {
    lockInput(group, lock, lockPosition);
    // The delayed call passes false whatever the lock argument was; it does not restore an earlier
    // state.
    delay(group, seconds, {group, [](Ref<Group>& owner) { lockInput(owner, false); }, group});
}

// --- the save icon

static Story playSaveIcon(DisplayGroup& group, Ref<Entity> icon) {
    Container* overlay = group.shellApi->screenManager()->overlayContainer;
    await(EntityUtils::loadAndSetToDisplay(icon, "ui/general/saving.swf", &group, overlay));
    // The order matters: the clip is there only once the art has loaded, and the Timeline is read
    // after the clip has been converted.
    TimelineUtils::convertClip(icon->get<Display>()->object<Clip>(), {.group = &group, .entity = icon});
    await(icon->get<Timeline>()->reaches("ending"));
    group.removeEntity(icon, WAIT);
}

void createSaveIcon(DisplayGroup* group) {
    if (group->removalPending || group->getEntityById(SAVE_ICON)) return;
    // The icon sits near the lower right corner: a viewport of 960 by 640 puts it at (885, 615).
    const Point position = group->shellApi->viewport() - Point{75, 25};
    auto icon = make<Entity>();
    icon->add<Id>(SAVE_ICON);
    icon->add<Spatial>(position.x, position.y);
    icon->add<Sleep>(false, true);
    icon->ignoreGroupPause = true;
    group->addSystem<RenderSystem>();
    // The entity joins the group before loading begins, so a second call finds its id and returns
    // while this icon is still there.
    group->addEntity(icon);
    playSaveIcon(*group, icon);
}

// --- its data

const CameraLayerData* getCameraLayerDataById(const SceneData& scene, std::string_view id) {
    // Only the first entry under the id is returned, as a pointer into the scene data.
    const Map<CameraLayerData>* layer = scene.layers.find(id);
    return layer && !layer->empty() ? &layer->begin()->value : nullptr;
}

Content getSharedFile(const DisplayGroup& group, const std::string& path) {
    const Content file = group.getAsset(path, Url::Absolute);
    return file ? file : group.getAsset(path, Url::Whole);
}

Xml mergeSharedData(const DisplayGroup& scene, std::string_view fileName, DataUtils::Merge mode) {
    Xml all = scene.getData(fileName).clone(); // The cached file must stay unchanged.
    const Ref<SceneData> data = ShellApi::dataOfScene(&scene);
    if (!data) return all;
    // Paths match by substring, so "npcs.xml" takes in "shared/npcs.xml" and also
    // "shared/old_npcs.xml"; they are merged in list order. If the scene has no such file itself,
    // the first shared one is cloned to become the base, because later merges would otherwise
    // change the cached copy.
    for (const std::string& path : data->absoluteFilePaths)
        if (path.find(fileName) != path.npos)
            if (const Xml shared = getSharedFile(scene, path).xml())
                all = DataUtils::mergeXML(all, all ? shared : shared.clone(), mode);
    return all;
}

// --- miscellaneous

void removeIslandParts(const Group* group) {
    ShellApi& shell = *group->shellApi;
    const Ref<PlayerLook>& saved = shell.currentProfile()->look;
    if (!saved || !shell.islandEvents || shell.islandEvents->removeIslandParts.empty()) return;
    LookData look = LookConverter::lookDataFromPlayerLook(*saved);
    // Changes go into the same look, so a later entry is compared with the result of earlier ones:
    // if one turns A into B, an entry for B then applies too.
    for (const IslandEvents::Part& part : shell.islandEvents->removeIslandParts) {
        if (!look.getValue(part.type).equals(part.value)) continue;
        // A value from uncoverPart() comes first, then the entry's replacement; with neither, the
        // part is taken off.
        const Value own = uncoverPart(*shell.currentProfile(), part.type, part.value);
        if (!own.none()) look.setValue(part.type, own);
        else if (part.replacement.empty()) look.removeLookAspect(part.type, part.value);
        else look.setValue(part.type, part.replacement);
    }
    shell.saveLook(look);
}

Class* mainStreetClass(std::string_view island) { return ProxyUtils::getSceneClass("MainStreet", island); }
// The search is case-sensitive and covers the package too:
// "game.scenes.town.mainStreet::MainStreet" matches through its folder, while "MainStreet" alone
// would not.
bool isMainStreetClass(const Class& scene) { return qualifiedName(scene).find("mainStreet") != std::string::npos; }

void zeroRotation(const Ref<Entity>& entity) {
    // Motion is required here, while the spinning state is cleared only on entities with a
    // CharacterMotionControl.
    MotionUtils::zeroMotion(entity);
    entity->get<Motion>()->rotation = 0;
    if (const Ref<CharacterMotionControl> control = entity->get<CharacterMotionControl>()) control->setSpinning(false);
}

void showPath(const Group* scene, bool show) {
    // Without a NavigationSystem, as may be the case before the first order, the call has no
    // effect and is not remembered.
    if (const Ref<NavigationSystem> paths = scene->getSystem<NavigationSystem>()) paths->setDebug(show);
}

} // namespace game::SceneUtil
