/*
 * Loads the meter's art when the group is added, then turns each reported value into a frame of
 * the bars and a choice to show or hide them.
 */
#include "game/multiplayer/SignalMeter.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"

#include <cmath>

namespace game {

void SignalMeter::added() {
    loadFile("scenes/home/arcade/signal/signal.swf", {this, &SignalMeter::build}, Url::Absolute);
}

void SignalMeter::build(const Ref<Clip>& art) {
    if (!art) return;
    groupContainer->add(art);
    groupContainer->setPointerEnabled(false);
    groupContainer->setPointerChildren(false);
    bars_ = game::clip(this, art, "signalStrength");
    if (!bars_) return;
    bars_.put({bars_.x(), shellApi->viewportHeight - 0.35 * bars_.height()});
    EntityUtils::visible(bars_, false, true);
}

void SignalMeter::setValue(double value) {
    constexpr int levels = 5, highestPoorLevel = 3;
    constexpr double hideDelay = 3;
    if (!bars_) return;
    // Rounding up gives 0.5 the level 3 (2.5 before rounding), which still counts as poor and uses
    // frame 2. A value of 0.7 gives level 4, which hides the bars after the delay. Level 0 keeps
    // the previous frame.
    const int level = static_cast<int>(std::ceil(value * levels));
    if (level > 0) bars_.stop(level - 1);
    if (level <= highestPoorLevel) bars_.show();
    else if (bars_->get<Display>()->visible && !paused()) SceneUtil::delay(this, hideDelay, {this, &SignalMeter::hide});
}

} // namespace game
