/*
 * Slides a large picture under a window by giving it a velocity opposite to the pointer's distance
 * from the middle. build() derives the scale, the window and the range of movement, and stores the
 * range in the panorama's MotionBounds, which pointAt() reads back. lookAround() then sets the
 * velocity anew in each frame, from the pointer and the touch flags that hold() keeps.
 */
#include "game/ui/popup/LookAroundPopup.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/input/Input.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"

namespace game {

LookAroundPopup::LookAroundPopup(Panorama panorama)
    : Popup({.art = panorama.art, .darken = 1, .closeButton = true}), spec_(std::move(panorama)) {}

void LookAroundPopup::build() {
    const Ref<Container> art = content->child<Container>("vector"),
                         binoculars = content->child<Container>("binoculars");
    const Point screenSize = shellApi->viewport();
    // A screen of 960 x 640 and a view of 640 x 480 give min(1.5, 1.33) = 1.33. Without binoculars
    // the window is then 720 x 480 units.
    const double scale = std::min(screenSize.x / spec_.view.x, screenSize.y / spec_.view.y);
    // In the units of the art. Without binoculars the panorama fills the whole screen.
    const Point window = binoculars ? spec_.view : screenSize * (1 / scale);
    content->setScale(scale);
    content->setPosition((screenSize - window * scale) * 0.5);
    if (binoculars) art->setMask(binoculars);

    panorama = {EntityUtils::createMovingEntity(this, art), "vector"};
    // What the window can't show at once. A panorama 1920 wide behind a window of 720 hides 1200,
    // so its x runs from -1200 to 0. One smaller than the window can't move.
    const Point hidden{std::max(spec_.size.x - window.x, 0.0), std::max(spec_.size.y - window.y, 0.0)};
    panorama->add<MotionBounds>(Rectangle{-hidden.x, -hidden.y, hidden.x, hidden.y});
    addSystem<BoundsCheckSystem>();
    groupContainer->input(InputKind::Down).add(this, &LookAroundPopup::hold, true);
    for (const InputKind release : {InputKind::Up, InputKind::ReleaseOutside})
        groupContainer->input(release).add(this, &LookAroundPopup::hold, false);
    lookAround();
}

void LookAroundPopup::pointAt(Point middle) {
    const Rectangle& ways = *panorama->get<MotionBounds>()->box;
    // Undoes the subtraction in build(): 1920 - 1200 = 720. The point 960 then puts the panorama
    // at 360 - 960 = -600.
    const Point window = spec_.size - Point{ways.width, ways.height};
    panorama.put({std::clamp(window.x / 2 - middle.x, ways.left(), ways.right()),
                  std::clamp(window.y / 2 - middle.y, ways.top(), ways.bottom())});
}

Story LookAroundPopup::lookAround() {
    const Ref<Motion> motion = panorama->get<Motion>();
    while (true) {
        const Point away = pointerFromMiddle();
        motion->velocity = {spec_.axis == Panorama::Y ? 0 : -away.x, spec_.axis == Panorama::X ? 0 : -away.y};
        await(Done::nextFrame());
    }
}

void LookAroundPopup::hold(bool held) {
    held_ = held;
    // Stays set after the finger lifts, which ends the drift for good.
    touched_ = true;
}

// Returns 0 while nobody points at the panorama. A finger must touch it.
Point LookAroundPopup::pointerFromMiddle() const {
    if (PlatformUtils::onTouchDevice() && !touched_) return {spec_.drift, 0};
    const Ref<Input> input = SceneUtil::getInput(this);
    if (!input || input->offscreen || (PlatformUtils::onTouchDevice() && !held_)) return {};
    // From screen pixels to units of the art: at a scale of 2, a pointer 100 pixels right of the
    // middle gives 50.
    return (input->target - shellApi->viewport() * 0.5) * (1 / content->scaleX());
}

} // namespace game
