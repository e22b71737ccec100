/*
 * Rates the spot on either side of a place by how closely other visible talkers on about the same
 * level stand to it, and picks the less crowded one.
 */
#include "game/scenes/space/shared/freerSide.h"

#include "game/data/scene/SceneData.h"
#include "game/scene/interaction/StandingRoom.h"

namespace game::space {

double freerSide(const Scene& scene, Point place, double distance, double usual) {
    constexpr double apart = 80, storey = 100, elbowRoom = 50, outside = 1000, worthwhile = 20;
    const auto crowd = [&](double side) {
        const double x = place.x + side * distance;
        const Rectangle& room = *scene.sceneData->bounds;
        double sum = x < room.left() + elbowRoom || x > room.right() - elbowRoom ? outside : 0;
        for (const TalkerNode& other : scene.systemManager->getNodeList<TalkerNode>()) {
            const bool shows = other.display->visible && other.display->alpha > 0;
            if (!shows || other.entity == scene.shellApi->player.get()) continue;
            if (std::abs(other.spatial->y - place.y) > storey) continue;
            // Somebody 30 away from the spot adds 50, and somebody 80 or more away adds nothing.
            sum += std::max(0., apart - std::abs(other.spatial->x - x));
        }
        return sum;
    };
    // The other side must be better by more than 20.
    return crowd(-usual) + worthwhile < crowd(usual) ? -usual : usual;
}

} // namespace game::space
