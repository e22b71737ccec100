/*
 * Uses the vector from the player to the pointer to choose the arrow's frame, angle and length.
 * Both points are compared in global coordinates. Without a display object or a player, nothing
 * changes.
 */
#include "game/systems/ui/NavigationArrowSystem.h"

#include "engine/ShellApi.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/GeomUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/MotionControl.h"

namespace game {

namespace {

bool walksToPointer(const Entity& player) {
    const Ref<MotionControl> control = player.get<MotionControl>();
    const Ref<CharacterMotionControl> character = player.get<CharacterMotionControl>();
    return control && control->moveToTarget && control->inputActive && !control->lockInput &&
           !(character && character->waitingForRelease);
}

} // namespace

void NavigationArrowSystem::updateNode(NavigationArrowNode& node, double) {
    Display& display = *node.display;
    if (!display.displayObject || players_->empty()) return;
    const PlayerNode& player = *players_->head();
    if (PlatformUtils::onTouchDevice()) {
        const bool wanted = walksToPointer(*player.entity) && !player.entity->isPaused();
        // A full fade takes about five updates. An unwanted arrow goes on fading but is no longer
        // moved or turned.
        display.alpha = std::clamp(display.alpha + (wanted ? 0.2 : -0.2), 0.0, 1.0);
        if (!wanted) return;
    }
    // A hidden arrow appears under the pointer rather than sliding in from where it was.
    if (!display.visible && !node.input->offscreen) node.spatial->setPosition(node.input->target);
    display.visible = !node.input->offscreen;
    orient(node, node.spatial->position() - shellApi->sceneToGlobal(player.spatial->position()));
}

void NavigationArrowSystem::orient(NavigationArrowNode& node, Point fromPlayer) {
    // Set on first use from the camera scale at that moment, then kept.
    if (std::isnan(nearOffset_)) nearOffset_ = 85 * (shellApi->camera ? shellApi->camera->scale() : 1);
    const auto [dx, dy] = fromPlayer;
    const double sideways = dx >= 0 ? 180 : 0;
    // Angle 0 points left from the player, so the right half adds 180.
    double rotation = GeomUtils::radianToDegree(std::atan(dy / dx)) + sideways;

    const char* frame = "side";
    // With an offset of 85, (50, 100) gives "down", (200, -100) "up" and (10, 20) "none"; (200,
    // 100) gives "side", which drops the tilt and uses 180.
    if (dy > nearOffset_ && std::abs(dx) < nearOffset_) frame = "down";
    else if (dy < -nearOffset_) frame = "up";
    else if (std::abs(dx) < nearOffset_ / 4) frame = "none";
    else rotation = sideways;
    node.timeline->gotoAndStop(frame);
    // With the pointer exactly on the player, 0 / 0 is NaN and the last angle stays.
    if (std::isfinite(rotation)) node.spatial->rotation = rotation;

    const auto* art = node.display->object<Container>();
    // A distance of 250 gives scale 2.5; from 700 on it stays at 7.
    if (const Ref<DisplayObject> base = art ? art->getChildByName("base") : nullptr)
        base->setScaleX(std::min(fromPlayer.length() / 100, 7.0));
}

} // namespace game
