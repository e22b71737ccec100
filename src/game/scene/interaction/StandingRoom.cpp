/*
 * Chooses where a visitor stands to talk to a host, so that people hide little of each other and
 * no wall or missing floor is in the way. beside() keeps the wanted place if it has no fault, and
 * otherwise scores places on both sides of the host by their faults and the effort of getting
 * there; the lowest sum wins. The helpers read area_, floors_ and walls_, which beside() must
 * refresh before it calls them.
 */
#include "game/scene/interaction/StandingRoom.h"

#include "game/components/motion/Hop.h"
#include "game/components/motion/TargetEntity.h"
#include "game/components/scene/SceneInteraction.h"

namespace game {

namespace {

constexpr double storey = 80; // A floor that lies further above or below somebody's feet is another one.

// A walk ends a little before its goal, and whoever is near it already stays where he is.
double stopBefore(double goal, double from, double tolerance) {
    // With a tolerance of 40 and a goal of 500, somebody from 300 stops at 474 and somebody from
    // 700 at 526, while one at 480 does not move.
    const double usualRest = tolerance * 0.65;
    return std::abs(from - goal) < tolerance ? from : std::clamp(from, goal - usualRest, goal + usualRest);
}

double feetOf(const Entity& person) {
    const Ref<Hop> hop = person.get<Hop>();
    return (hop ? hop->floor : person.get<Spatial>()->y.value) + extentsOf(person.get<Edge>().get()).bottom();
}

// A follower moves along with its leader, so crowdAt() does not count it as being in the way.
bool follows(const Entity& person, const Entity& leader) {
    const Ref<TargetEntity> steering = person.get<TargetEntity>();
    return steering && steering->target == leader.get<Spatial>();
}

} // namespace

Point StandingRoom::beside(const Entity& host, const Entity& visitor, Point wanted, const ShellApi* shellApi) {
    area_ = areas_->empty() ? nullptr : areas_->head()->bitmapHitArea.get();
    const SceneSpace space(area_ ? area_->layer.get() : nullptr, shellApi);
    floors_.collect(space);
    walls_.collect(space);

    const double x = host.get<Spatial>()->x, from = visitor.get<Spatial>()->x, feet = feetOf(host);
    const double usual = std::abs(wanted.x - x);
    const double tolerance = host.get<SceneInteraction>()->minTargetDelta.x;
    const Rectangle body = extentsOf(visitor.get<Edge>().get());
    const Ref<MotionBounds> limits = visitor.get<MotionBounds>();
    const Rectangle bounds = limits && limits->box ? *limits->box : Rectangle{-1e9, -1e9, 2e9, 2e9};
    // Where no floor is found, the lower edge of the visitor's bounds serves as one if it is less
    // than 240 below the host's feet. The huge box for a visitor without bounds never does.
    const auto floorUnder = [&](double goal) {
        const double floor = floorAt(goal, feet);
        return std::isnan(floor) && bounds.bottom() < feet + 3 * storey ? bounds.bottom() : floor;
    };

    constexpr double noWay = 1000, otherFloor = 200;
    const bool sameFloor = std::abs(feetOf(visitor) - feet) < storey;
    // Floor and walls are judged at the goal, but the crowd at the place where the walk really
    // ends.
    const auto faults = [&](double goal) {
        const bool inside = goal + body.left() > bounds.left() && goal + body.right() < bounds.right();
        const double stop = stopBefore(goal, from, tolerance), floor = floorUnder(goal);
        if (!inside || std::isnan(floor) || wallBetween(x, goal, feet)) return noWay;
        // A visitor from another floor does not come along this line at the host's height, so
        // walls on it say nothing about his way.
        if (sameFloor && wallBetween(from, goal, feet)) return noWay;
        return crowdAt(stop, host, visitor) + (std::abs(floor - feet) > storey ? otherFloor : 0);
    };
    // For a host at 500, a usual distance of 60, a tolerance of 40 and a visitor at 300, the goal
    // 400 means a stop at 374. That is 36 too far off, which costs 10.8, and 74 of walking cost
    // 1.48, with 5 for setting off: 17.28.
    const auto effort = [&](double goal) {
        constexpr double perStep = 0.3, perPixelWalked = 0.02, settingOff = 5;
        const double stop = stopBefore(goal, from, tolerance), walk = std::abs(stop - from);
        return std::max(0., std::abs(stop - x) - usual - 30) * perStep + walk * perPixelWalked +
               (walk > 0 ? settingOff : 0);
    };

    double best = wanted.x;
    if (double least = faults(best); least > 0) {
        constexpr double step = 10;
        // The cap keeps blocked places, which score at least 1000, from ever winning. If all are
        // blocked, the wanted place stays.
        least = std::min(noWay, least + effort(best));
        for (double distance = usual - step; distance <= usual + 6 * step; distance += step)
            for (const double goal : {x - distance, x + distance})
                if (const double own = faults(goal) + effort(goal); own < least) best = goal, least = own;
    }
    const double floor = floorUnder(best);
    // On another floor, y is set so that the visitor's feet stand on it: a floor at 620 and a body
    // reaching 90 below its origin give 530. A floor that is NaN fails the comparison and leaves
    // the wanted y.
    return {best, std::abs(floor - feet) > storey ? floor - body.bottom() : wanted.y};
}

// Returns the height of the floor at x on which somebody could stand and talk to a person whose feet are at that
// height, or NaN. Inside a hill there is none.
double StandingRoom::floorAt(double x, double feet) const {
    constexpr double spacing = 4, farthestDown = 3 * storey;
    const auto solid = [&](double y) {
        return (area_ && area_->hitOf(area_->colorAt({area_->fold(x), y}), true)) || floors_.firstAt({x, y});
    };
    // The search starts 80 above the feet and goes down to 240 below them. If its start is solid
    // already, the first hit would be rock and not a surface.
    if (solid(feet - storey)) return notGiven;
    for (double y = feet - storey; y <= feet + farthestDown; y += spacing)
        if (solid(y)) return y;
    return notGiven;
}

bool StandingRoom::wallBetween(double from, double to, double feet) const {
    constexpr double chest = 40, spacing = 4;
    const double y = feet - chest;
    for (const auto& wall : walls_)
        if (wall.firstOnWay({from, y}, {to, y})) return true;
    for (double x = std::min(from, to); area_ && x <= std::max(from, to); x += spacing)
        if (paintedWalls_.find(area_->colorAt({area_->fold(x), y}))) return true;
    return false;
}

// Returns how much somebody who stands there and the people around him would hide of each other.
double StandingRoom::crowdAt(double x, const Entity& host, const Entity& visitor) const {
    constexpr double scale = 40;
    const Ref<Container> layer = host.get<Display>()->displayObject->parent();
    const double feet = feetOf(host);
    double crowd = 0;
    for (const TalkerNode& other : talkers_) {
        // Only the visitor is left out by identity, so a host among the talkers counts too, and
        // standing too close to him has its price.
        if (other.entity == &visitor || !other.display->visible) continue;
        if (other.display->displayObject->parent() != layer) continue;
        if (std::abs(feetOf(*other.entity) - feet) > 1.25 * storey || follows(*other.entity, visitor)) continue;
        // At this distance no face hides another.
        const double apart = std::max(80., extentsOf(other.entity->get<Edge>().get()).width / 2 + 30);
        const double hidden = std::max(0., apart - std::abs(other.spatial->x - x));
        // Squared, so that one deep overlap weighs more than several slight ones: with 80 needed,
        // a distance of 40 costs 40, but one of 70 only 2.5.
        crowd += hidden * hidden / scale;
    }
    return crowd;
}

} // namespace game
