#pragma once
// Furniture that has come alive. Each piece rocks to and fro around its place until it is sent along its path:
//
//     enliven(this, bed, {.range = 150, .path = {{3966, 1270}, {2452, 1208}}});
//     await(followPath(bed));
//     calm(bed);

#include "game/scene/Thing.h"

namespace game {
class Scene;
}

namespace game::space {

struct FurnitureHabits {
    double range = 100;           // How far it wanders from where it stands.
    std::vector<Point> path = {}; // To its place in the house.
};

// Makes the thing a platform that walks, jumps and falls.
void enliven(Scene* scene, const Thing& piece, const FurnitureHabits& habits);
Done followPath(const Thing& piece); // Completes when it has reached the end of its path.
void calm(const Thing& piece);       // It stands still for good.

} // namespace game::space
