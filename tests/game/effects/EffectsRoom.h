/*
 * Gives the effect tests a small stage with a running group, one layer and a pointer. Tests put
 * entities on the layer, run frames, and then read either the components or the pixels of a
 * picture of that layer.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/util/EntityUtils.h"
#include "platform/display/snapshot.h"
#include "platform/input/Pointer.h"
#include "support/game.h"

#include <doctest/doctest.h>

namespace game {

// A running group with one layer, for the tests of effects and small mechanics.
struct EffectsRoom : TestGame {
    Turn turn;
    Ref<Group> group = make<Group>();
    Container* layer = stage->add(make<Container>());
    Pointer mouse{*stage};

    EffectsRoom() { shell->getManager<GroupManager>()->add(group); }

    static Ref<Container> square(double size, Color color = 0xFF0000) {
        const auto art = make<Container>();
        // The square is drawn around its own origin, so setPosition places its centre: size 40 at
        // (100, 100) covers 80 to 120.
        art->drawing().beginFill(color).rectangle(-size / 2, -size / 2, size, size).endFill();
        return art;
    }
    Ref<Entity> thingAt(Point position) {
        const auto art = square(40);
        art->setPosition(position);
        return EntityUtils::createSpatialEntity(group, art, layer);
    }
    Ref<Surface> picture() const {
        // The surface starts out transparent, so a pixel of 0 means that nothing was drawn there.
        const auto surface = make<Surface>(960, 640, true, 0);
        drawInto(*surface, *layer);
        return surface;
    }
};

// Counts the dispatches of a signal.
struct Tally : Object {
    int count = 0;
    void add() { ++count; }
};

} // namespace game
