/*
 * Lets the player set a two-digit age on a pair of wheels and confirm it. The arrow buttons just
 * raise a flag on the `AgeDial` they belong to, and `AgeDialSystem` does the rolling. `confirm`
 * reads both digits and either shows the error box or closes the panel with the age.
 */
#include "game/scenes/start/startScreen/groups/DialGroup.h"

#include "engine/ShellApi.h"
#include "game/scenes/start/startScreen/groups/AgeDialSystem.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::start {

DialGroup::DialGroup(Container* container) : SlidingPanel(container, "dialGroup", {"dial"}) {}

void DialGroup::loaded() {
    const Ref<Clip> display = getAsset("dial");
    // Without its art the panel goes away before it has added a piece, and `clicked` is not
    // dispatched.
    if (!display) return remove(); // The player is asked for the age again.
    SlidingPanel::loaded();
    addSystem<AgeDialSystem>();
    groupContainer->add(display);
    display->setY(50);

    error_ = game::clip(this, display, "error");
    addButton(display->child<Clip>("error.close"), "closeError", {this, &DialGroup::showError, false}, {});
    error_.hide();

    convertToBitmap(display->child<Clip>("dial.back"), {.scale = 2});
    convertToBitmap(display->child<Clip>("buttonOk.top"), {.scale = 2});
    const Thing body = game::clip(this, display, "dial"), ok = game::clip(this, display, "buttonOk");
    addWheel(body, left_, "left", "Left");
    addWheel(body, right_, "right", "Right");
    addButton(display->child<Clip>("buttonOk.button"), "ok", {this, &DialGroup::confirm});

    // `std::exchange` hands 0 to the body and leaves 0.6 for the OK button, so the two do not bob
    // in step.
    for (double phase = 0; const Thing& piece : {body, ok}) {
        piece.put({notGiven, shellApi->viewportHeight});
        hover(piece, std::exchange(phase, 0.6));
        slideIn(piece, 0);
    }
}

void DialGroup::addWheel(const Thing& body, Ref<AgeDial>& wheel, const std::string& prefix, const std::string& side) {
    Container* art = EntityUtils::getDisplayObject(body);
    // The wheel must exist before the buttons are made, as their callbacks keep this reference.
    // The entity shares the body's display object and is tied to the body as its child.
    wheel = make<AgeDial>(prefix);
    const auto entity = make<Entity>();
    entity->add<Display>(art);
    entity->add<Tween>();
    entity->add(wheel);
    EntityUtils::addParentChild(entity, body, true);

    addButton(art->child<Clip>("button" + side + "Up"), prefix + "up", {this, &DialGroup::roll, wheel, true});
    addButton(art->child<Clip>("button" + side + "Down"), prefix + "down", {this, &DialGroup::roll, wheel, false});
}

void DialGroup::roll(const Ref<AgeDial>& wheel, bool up) {
    playEffect(*this, CLICK_SOUND);
    (up ? wheel->up : wheel->down) = true;
}

void DialGroup::confirm() {
    // The left wheel holds the tens: 1 and 2 give 12. Two zeros are no age, so the panel stays
    // open and shows the error.
    const int age = 10 * left_->digit() + right_->digit();
    if (age == 0) return showError(true);
    // Hidden directly and not through `showError`, which would play the click a second time next
    // to the one in `acceptAnswer`.
    error_.hide();
    if (acceptAnswer()) clicked.dispatch(age);
}

void DialGroup::showError(bool show) {
    playEffect(*this, CLICK_SOUND);
    error_.show(show);
}

} // namespace game::start
