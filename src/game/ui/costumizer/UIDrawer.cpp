/*
 * Moves a view between two coordinates on one axis and tracks the slide in a four-step state.
 * show() starts a slide from rest, and slideEnded() settles the state and reports to the matching
 * callback.
 */
#include "game/ui/costumizer/UIDrawer.h"

#include "engine/components/Id.h"
#include "game/util/EntityUtils.h"
#include "platform/display/DisplayObject.h"

namespace game {

UIDrawer::UIDrawer(Group& group, DisplayObject* view, Options options)
    : options_(std::move(options)), state_(options_.startsShowing ? SHOWING_STATE : HIDDEN_STATE) {
    const double start = options_.startsShowing ? options_.onscreen : options_.offscreen;
    if (options_.travel == VERTICAL_TRAVEL) view->setY(start);
    else view->setX(start);
    panel_ = EntityUtils::createSpatialEntity(&group, view);
    if (!options_.name.empty()) panel_->add<Id>(options_.name);
}

// Works only from the opposite resting state. A repeated request, or one made during a slide, is
// dropped and not queued.
void UIDrawer::show(bool show) {
    if (state_ != (show ? HIDDEN_STATE : SHOWING_STATE)) return;
    state_ = show ? ARRIVING_STATE : DEPARTING_STATE;
    Move slide{.ease = show ? options_.entranceLerp : options_.exitLerp};
    (options_.travel == VERTICAL_TRAVEL ? slide.y : slide.x) = show ? options_.onscreen : options_.offscreen;
    panel_.move(show ? options_.entranceDuration : options_.exitDuration, slide).then(this, &UIDrawer::slideEnded);
}

void UIDrawer::slideEnded() {
    const bool arrived = state_ == ARRIVING_STATE;
    // The state settles before the callback runs, so the callback may start the next slide itself.
    state_ = arrived ? SHOWING_STATE : HIDDEN_STATE;
    if (const Callback<>& callback = arrived ? entranceCallback : exitCallback; callback && panel_) callback();
}

void UIDrawer::setVisible(bool visible) { EntityUtils::visible(panel_, visible, true); }

} // namespace game
