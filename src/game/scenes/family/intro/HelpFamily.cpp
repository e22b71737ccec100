/*
 * Leads through the frames of a clip with two arrows, and offers the close button on the last one
 * only.
 */
#include "game/scenes/family/intro/HelpFamily.h"

namespace game::family {

HelpFamily::HelpFamily()
    : Popup({.art = "scenes/family/intro/popups/helpFamily",
             .darken = 0.6,
             .layout = CENTER_ORIGIN,
             .closeButton = true}) {}

void HelpFamily::build() {
    button("arrL", &HelpFamily::turn, -1);
    button("arrR", &HelpFamily::turn, +1);
    button("close", &HelpFamily::handleCloseClicked);
    // A step of 0 sets the buttons for the first slide.
    turn(0);
}

void HelpFamily::turn(int step) {
    const Thing slides = clip("slides");
    const int last = std::max(slides.frameCount() - 1, 0);
    // With three frames `last` is 2, and a step to 3 stays at 2.
    slide_ = std::clamp(slide_ + step, 0, last);
    slides.stop(slide_);
    clip("arrL").show(slide_ > 0);
    clip("arrR").show(slide_ < last);
    clip("close").show(slide_ == last);
}

} // namespace game::family
