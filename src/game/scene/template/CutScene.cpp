/*
 * Plays a film: a clip from the scene's assets that runs on its timelines, with characters and
 * dialogs added to it. Loading is a coroutine that shows the clip, turns it into an entity, and
 * waits for the characters before it fits the picture to the screen and locks input. Only then
 * does playing begin, from the outer clip down to those inside. A label in the film or a failure
 * leads to the same end, which stores the completing event so that the story can go on.
 */
#include "game/scene/template/CutScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/skin/Skin.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/character/NpcParser.h"
#include "game/data/character/PartDefaults.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/group/AudioGroup.h"
#include "game/group/CharacterGroup.h"
#include "game/group/character/CharacterCreator.h"
#include "game/scene/SceneDataManager.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/input/LockIconSystem.h"
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/timeline/TimelineClipSystem.h"
#include "game/systems/timeline/TimelineControlSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"

namespace game {

CutScene::CutScene() = default;
CutScene::~CutScene() = default;

// With an empty event, the end of the film stores nothing.
void CutScene::configData(std::string folder, std::string event) {
    groupPrefix = std::move(folder);
    completeEvent = std::move(event);
}

void CutScene::destroy() {
    screen = nullptr;
    audioGroup = nullptr;
    sceneAudio = nullptr;
    sceneEntity = {};
    Scene::destroy();
}

// --- loading

void CutScene::load() {
    // Kept in a member, because build goes on using it after load has returned.
    files_ = make<SceneDataManager>(this);
    build();
}

Story CutScene::build() {
    await(files_->loadSceneConfiguration());
    if (!sceneData->assets.empty()) screen = getAsset(sceneData->assets.front()).clip();
    if (!screen) {
        warning("the cut scene has no screen");
        end(); // The story goes on without it.
        co_return;
    }
    groupContainer->add(screen);
    addSystems();
    if (const Xml sounds = getData("sounds.xml")) {
        audioGroup = make<AudioGroup>();
        audioGroup->setupGroup(this, sounds);
    }
    Ref<Entity> entity = convertScreen();
    // A screen of a single frame has no timeline to play, but sounds and children still need an
    // entity to belong to.
    if (!entity) entity = EntityUtils::createSpatialEntity(this, screen);
    entity->add<Id>(SCREEN_ID);
    sceneEntity = entity;

    // The characters begin to load here and are awaited only after the dialogs are set up. Their
    // entities exist by then, though their looks may still be on the way.
    const Done characters = loadCharacters();
    if (const Xml dialogs = getData("dialog.xml")) make<CharacterDialogGroup>()->setupGroup(this, dialogs, screen);
    await(characters);
    // An error at this point must not leave the player in front of a still picture, so it ends the
    // film as if it had run out.
    try {
        loaded();
    } catch (const Error& error) {
        warning("the cut scene is left out: {}", error.what());
        end();
    }
}

void CutScene::addSystems() {
    addSystem<TweenSystem>();
    addSystem<InteractionSystem>();
    addSystem<TimelineControlSystem>();
    addSystem<TimelineClipSystem>();
    addSystem<RenderSystem>();
    addSystem<FollowTargetSystem>();
    addSystem<EdgeSystem>();
}

Ref<Entity> CutScene::convertScreen() {
    // Converts the clips inside, too, whatever becomes of the result. Nothing plays yet:
    // childrenPlay starts them together.
    const Ref<Entity> entity = TimelineUtils::convertAllClips(screen, {.group = this, .play = false});
    if (screen->totalFrames() <= 1) return nullptr; // The entity is then that of a clip inside.
    EntityUtils::syncSpatial(*entity->add<Spatial>(), *screen);
    entity->add<Display>(screen.get(), groupContainer.get());
    return entity;
}

Done CutScene::loadCharacters() {
    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, groupContainer);
    // Each character has to pass through here before whenLoaded is asked for, or the film could
    // begin without him.
    const auto countIn = [&](const Ref<Entity>& dummy) {
        dummy->getOrAdd<Skin>()->allowSpecialAbilities = false;
        characters->addLoadCheck(dummy);
        hasNpcs_ = true;
    };
    if (const Xml npcs = getData("npcs.xml"))
        for (const auto& [name, records] : NpcParser::parse(npcs, *PartDefaults::of(*shellApi.get()))) {
            records->setType(CharacterType::DUMMY);
            countIn(CharacterCreator::createFromCharSceneData(*this, records, groupContainer));
        }
    // Without a start position the player does not appear in the film. With one, the last position
    // and direction in his profile are overwritten before the avatar's data are created.
    if (sceneData->startPosition) {
        ProfileData& profile = *shellApi->currentProfile();
        profile.lastX = sceneData->startPosition->x;
        profile.lastY = sceneData->startPosition->y;
        profile.lastDirection = sceneData->startDirection;
        const Ref<CharacterData> avatar = characters->createPlayerData();
        avatar->type = CharacterType::DUMMY;
        shellApi->player = characters->createDummyFromData(avatar);
        countIn(shellApi->player);
    }
    return characters->whenLoaded();
}

// --- playing

void CutScene::loaded() {
    if (audioGroup) {
        audioGroup->addAudioToEntity(sceneEntity);
        sceneAudio = sceneEntity->get<Audio>();
    }
    // The scale is needed before the screen is converted for touch devices below.
    scale = DisplayUtils::fitDisplayToScreen(this, groupContainer, CUT_SCENE_RESOLUTION, false);
    sceneData->cameraLimits = Rectangle{0, 0, CUT_SCENE_RESOLUTION.x, CUT_SCENE_RESOLUTION.y}; // For word balloons.
    if (PlatformUtils::onTouchDevice()) convertContainer(screen, scale);
    lockInput();
    removeSystem<LockIconSystem>(); // The film is what the player waits for.
    // Set before anything plays, so that the label cannot go by unheard.
    setTimelineHandler();
    // The player's avatar sets this flag as well, so it holds even in a scene without "npcs.xml".
    if (hasNpcs_) setUpCharacters();
    else start();
}

void CutScene::setTimelineHandler() {
    if (const Ref<Timeline> timeline = sceneEntity->get<Timeline>())
        timeline->handleLabel("ending", {this, &CutScene::end});
}

// The base class hears that the scene is loaded only here, once the timelines run, and not at the
// start of this class's own loaded.
void CutScene::start() {
    childrenPlay(sceneEntity);
    Scene::loaded();
}

// Goes down through all the levels, since a clip inside a clip has a timeline of its own. The
// listener is added before play, so that a label on the first frame is heard, too.
void CutScene::childrenPlay(const Ref<Entity>& entity) {
    if (const Ref<Timeline> timeline = entity->get<Timeline>()) {
        timeline->labelReached.add(this, &CutScene::labelReached);
        timeline->play();
    }
    if (const Ref<Children> children = entity->get<Children>())
        for (const auto& child : children->children) childrenPlay(child);
}

void CutScene::end() {
    // There is no entity yet if the film had no screen, and an entity need not have a timeline.
    // The event is stored in either case.
    const Ref<Timeline> timeline = sceneEntity ? sceneEntity->get<Timeline>() : nullptr;
    // Halts the outer timeline on the frame it has reached, without a jump.
    if (timeline) timeline->gotoAndStop(timeline->currentIndex);
    if (!completeEvent.empty()) store(completeEvent);
}

} // namespace game
