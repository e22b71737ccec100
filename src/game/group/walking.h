#pragma once
// Sends a character somewhere. One that has no state machine gets one. Scenes usually use a Character handle instead.
//
//     CharUtils::moveToTarget(rita, {900, 640})->onFinalReached.addOnce(this, &Street::arrived);

#include "game/util/MotionUtils.h"

namespace game::CharUtils {

struct PathOptions {
    bool lockControl = true;
    bool loop = false;
    std::optional<Point> minTargetDelta = std::nullopt;
    bool ignorePlatformTarget = false; // It may drop through its platform to reach a point below.
};
Ref<Destination> moveToTarget(const Ref<Entity>& character, Point target, const MotionUtils::Approach& options = {});
Ref<Destination> followPath(const Ref<Entity>& character, std::vector<Point> path, const PathOptions& options = {});
Ref<Destination> followEntity(const Ref<Entity>& character, const Ref<Entity>& target,
                              const MotionUtils::Pursuit& options = {});

} // namespace game::CharUtils
