#pragma once
#include "engine/util/ColorUtil.h"
#include "game/systems/hit/HitSystem.h"

#include <deque>

namespace game {

struct RadialCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<RadialCollider> collider;
    Slot<Display> display;
    Slot<CurrentHit> currentHit;
    Slot<BitmapCollider> bitmapCollider;
    Maybe<HitAudio> hitAudio;
    Maybe<ValidHit> validHit;
};

// Reflects colliders about the tangent of a radial surface: a painted curve, or a clip that acts as a straight bar.
class RadialHitSystem : public HitSystem<RadialCollisionNode> {
public:
    RadialHitSystem() : HitSystem(SystemPriorities::checkCollisions) {}

    Ref<Container> canvas; // If set, the most recent tangents are drawn on it.

private:
    void beginStep() override;
    void nodeAdded(RadialCollisionNode&) override;
    void updateNode(RadialCollisionNode&, double time) override;
    void reflectOffColor(RadialCollisionNode& node, const hit::Radial& surface);
    std::optional<Point> findExit(const BitmapCollider& sample) const;
    bool isRadialColor(Color color) const;
    void markTangent(Point contact, double radians);

    ClipHits<ClipHitNode<hit::Radial>> clips_{this};
    ColorHits<hit::Radial> colors_{this};
    std::vector<ColorUtil::Rgb> palette_;          // The scene's hit colours.
    std::deque<std::pair<Point, Point>> tangents_; // The ends of the debug marks.
};

} // namespace game
