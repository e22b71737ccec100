/*
 * Creates a scene's doors from a document that may hold several variants of each, chosen by event.
 * All variants are remembered, so a door that is not due at first can be created when its event
 * arrives. Each shown door becomes an entity of the scene, which later steps look up by id to
 * redirect its destination. Set-up therefore has to create the doors before it applies
 * destinations from the scene manager and from the doors' own connecting scenes.
 */
#include "game/group/DoorGroup.h"

#include "engine/ShellApi.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/data/sound/SoundParser.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/ProxyUtils.h"
#include "game/data/game/GameEvent.h"
#include "game/data/scene/DoorParser.h"
#include "game/group/AudioGroup.h"
#include "game/group/DoorCreator.h"
#include "game/managers/SceneManager.h"
#include "game/systems/scene/DoorSystem.h"
#include "platform/base/trace.h"

namespace game {

namespace {
// Copies only where the door leads. Its id, label and trigger stay its own.
void copyDestination(DoorData& door, const DoorData& from) {
    door.destinationScene = from.destinationScene;
    door.destinationSceneX = from.destinationSceneX;
    door.destinationSceneY = from.destinationSceneY;
    door.destinationSceneDirection = from.destinationSceneDirection;
}
} // namespace

DoorGroup::DoorGroup() { id = GROUP_ID; }
DoorGroup::~DoorGroup() = default;

// The hit layer and audio group are stored first because addDoors uses them. The event listener is
// connected last, when the table of doors is complete.
void DoorGroup::setupScene(Group* scene, const Xml& doors, Container* hitContainer, AudioGroup* audioGroup) {
    hitContainer_ = hitContainer;
    audioGroup_ = audioGroup;
    scene->addChildGroup(Ref<DoorGroup>(this));
    addSystems(*scene);
    addDoors(doors);
    if (useConnectingScenes) applyIncomingDoors();
    removeConnectingSceneDoors();
    shellApi->eventTriggered().add(this, &DoorGroup::eventTriggered);
}

void DoorGroup::destroy() {
    hitContainer_ = nullptr;
    audioGroup_ = nullptr;
    Group::destroy();
}

void DoorGroup::addSystems(Group& scene) { scene.addSystem<DoorSystem>(); }

void DoorGroup::addDoors(const Xml& doors) {
    // Stores the variants even if addDoor then shows nothing, because eventTriggered searches this
    // table later.
    for (const auto& [doorId, variants] : DoorParser::parse(doors)) addDoor(doors_[doorId] = variants);
}

void DoorGroup::addDoor(const Variants& variants, const std::string& event) {
    if (variants.empty()) return;
    const auto door = make<hit::Door>();
    door->allData = variants;
    // The door may choose its data during this call, so its variants are set beforehand. Only if
    // it has chosen none is the variant for the given event looked up.
    shellApi->setupEventTrigger({door.get(), &hit::Door::eventTriggered});
    const Ref<DoorData> data = door->data ? door->data : variants[event];

    // During set-up no event is passed, so a default variant that names a trigger has to wait. If
    // it names "unlocked", it is created once that event calls this method again. Doors to a
    // common room stay hidden on touch devices even when due.
    const bool due = data && (!event.empty() || data->triggeredByEvent.empty() || data->event != GameEvent::DEFAULT);
    const bool shown = due && !(data->doorLeadsToCommonRoom() && PlatformUtils::onTouchDevice());
    const std::string& doorId = variants.begin()->value->id;
    const Ref<DisplayObject> clip = hitContainer_ ? hitContainer_->getChildByName(doorId) : nullptr;
    // The art follows the door's state, so no clip stays in view without a working door behind it.
    if (clip) clip->setVisible(shown);
    if (!shown) return;
    if (!clip) return warning("DoorGroup :: Error : Door id {} does not exist in hit container.", doorId);

    // Must precede the creation of the entity, which is when the audio group gives it its sounds.
    inheritSceneSound(doorId);
    DoorCreator::create(clip, data, audioGroup_, parent(), door);
}

// A door without sounds of its own takes the scene's "doorOpened" sound of each event.
void DoorGroup::inheritSceneSound(const std::string& doorId) const {
    // Also true once a door has inherited, so its entry is built only once.
    if (!audioGroup_ || !audioGroup_->audioData || audioGroup_->audioData->has(doorId)) return;
    SoundTable& table = *audioGroup_->audioData;
    const Ref<EventSounds> sceneSounds = std::as_const(table)[SoundParser::SCENE_SOUND];
    if (!sceneSounds) return;
    // A new table, so the scene's own entry is not altered. It takes over only the sounds for
    // opening a door, not the scene's other sounds.
    const auto sounds = make<EventSounds>();
    for (const auto& [event, actions] : static_cast<const Map<ActionSounds>&>(*sceneSounds))
        if (const Ref<SoundData>& sound = actions[SoundAction::DOOR_OPENED])
            (*sounds)[event][SoundAction::DOOR_OPENED] = sound;
    table[doorId] = sounds;
}

// Handles only doors without an entity. Those already in the scene had their own handler connected
// when they were created.
void DoorGroup::eventTriggered(const std::string& event) {
    for (const auto& [doorId, variants] : doors_) {
        const auto isTrigger = [&](const auto& variant) { return variant.value->triggeredByEvent == event; };
        if (std::any_of(variants.begin(), variants.end(), isTrigger) && !parent()->getEntityById(doorId))
            addDoor(variants, event);
    }
}

// --- connecting scenes

DoorData* DoorGroup::currentData(const std::string& doorId) const {
    const Ref<Entity> entity = parent()->getEntityById(doorId);
    return entity && entity->has<hit::Door>() ? entity->get<hit::Door>()->data.get() : nullptr;
}

void DoorGroup::applyIncomingDoors() {
    // The exchange empties the manager's table before the loop, so these destinations serve one
    // scene only. Entries for doors that are not in the scene are dropped.
    for (const auto& [doorId, incoming] : std::exchange(shellApi->sceneManager()->connectingSceneDoors, {}))
        if (DoorData* door = currentData(doorId)) copyDestination(*door, *incoming);
}

// Despite the name, the doors stay: each is redirected to its connecting destination. If several
// entries lead elsewhere, the last one wins.
void DoorGroup::removeConnectingSceneDoors() {
    const std::string thisScene = ProxyUtils::convertSceneToStorageFormat(parent());
    for (const auto& [doorId, variants] : doors_) {
        DoorData* door = currentData(doorId);
        if (!door) continue;
        for (const auto& [connectingId, connecting] : door->connectingSceneDoors) {
            // An entry that leads back here is passed over, or the door would return the player to
            // the scene he is leaving.
            if (connecting->destinationScene == thisScene) continue;
            // Logged before the copy, while the door still holds the destination that is being
            // skipped.
            trace("DoorGroup :: Skip Ad Scene: {}", door->destinationScene);
            copyDestination(*door, *connecting);
        }
    }
}

} // namespace game
