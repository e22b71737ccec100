/*
 * Shows a beam for a second and then removes it. shootBeam puts a Beam on the hit layer and calls
 * pulse about every 0.03 seconds; each pulse adds a Shape above the earlier ones, so the beam
 * grows denser.
 */
#include "game/scenes/future/shared/Beam.h"

#include "game/scene/Scene.h"
#include "platform/base/random.h"
#include "platform/display/Shape.h"

#include <cmath>

namespace game::future {

Beam::Beam(Point start, Point end, int frequency, double amplitude, int branches)
    : start_(start), end_(end), frequency_(frequency), amplitude_(amplitude), branches_(branches) {
    setPointerEnabled(false);
}

// Each pulse is a picture of its own, which is painted only once.
void Beam::pulse() {
    Drawing lines;
    lines.lineStyle(12, 0x5C98EF, 0.06).moveTo(start_.x, start_.y).lineTo(end_.x, end_.y);
    lines.lineStyle(2, 0x5C98EF, 0.5);
    for (int branch = 0; branch < branches_; ++branch) addBranch(lines);
    lines.lineStyle(1.5, 0xFFFFFF, 0.7);
    addBranch(lines);
    add(make<Shape>(lines.art()));
}

void Beam::addBranch(Drawing& lines) const {
    const Point way = end_ - start_;
    const double length = std::hypot(way.x, way.y);
    // A vector of length 1 at right angles to the way. If start and end coincide it is zero, which
    // avoids a division by zero.
    const Point across = length > 0 ? Point{way.y / length, -way.x / length} : Point{};
    lines.moveTo(start_.x, start_.y);
    for (int kink = 1; kink <= frequency_; ++kink) {
        // Shifts the kink by up to half the amplitude to either side: with 15, by at most 7.5. The
        // last kink is shifted too, hence the closing line to the exact end.
        const Point to = start_ + way * (double(kink) / frequency_) + across * (amplitude_ * (randomUnit() - 0.5));
        lines.lineTo(to.x, to.y);
    }
    lines.lineTo(end_.x, end_.y);
}

Story shootBeam(Scene& scene, Place from, Place to) {
    constexpr int pulses = 30;
    const auto beam = make<Beam>(from, to);
    scene.hitContainer()->add(beam);
    const Done over = scene.wait(1);
    // Thirty waits of 0.03 seconds make 0.9; if they take longer, over ends the loop.
    for (int number = 0; number < pulses && !over.isOver(); ++number) {
        beam->pulse();
        await(scene.wait(0.03));
    }
    await(over);
    beam->removeFromParent();
}

} // namespace game::future
