/*
 * Reads a bar's percentage from an optional source component, then moves the clip's horizontal
 * scale toward it by at most scaleRate per update. Movement fades the bar in; a bar set to hide
 * fades out after resting long enough.
 */
#include "game/systems/ui/ProgressBarSystem.h"

#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace game {

namespace {

constexpr double barFadeStep = 0.1;

Ref<DisplayObject> barClip(const ProgressBarNode& node) {
    const auto* art = node.display->object<Container>();
    return art ? art->getChildByName(node.progressBar->barAsset) : nullptr;
}

void readBarSource(ProgressBar& bar) {
    const Component* source = bar.sourceComponent;
    // The bar shows what is left: a value of 30 in a range of 100 gives 0.7.
    if (const Field* field = source ? fieldNamed(source->exactClass(), bar.sourceProperty) : nullptr)
        bar.percent = (bar.range - field->number(source)) / bar.range;
}

void fadeBarIn(Display& display) { display.alpha = std::min(1.0, display.alpha + barFadeStep); }

void fadeIdleBar(ProgressBar& bar, Display& display, double time) {
    bar.hideWaitTime += time;
    // While waiting the bar still fades in. The wait restarts only once it is fully faded out.
    if (bar.hideWaitTime < bar.hideWait) return fadeBarIn(display);
    display.alpha = std::max(0.0, display.alpha - barFadeStep);
    if (display.alpha == 0) bar.hideWaitTime = 0;
}

} // namespace

void ProgressBarSystem::nodeAdded(ProgressBarNode& node) {
    ProgressBar& bar = *node.progressBar;
    const Ref<DisplayObject> clip = barClip(node);
    if (!clip) return warning("no clip \"{}\" in a progress bar", bar.barAsset);
    // The full scale is read only while unset, because the clip is rescaled below.
    if (std::isnan(bar.barMaxScaleX)) bar.barMaxScaleX = clip->scaleX();
    clip->setScaleX(bar.barMaxScaleX * bar.percent);
}

void ProgressBarSystem::updateNode(ProgressBarNode& node, double time) {
    ProgressBar& bar = *node.progressBar;
    const Ref<DisplayObject> clip = barClip(node);
    if (!clip) return;
    readBarSource(bar);
    bar.percent = std::max(0.0, std::min(bar.percent, bar.range));

    const double target = bar.barMaxScaleX * bar.percent, gap = target - clip->scaleX();
    if (gap != 0) {
        // At rate 0.05, a bar at 0.5 with target 0.62 goes to 0.55, 0.6 and then exactly 0.62,
        // which ends the movement.
        clip->setScaleX(std::abs(gap) > bar.scaleRate ? clip->scaleX() + std::copysign(bar.scaleRate, gap) : target);
        fadeBarIn(*node.display);
    } else if (bar.hideWhenInactive && node.display->alpha > 0) fadeIdleBar(bar, *node.display, time);
    if (std::exchange(bar.reset, false)) clip->setScaleX(0);
}

} // namespace game
