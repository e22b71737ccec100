/*
 * Walks the tabs in list order and moves each one to where the one before it ends: after a tab at
 * 10 that is 50 wide, the next starts at 60.
 */
#include "game/systems/ui/TabBarSystem.h"

#include "engine/components/Display.h"

namespace game {

void TabBarSystem::layOut(const Children& tabs) {
    const DisplayObject* previous = nullptr;
    for (const Ref<Entity>& tab : tabs.children) {
        DisplayObject* art = tab->get<Display>()->displayObject;
        if (previous) art->setX(previous->x() + previous->width());
        previous = art;
    }
}

} // namespace game
