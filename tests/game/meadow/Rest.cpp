/*
 * Fills the popup with a playing mouse and a labelled button that closes it.
 */
#include "game/meadow/Rest.h"

namespace game::test {

void Rest::build() {
    clip("mouse").play();
    button("wake", &Rest::wake);
    ButtonCreator::addLabel(screen->child<Clip>("wake"), text("island.wake"), caption, ButtonCreator::ORIENT_CENTERED);
}

} // namespace game::test
