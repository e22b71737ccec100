/*
 * Exchanges one display object for another within the display tree.
 */
#include "game/util/DisplayUtils.h"

namespace game::DisplayUtils {

Ref<DisplayObject> swap(DisplayObject* placed, DisplayObject* replaced) {
    Ref<Container> parent = replaced->parent();
    if (!parent || placed == replaced) return parent ? placed : nullptr;
    Ref<DisplayObject> kept = placed;
    placed->removeFromParent();
    // Read after the removal: taking out a sibling at 1 moves this from 3 to 2.
    const int index = parent->indexOf(replaced);
    parent->remove(replaced);
    placed->setName(replaced->name());
    parent->addAt(placed, index);
    return kept;
}

} // namespace game::DisplayUtils
