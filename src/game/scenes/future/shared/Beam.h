#pragma once
// The beam of Zendell's glass: jagged blue lines between two points, which thicken with every pulse.
//
//     await(shootBeam(*this, zendell, {friend.x() - 50, friend.y()}));

#include "game/scene/Thing.h"
#include "platform/base/Story.h"
#include "platform/display/Container.h"

namespace game {
class Scene;
}

namespace game::future {

class Beam : public Container {
public:
    Beam(Point start, Point end, int frequency = 25, double amplitude = 15, int branches = 10);
    void pulse(); // Draws one more set of lines over those before.

private:
    void addBranch(Drawing& lines) const;

    Point start_, end_;
    int frequency_; // The kinks along a line.
    double amplitude_;
    int branches_; // The lines of a pulse.
};

// Lets a beam run between two places of the scene's hit layer for a second. Completes when it has gone.
Story shootBeam(Scene& scene, Place from, Place to);

} // namespace game::future
