/*
 * Makes the shell of a rig character and registers the systems that bring it to life. The shell
 * holds the character's scene data, an empty clip, a position and an id. Once it is in the group
 * and an event has selected a record, the CharacterUpdateSystem builds the figure into it. The
 * group therefore needs addSystems as well, or its characters stay empty.
 */
#include "game/group/character/CharacterCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/group/Group.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/character/RigCharacter.h"
#include "game/dialog/TalkClipSystem.h"
#include "game/dialog/TalkRigSystem.h"
#include "game/fsm/FSMSystem.h"
#include "game/group/character/CharacterUpdateSystem.h"
#include "game/systems/animation/AnimationControlSystem.h"
#include "game/systems/animation/AnimationEndSystem.h"
#include "game/systems/animation/AnimationLoaderSystem.h"
#include "game/systems/animation/AnimationSequenceSystem.h"
#include "game/systems/animation/DrawLimbSystem.h"
#include "game/systems/animation/JointAnimationSystem.h"
#include "game/systems/animation/PartLayerSystem.h"
#include "game/systems/animation/TimelineRigSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/MotionTargetSystem.h"
#include "game/systems/motion/SpringSystem.h"
#include "game/systems/skin/AnimationStateSystem.h"
#include "game/systems/skin/ColorDisplaySystem.h"
#include "game/systems/skin/EyeSystem.h"
#include "game/systems/skin/SkinSystem.h"
#include "game/systems/skin/partSystems.h"
#include "game/systems/timeline/TimelineClipSystem.h"
#include "game/systems/timeline/TimelineControlSystem.h"
#include "platform/display/Clip.h"
#include "platform/display/Drawing.h"

namespace game::CharacterCreator {

Ref<Entity> createFromCharSceneData(Group& group, const Ref<CharacterSceneData>& sceneData, Container* container) {
    const auto entity = make<Entity>();
    // RigCharacter, Display, Spatial and Id are slots of CharacterUpdateNode, so the
    // CharacterUpdateSystem can't pick up an entity that lacks one of them.
    RigCharacter* character = entity->add<RigCharacter>(sceneData);
    group.shellApi->setupEventTrigger({character, &RigCharacter::eventTriggered});
    // This empty clip becomes the container into which RigCreator stacks the parts, and the
    // surface for the click area and the shadow.
    entity->add<Display>(make<Clip>().get(), container);
    entity->add<Spatial>(0, 0);
    entity->add<Id>(sceneData->charId);
    group.addEntity(entity);
    return entity;
}

// Wraps the single record in scene data of its own, under the record's id, so both ways of
// creating a character share one path.
Ref<Entity> createFromCharData(Group& group, const Ref<CharacterData>& data, Container* container) {
    const auto sceneData = make<CharacterSceneData>(data->id);
    sceneData->addCharData(data);
    return createFromCharSceneData(group, sceneData, container);
}

// Systems of equal priority run in the order of adding.
void addSystems(Group& group) {
    group.addSystem<AnimationStateSystem>();
    // It has the priority SystemPriorities::update, so its place in this list counts against the
    // other systems of that priority.
    group.addSystem<CharacterUpdateSystem>();
    group.addSystem<TimelineControlSystem>();
    group.addSystem<TimelineRigSystem>();
    group.addSystem<TimelineClipSystem>();
    group.addSystem<JointAnimationSystem>();
    group.addSystem<FollowTargetSystem>();
    group.addSystem<SpringSystem>(SystemPriorities::preRender); // After animation has placed the joints.
    group.addSystem<AnimationEndSystem>();
    group.addSystem<AnimationSequenceSystem>();
    group.addSystem<AnimationControlSystem>();
    group.addSystem<FSMSystem>();
    group.addSystem<AnimationLoaderSystem>();
    group.addSystem<PartLayerSystem>();
    group.addSystem<SkinSystem>();
    group.addSystem<DrawLimbSystem>();
    group.addSystem<ColorDisplaySystem>();
    group.addSystem<MotionTargetSystem>();
    group.addSystem<RenderSystem>();
    group.addSystem<TalkRigSystem>();
    group.addSystem<TalkClipSystem>();
    group.addSystem<EyeSystem>();
    group.addSystem<DressSystem>();
    group.addSystem<FlipPartSystem>();
    group.addSystem<DripPartSystem>();
    group.addSystem<ItemMotionSystem>();
    group.addSystem<TribePartSystem>();
}

// Draws in the container's own coordinates, so the area scales with the figure. The top is -300 /
// 1.7, about -176: the body's rectangle spans -125 to 125 across and about -176 to 124 down, and
// the narrower one for the hair continues from there up to -250. Earlier drawing is not cleared.
// As characterBuilder::castShadow wipes the same drawing, it calls this again for NPCs.
void addClickArea(Entity& character) {
    constexpr double width = 250, height = 300;
    constexpr double top = -height / 1.7, hairWidth = 160, hairTop = -250; // A child also taps high hair and hats.
    character.get<Display>()
        ->object<Container>()
        ->drawing()
        .beginFill(0xFFFFFF, 0)
        .rectangle(-width / 2, top, width, height)
        .rectangle(-hairWidth / 2, hairTop, hairWidth, top - hairTop)
        .endFill();
}

} // namespace game::CharacterCreator
