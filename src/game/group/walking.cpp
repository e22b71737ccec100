/*
 * Readies a character's state machine, hands the travelling to MotionUtils and then adjusts the
 * Destination it gets back, with a single target treated as a path of one point.
 */
#include "game/group/walking.h"

#include "engine/util/entityLookup.h"
#include "game/components/motion/CharacterWander.h"
#include "game/group/CharacterGroup.h"

namespace game::CharUtils {

static void ensureStateMachine(const Ref<Entity>& character) {
    if (!character->has<FSMControl>()) CharacterGroup::of(*getOwningGroup(character))->addFSM(*character);
}

Ref<Destination> moveToTarget(const Ref<Entity>& character, Point target, const MotionUtils::Approach& options) {
    return followPath(character, {target},
                      PathOptions{.lockControl = options.lockControl, .minTargetDelta = options.minTargetDelta});
}

Ref<Destination> followPath(const Ref<Entity>& character, std::vector<Point> path, const PathOptions& options) {
    // The wandering component is dropped, not paused: nothing here puts it back after the arrival.
    character->remove<CharacterWander>();
    ensureStateMachine(character);
    if (const auto machine = character->get<FSMControl>()) machine->setActive(true);
    const Ref<Destination> destination = MotionUtils::followPath(
        character, std::move(path),
        {.lockControl = options.lockControl, .loop = options.loop, .minTargetDelta = options.minTargetDelta});
    // Appended, so axes that MotionUtils has listed stay in the list.
    destination->motionToZero.push_back(Motion::X);
    destination->ignorePlatformTarget = options.ignorePlatformTarget;
    return destination;
}

Ref<Destination> followEntity(const Ref<Entity>& character, const Ref<Entity>& target,
                              const MotionUtils::Pursuit& options) {
    // Unlike followPath, a pursuit leaves the wandering component and the machine's active flag as
    // they are.
    ensureStateMachine(character);
    const Ref<Destination> destination = MotionUtils::followEntity(character, target, options);
    destination->ignorePlatformTarget = false;
    return destination;
}

} // namespace game::CharUtils
