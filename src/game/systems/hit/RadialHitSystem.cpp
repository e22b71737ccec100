/*
 * Reflects colliders off painted colours and off both sides of bars. Each step rebuilds the
 * palette from the area's colour hits, then looks up each collider's sampled colour and tests the
 * bars only if that finds nothing. A collider in paint is moved to a nearby point of another
 * colour, or back to its last free position if there is none. That position is therefore stored
 * only while no radial colour is sampled, or after an exit was found.
 */
#include "game/systems/hit/RadialHitSystem.h"

#include "game/systems/hit/SurfaceFrame.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Drawing.h"

namespace game {

namespace {

void rememberFreePosition(RadialCollisionNode& node) {
    node.bitmapCollider->lastRadialX = node.motion->x;
    node.bitmapCollider->lastRadialY = node.motion->y;
}

void reflectOffBar(RadialCollisionNode& node, const HitShape& bar, const hit::Radial& surface) {
    Motion& motion = *node.motion;
    const SurfaceFrame frame = SurfaceFrame::ofDegrees(bar.art->rotation());
    const Point local = frame.toLocal(positionOf(motion) - bar.origin);
    // The sign of local.y tells the side of the bar, and a product that is not positive means that
    // the collider is not leaving it. At 5 with a normal velocity of -30 it is reflected; at 5
    // with 30 it is left alone, so a bounce is not undone in the next step.
    const bool approaches = local.y != 0 && local.y * frame.toLocal(motion.velocity).y <= 0;
    if (!approaches || !std::isfinite(surface.height)) return;

    motion.velocity = frame.scaleNormal(motion.velocity, -(surface.rebound + node.collider->rebound));
    // The collider stays on its own side of the bar: with a height of 8, a local y of -3 becomes
    // -8.
    const Point position = bar.origin + frame.toScene({local.x, std::copysign(surface.height, local.y)});
    motion.x = position.x;
    motion.y = position.y;
}

} // namespace

void RadialHitSystem::beginStep() {
    clips_.collect(space());
    palette_.clear();
    if (area())
        for (const Ref<HitData>& hit : area()->colorHits) palette_.push_back(ColorUtil::hexToRgb(hit->color));
}

// Gives the first step a position to fall back on, even if the collider starts inside paint.
void RadialHitSystem::nodeAdded(RadialCollisionNode& node) { rememberFreePosition(node); }

void RadialHitSystem::updateNode(RadialCollisionNode& node, double) {
    if (!area()) return;
    const auto touch = [&](const auto& surface) {
        node.collider->isHit = true;
        node.currentHit->hit = surface.entity;
        EntityUtils::playAudioAction(node.hitAudio, surface.hitAudioData);
    };

    if (const auto* painted = colors_.find(node.bitmapCollider->color)) {
        reflectOffColor(node, *painted->hit);
        return touch(*painted);
    }
    // Stored before the bars are tested, since a bar corrects the position by itself and needs no
    // way back.
    rememberFreePosition(node);
    if (const auto* bar = clips_.firstAt(positionOf(*node.motion), node.validHit)) {
        reflectOffBar(node, *bar, *bar->node->hit);
        return touch(*bar->node);
    }
    node.collider->isHit = false;
}

void RadialHitSystem::reflectOffColor(RadialCollisionNode& node, const hit::Radial& surface) {
    Motion& motion = *node.motion;
    BitmapCollider& sample = *node.bitmapCollider;
    if (const std::optional<Point> exit = findExit(sample)) {
        // The exchange stores the exit and yields the old sample point, so the collider moves by
        // their difference. An exit at 47 for a sample at 50 moves it by -3.
        motion.x += exit->x - std::exchange(sample.hitX, exit->x);
        motion.y += exit->y - std::exchange(sample.hitY, exit->y);
        rememberFreePosition(node);
    } else { // It is too deep inside.
        motion.zeroAcceleration();
        if (std::isfinite(sample.lastRadialX + sample.lastRadialY))
            motion.x = sample.lastRadialX, motion.y = sample.lastRadialY;
    }

    const Point contact{sample.hitX, sample.hitY};
    // Only radial colours count as solid for the slope, so other paint next to the contact does
    // not bend it.
    const double slope = area()->slopeAt(contact, [this](Color color) { return isRadialColor(color); });
    // The minus sign turns the normal part round: rebounds of 0.5 and 0.3 change a normal velocity
    // of 100 to -80.
    motion.velocity = SurfaceFrame(slope).scaleNormal(motion.velocity, -(surface.rebound + node.collider->rebound));
    node.collider->angle = slope;
    if (canvas) markTangent(contact, slope);
}

// Returns the nearest point outside the colour, searching both ways along the collider's path.
std::optional<Point> RadialHitSystem::findExit(const BitmapCollider& sample) const {
    constexpr int maxDistance = 10;
    for (int distance = 1; distance <= maxDistance; ++distance)
        for (const int along : {-distance, distance}) {
            const Point point = Point{sample.hitX, sample.hitY} + Point{sample.ratioX, sample.ratioY} * along;
            // Only the sampled colour is compared, so a point in a different paint is an exit too.
            // At equal distance the point against the ratio's direction wins, as it is tried
            // first.
            if (area()->colorAt(point) != sample.color) return point;
        }
    return std::nullopt;
}

bool RadialHitSystem::isRadialColor(Color color) const {
    if (!color) return false;
    // Shades that differ slightly from a hit's colour are mapped to the nearest palette entry. The
    // palette holds the hits of every kind, so a shade closest to another kind's colour is
    // rejected. Colour 0 has to be refused beforehand, or it would be mapped as well.
    const std::optional<ColorUtil::Rgb> nearest = ColorUtil::getClosestColor(ColorUtil::hexToRgb(color), palette_);
    return colors_.find(nearest ? ColorUtil::rgbVectorToHex(*nearest) : color);
}

void RadialHitSystem::markTangent(Point contact, double radians) {
    constexpr size_t maxMarks = 11;
    const Point half = SurfaceFrame(radians).toScene({10, 0});
    tangents_.emplace_back(contact - half, contact + half);
    // The twelfth mark pushes out the oldest, and the canvas is then redrawn with the latest 11.
    if (tangents_.size() > maxMarks) tangents_.pop_front();
    Drawing& drawing = canvas->drawing().clear().lineStyle(2, 0xFF0000);
    for (const auto& [from, to] : tangents_) drawing.moveTo(from.x, from.y).lineTo(to.x, to.y);
}

} // namespace game
