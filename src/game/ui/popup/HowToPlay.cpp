/*
 * Chooses the finger or the mouse picture once, when the art is built, and from then on lets
 * turn() derive everything visible from the slide index. The arrows only pass it a step.
 * teachToPlay() looks at the islands in the player's profile to decide whether the slides open at
 * all.
 */
#include "game/ui/popup/HowToPlay.h"

#include "engine/ShellApi.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/ProxyUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/scene/Scene.h"
#include "platform/display/Stage.h"

#include <algorithm>

namespace game {

HowToPlay::HowToPlay(std::string art)
    : Popup({.art = std::move(art), .darken = 0.6, .layout = CENTER_ORIGIN, .closeButton = true}) {}

void HowToPlay::build() {
    const bool touch = PlatformUtils::onTouchDevice();
    clip("touch").show(touch);
    clip("mouse").show(!touch);
    gestures_ = clip(touch ? "touch" : "mouse");
    button("arrL", &HowToPlay::arrowTapped, -1);
    button("arrR", &HowToPlay::arrowTapped, +1);
    button("close", &HowToPlay::handleCloseClicked);
    turn(0);
}

// A double tap turns one page.
void HowToPlay::arrowTapped(Entity&, int step) {
    if (!shellApi->screenManager()->stage()->press().repeats()) turn(step);
}

void HowToPlay::turn(int step) {
    const Thing slides = clip("slides");
    const int last = std::max(slides.frameCount() - 1, 0);
    // With 4 frames `last` is 3, so a step of +1 from slide 3 stays there. The step of 0 from
    // build() just displays the first slide.
    slide_ = std::clamp(slide_ + step, 0, last);
    slides.stop(slide_);
    gestures_.show(slide_ < gestures_.frameCount());
    gestures_.stop(slide_);
    clip("arrL").show(slide_ > 0);
    clip("arrR").show(slide_ < last);
    clip("close").show(slide_ == last);
}

void teachToPlay(Scene& scene) {
    const std::string here = ProxyUtils::getIslandFromScene(&scene);
    // A profile without entries yields false, so a new player gets the slides.
    const bool knowsAnother = std::ranges::any_of(scene.shellApi->currentProfile()->lastScene,
                                                  [&](const auto& visited) { return visited.key != here; });
    if (!knowsAnother) scene.open<HowToPlay>();
}

} // namespace game
