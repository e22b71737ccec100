/*
 * Loads the spinner on the first update that finds the input locked, then turns it on each update
 * until the lock ends. Unlocking takes the clip off its parent but keeps it, so that the next lock
 * shows it without another load.
 */
#include "game/systems/input/LockIconSystem.h"

#include "engine/managers/ScreenManager.h"
#include "game/components/input/Input.h"
#include "platform/files/Content.h"

namespace game {

void LockIconSystem::update(double time) {
    const Ref<Entity>& input = shellApi->inputEntity;
    if (!input || !input->get<Input>()->lockInput) return hide();
    // The flag stays set even if the load brings no clip, so the request goes out once.
    if (!std::exchange(requested_, true))
        shellApi->loadFile(shellApi->assetPrefix() + "ui/general/load_wheel.swf", {this, &LockIconSystem::wheelLoaded});
    if (!wheel_) return;
    if (!wheel_->parent()) shellApi->screenManager()->overlayContainer->add(wheel_);
    wheel_->setRotation(wheel_->rotation() + 350 * time);
}

void LockIconSystem::wheelLoaded(const Ref<Clip>& wheel) {
    wheel_ = wheel;
    // Measured back from the far corner: a viewport of 960 by 640 puts the wheel at 910, 570.
    if (wheel_) wheel_->setPosition(shellApi->viewport() - Point{50, 70});
}

void LockIconSystem::hide() {
    if (wheel_) wheel_->removeFromParent();
}

} // namespace game
