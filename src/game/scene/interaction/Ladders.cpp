#include "game/scene/interaction/Ladders.h"

#include <cmath>

namespace game {

static constexpr double step = 180;     // So high he jumps.
static constexpr double endsAbove = 20; // The floor below, to which a ladder is drawn.

Entity* Ladders::upTo(Point goal, const Entity& climber) {
    constexpr double endsBelow = 14, tolerance = 60, halfWidth = 48, mostOfARoom = 1500;
    const Point place = climber.get<Spatial>()->position();
    if (place.y - goal.y < tolerance) return nullptr;
    const double body = extentsOf(climber.get<Edge>().get()).bottom();
    Entity* nearest = nullptr;
    double shortest = mostOfARoom;
    for (const auto& ladder : ladders_) {
        const DisplayObject* art = ladder.display->displayObject;
        if (!art || !art->parent()) continue;
        // Right beside it, he would catch hold of it as he jumps, and stay there.
        const bool isBeside = std::abs(ladder.spatial->x - place.x) < 2 * halfWidth;
        if (place.y - goal.y < step && !isBeside) continue;
        const Rectangle box = art->bounds(art->parent());
        const double way = std::abs(ladder.spatial->x - place.x) + std::abs(ladder.spatial->x - goal.x);
        const double foot = box.bottom() + endsAbove - body, top = box.top() - endsBelow - body;
        // A swimmer is below its foot, and whoever hangs on it above.
        const bool hangsOnIt = std::abs(ladder.spatial->x - place.x) < halfWidth;
        const bool beginsHere = place.y < foot + step && (place.y > foot - tolerance || hangsOnIt);
        if (!beginsHere || std::abs(top - goal.y) >= tolerance || way >= shortest) continue;
        nearest = ladder.entity;
        shortest = way;
    }
    return nearest;
}

Entity* Ladders::at(Point point, const Entity& climber) {
    constexpr double nearTop = 60; // So far above its end he stands on the floor to which it leads.
    const double feet = climber.get<Spatial>()->y + extentsOf(climber.get<Edge>().get()).bottom();
    for (const auto& ladder : ladders_) {
        const DisplayObject* art = ladder.display->displayObject;
        if (!art || !art->parent() || !accepts(climber.get<ValidHit>().get(), ladder.id)) continue;
        Rectangle box = art->bounds(art->parent());
        box.height += endsAbove;
        if (box.contains(point) && feet > box.top() - nearTop && feet < box.bottom() + step) return ladder.entity;
    }
    return nullptr;
}

} // namespace game
