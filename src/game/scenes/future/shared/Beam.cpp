#include "game/scenes/future/shared/Beam.h"

#include "game/scene/Scene.h"
#include "platform/base/random.h"

#include <cmath>

namespace game::future {

Beam::Beam(Point start, Point end, int frequency, double amplitude, int branches)
    : start_(start), end_(end), frequency_(frequency), amplitude_(amplitude), branches_(branches) {
    setPointerEnabled(false);
    setFilters({{.kind = Filter::Glow, .color = 0x995C98EF, .blurX = 5, .blurY = 5, .strength = 2}});
}

void Beam::pulse() {
    drawing().lineStyle(2, 0x5C98EF, 0.5);
    const Point way = end_ - start_;
    const double length = std::hypot(way.x, way.y);
    const Point across = length > 0 ? Point{way.y / length, -way.x / length} : Point{};
    for (int branch = 0; branch < branches_; ++branch) {
        drawing().moveTo(start_.x, start_.y);
        for (int kink = 1; kink <= frequency_; ++kink) {
            const Point to = start_ + way * (double(kink) / frequency_) + across * (amplitude_ * (randomUnit() - 0.5));
            drawing().lineTo(to.x, to.y);
        }
        drawing().lineTo(end_.x, end_.y);
    }
}

Story shootBeam(Scene& scene, Place from, Place to) {
    constexpr int pulses = 30;
    const auto beam = make<Beam>(from, to);
    scene.hitContainer()->add(beam);
    const Done over = scene.wait(1);
    for (int number = 0; number < pulses && !over.isOver(); ++number) {
        beam->pulse();
        await(scene.wait(0.03));
    }
    await(over);
    beam->removeFromParent();
}

} // namespace game::future
