#include "game/scene/interaction/Ladders.h"

#include <cmath>

namespace game {

Entity* Ladders::upTo(Point goal, const Entity& climber) {
    constexpr double step = 180; // So high he jumps.
    constexpr double endsAbove = 20, endsBelow = 14, tolerance = 60, mostOfARoom = 1500;
    const Point place = climber.get<Spatial>()->position();
    if (place.y - goal.y < step) return nullptr;
    const double body = extentsOf(climber.get<Edge>().get()).bottom();
    Entity* nearest = nullptr;
    double shortest = mostOfARoom;
    for (const auto& ladder : ladders_) {
        const DisplayObject* art = ladder.display->displayObject;
        if (!art || !art->parent()) continue;
        const Rectangle box = art->bounds(art->parent());
        const double way = std::abs(ladder.spatial->x - place.x) + std::abs(ladder.spatial->x - goal.x);
        const bool leadsThere = std::abs(box.bottom() + endsAbove - body - place.y) < tolerance &&
                                std::abs(box.top() - endsBelow - body - goal.y) < tolerance;
        if (!leadsThere || way >= shortest) continue;
        nearest = ladder.entity;
        shortest = way;
    }
    return nearest;
}

} // namespace game
