/*
 * Lays a half-transparent box and a centred screen over the scene, and holds the scene still until
 * the wake button is pressed. loaded() pauses the parent, and wake() undoes that with the same
 * flag before the popup goes.
 */
#include "game/scenes/test/first/Rest.h"

#include "engine/ShellApi.h"
#include "engine/util/ScreenEffects.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/util/TimelineUtils.h"

namespace game::test {

void Rest::initialise() {
    groupPrefix = "scenes/test/first/";
    screenAsset = "rest.swf";
    UIView::initialise();
    load();
}

void Rest::loaded() {
    const Ref<Container> night =
        groupContainer->add(ScreenEffects::createBox(shellApi->viewportWidth, shellApi->viewportHeight));
    night->setAlpha(0.5);
    groupContainer->setSolid(true); // Blocks pointer input to the scene below.
    UIView::loaded();
    screen->setPosition(shellApi->viewport() * 0.5);
    TimelineUtils::convertAllClips(screen->child<Clip>("mouse"), {.group = this});
    button("wake", &Rest::wake);
    ButtonCreator::addLabel(screen->child<Clip>("wake"), text("island.wake"), caption, ButtonCreator::ORIENT_CENTERED);
    // The popup is a child of the scene, so pausing the children too would stop its own mouse and
    // button.
    parent()->pause(DONT_INCLUDE_CHILDREN);
}

void Rest::wake() {
    parent()->unpause(DONT_INCLUDE_CHILDREN);
    remove();
}

} // namespace game::test
