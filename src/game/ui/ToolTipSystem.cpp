/*
 * Sweeps the floating tooltips at intervals and decides for each whether to load its icon, fade it
 * in and out, or reset it. update() first reads the input lock and the player's movement, which
 * then hold for the whole sweep. A tooltip's showing flag stays set after its icon has faded, so
 * it stays quiet until sleep clears the flag or a player who is held up asks for an exit.
 */
#include "game/ui/ToolTipSystem.h"

#include "engine/util/GeomUtils.h"
#include "game/components/input/Input.h"
#include "game/ui/ToolTipView.h"
#include "game/util/SceneUtil.h"
#include "game/util/ToolTipCreator.h"

namespace game {

void ToolTipSystem::update(double) {
    constexpr int skippedUpdates = 10;
    // The test comes before the decrement, so one update in eleven sweeps: a sweep sets 10, ten
    // calls count it down to 0, and the next one passes.
    if (wait_-- > 0) return;
    wait_ = skippedUpdates;
    if (players_->empty()) return;
    const Ref<Input> input = SceneUtil::getInput(static_cast<ToolTipView*>(group.get()));
    inputLocked_ = input && input->lockInput;
    const Point player = players_->head()->spatial->position();
    isHeldUp_ = input && isHeldUp(*input, player);
    for (ToolTipNode& node : toolTips_) sweep(node, player);
}

// Returns whether a finger leads the player, but the scene ends, or something stands in his way.
bool ToolTipSystem::isHeldUp(const Input& input, Point player) {
    constexpr double shortestStep = 2;
    // The exchange stores the new place and yields the old one, so the step is measured from sweep
    // to sweep. Only x counts: a player who moves straight up or down is held up too.
    const bool moves = std::abs(std::exchange(lastPlace_, player).x - player.x) > shortestStep;
    return input.inputActive && !moves;
}

void ToolTipSystem::sweep(ToolTipNode& node, Point player) {
    // The distances are squared, which saves a root: an icon shows between 100 and about 346 units
    // from the player.
    constexpr double minDistanceSquared = 10'000, maxDistanceSquared = 120'000, fadeTime = 0.2, shownFor = 2.5;
    ToolTip& toolTip = *node.toolTip;
    Display* display = node.display;
    if (node.entity->isSleeping()) {
        if (!display->displayObject) return;
        // A tween left running would raise the alpha again after it is set to 0 here.
        node.tween->killAll();
        display->alpha = 0;
        display->displayObject->setAlpha(0);
        toolTip.showing = false;
        return;
    }
    if (!display->displayObject) {
        auto* view = static_cast<ToolTipView*>(group.get());
        if (!toolTip.loadingAsset) view->loadToolTipAsset(node.entity);
        return;
    }
    const double distance = GeomUtils::distSquaredPt(player, node.spatial->position());
    // Asking requires an alpha of 0, so a finger that stays down doesn't restart a fade that is
    // under way.
    const bool isAsked = isHeldUp_ && toolTip.type.starts_with("exit") && display->alpha == 0;
    if (toolTip.showing && !isAsked) return;
    toolTip.showing = !inputLocked_ && node.entity->has<ToolTipActive>() &&
                      (isAsked || distance > minDistanceSquared) && distance < maxDistanceSquared;
    if (toolTip.showing && toolTip.type == ToolTipType::CLICK) ToolTipCreator::aim(*node.entity);
    if (toolTip.showing) node.tween->to(display, fadeTime, {{"alpha", 1}}, {.ease = Ease::Linear});
    // The fade out is ordered together with the fade in and waits 2.5 before it starts. An icon
    // that may not show but still has some alpha fades without delay.
    if (toolTip.showing || display->alpha > 0)
        node.tween->to(display, fadeTime, {{"alpha", 0}},
                       {.ease = Ease::Linear, .delay = toolTip.showing ? shownFor : 0});
}

} // namespace game
