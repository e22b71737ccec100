#pragma once
// A jagged bolt of lightning with branches. Each strike draws another one between the same points, so a few in a row
// flicker:
//
//     await(strike(*this, {1544, 730}, cable, {.strikes = 30}));

#include "game/scene/Thing.h"
#include "platform/base/Story.h"
#include "platform/display/Container.h"

#include <array>
#include <vector>

namespace game {

class Scene;

class Lightning : public Container {
public:
    Lightning(Point A, Point B, double anc, double tz = 0.5) : A(A), B(B), anc(anc), tz(tz) {}

    Point A, B; // The ends.
    double anc; // The width of the main bolt.
    double tz;  // How far it may stray. Above 1, a bolt may never end.

    void strike(); // Replaces the bolt that was drawn before.

private:
    using Corner = std::array<Point, 3>;
    using Branches = std::vector<std::vector<Corner>>; // The corners of the main bolt, of its branches, of theirs, ….
    void arc(Point from, Point to, size_t level, Branches& branches) const;
};

struct Flicker {
    double width = 2;
    int strikes = 3;
    double interval = 0.03, seconds = 1; // Between two strikes, and until the last bolt goes.
};
// Lets lightning strike between two places of the scene's hit layer. Completes when it has gone.
Story strike(Scene& scene, Place from, Place to, Flicker flicker = {});

} // namespace game
