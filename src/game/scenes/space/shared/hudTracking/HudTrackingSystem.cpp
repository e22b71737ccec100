/*
 * Draws the wave bit by bit at a fixed pen while the finished pieces scroll to the left. Each
 * update turns the distance into a speed, starts a new piece every ten frames, moves them all,
 * drops the oldest beyond the edge and adds eight points.
 */
#include "game/scenes/space/shared/hudTracking/HudTrackingSystem.h"

#include "engine/util/GeomUtils.h"

#include <numbers>

namespace game::space {

namespace {

constexpr double spacing = 0.4; // Between two points of the line, and the factor on its phase.
constexpr int scrolled = 3;     // In each frame.

// Below 100 the last step is kept, as the trickster is in sight.
double phaseStepAt(double distance, double last) {
    if (distance > 1500) return spacing * 0.06;
    // At a distance of 400 a point advances the phase by 0.4 * (0.01 + 0.25) = 0.104, at 1000 by
    // only 0.044.
    return distance < 100 ? last : spacing * (0.01 + 100 / distance);
}

} // namespace

void HudTrackingSystem::updateNode(HudTrackingNode& node, double) {
    constexpr Point pen{76, 25};
    constexpr int framesPerPiece = 10, pointsPerFrame = 8;
    constexpr double leftEdge = -100;
    HudTracking& wave = *node.hudTracking;
    wave.phaseStep_ = phaseStepAt(GeomUtils::distPoint(node.spatial->position(), wave.target->position()), wave.phaseStep_);

    const auto height = [&] { return std::sin(wave.phase_) * wave.amplitude_; };
    if (wave.frames_ == 0) {
        const Ref<Container> piece = wave.monitor->add(make<Container>());
        piece->setPosition(pen);
        // Starts at the current height, so that it joins the piece before it.
        piece->drawing().lineStyle(2, wave.color).moveTo(0, height());
        wave.pieces_.push_back(piece);
    }
    for (const Ref<Container>& piece : wave.pieces_) piece->setX(piece->x() - scrolled);
    if (const Ref<Container> oldest = wave.pieces_.front(); oldest->x() <= leftEdge) {
        oldest->removeFromParent();
        wave.pieces_.erase(wave.pieces_.begin());
    }

    for (int point = 0; point < pointsPerFrame; ++point) {
        // A piece moves left by 3 per frame and its line grows by 3, so the pen seems to stand
        // still.
        wave.pieces_.back()->drawing().lineTo(wave.frames_ * scrolled + point * spacing, height());
        wave.phase_ += wave.phaseStep_;
        if (wave.phase_ < 2 * std::numbers::pi) continue;
        wave.phase_ = 0;
        // Changes only after a full turn, where the height is near zero, so the line does not
        // jump.
        wave.amplitude_ = GeomUtils::randomInRange(11, 19);
    }
    wave.frames_ = (wave.frames_ + 1) % framesPerPiece;
}

} // namespace game::space
