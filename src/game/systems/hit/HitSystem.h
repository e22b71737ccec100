#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/hit/BitmapHitArea.h"
#include "game/components/hit/EntityIdList.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/hit/ValidHit.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "vessa/GameSystem.h"

#include <algorithm>

// What the collision systems share. Each of them compares its colliders with two lists: the colour hits, found by the
// colour that the samplers recorded, and the clip hits, found by their art.
//
//     class GlueSystem : public HitSystem<SceneCollisionNode> {
//         void beginStep() override { clips_.collect(space()); }
//         void updateNode(SceneCollisionNode& node, double) override {
//             if (auto* glue = clips_.firstAt(positionOf(*node.motion))) node.motion->zeroMotion();
//         }
//         ClipHits<ClipHitNode<hit::Glue>> clips_{this};
//     };

namespace game {

struct BitmapHitAreaNode : Node {
    Slot<BitmapHitArea> bitmapHitArea;
};

template <class Kind> struct ColorHitNode : Node {
    Slot<Kind> hit;
    Slot<BitmapHit> bitmapHit;
    Maybe<HitAudioData> hitAudioData;
    Maybe<EntityIdList> hits;
    Maybe<Id> id;
};

template <class Kind> struct ClipHitNode : Node {
    Slot<Kind> hit;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Maybe<Motion> motion;
    Maybe<Edge> edge;
    Maybe<HitAudioData> hitAudioData;
    Maybe<EntityIdList> hits;
    Maybe<Id> id;
};

// The colliders of bounce pads, ceilings and movers.
struct SceneCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<SceneCollider> collider;
    Slot<Display> display;
    Slot<BitmapCollider> bitmapCollider;
    Slot<CurrentHit> currentHit;
    Maybe<HitAudio> hitAudio;
    Maybe<ValidHit> validHit;
    Maybe<Edge> edge;
    Maybe<ClimbCollider> climbCollider;
};

inline Point positionOf(const Motion& motion) { return {motion.x, motion.y}; }
inline Rectangle extentsOf(const Edge* edge) { return edge ? edge->rectangle : Rectangle{}; }
inline bool accepts(const ValidHit* filter, const Id* hitId) { return !filter || !hitId || filter->accepts(hitId->id); }

// Returns the position that collision tests assume for an entity's art. The drawn position is interpolated and so
// depends on the frame rate. The tests use the position before this motion step instead, which is the same at every
// rate.
Point settledPosition(const Spatial& spatial, const Motion* motion);

// An entity's art at its settled position, measured in scene coordinates.
struct HitShape {
    Rectangle box;
    Point origin; // The art's position in its parent.
    Matrix toScene;
    Ref<DisplayObject> art;

    bool contains(Point point) const { return box.contains(point) && paintedAt(point); }
    // Returns the first point of a move that lies inside the shape, however thin that is.
    std::optional<Point> firstOnWay(Point from, Point to) const;
    bool paintedAt(Point point) const;
};

// Measures art in scene coordinates. These are the hit layer's, or the camera's if the scene has no hit layer.
class SceneSpace {
public:
    SceneSpace() = default;
    SceneSpace(const Container* layer, const ShellApi* shellApi);

    // Measures the entity's own art or a descendant of it.
    [[nodiscard]] HitShape measure(DisplayObject& art, const Spatial& spatial, const Motion* motion) const;
    // Returns the bounding box of a node's art, which is empty if it has none.
    template <class N> [[nodiscard]] Rectangle boxOf(const N& node) const {
        DisplayObject* art = node.display->displayObject;
        return art ? measure(*art, *node.spatial, node.motion).box : Rectangle{};
    }

private:
    const Container* layer_ = nullptr;
    Matrix fromStage_;
};

// The awake clip hits of one kind. Their shapes are measured once per step into a flat array, so that a collider
// rejects most of them with four comparisons, and sleeping hits cost nothing per collider.
template <class N> class ClipHits {
public:
    struct Entry : HitShape {
        N* node;
    };

    explicit ClipHits(System* system) : nodes_(system) {}

    void collect(const SceneSpace& space) {
        entries_.clear();
        for (N& node : nodes_)
            if (DisplayObject* art = node.entity->isSleeping() ? nullptr : node.display->displayObject.get())
                entries_.push_back({space.measure(*art, *node.spatial, node.motion), &node});
    }

    bool empty() const { return entries_.empty(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

    // Returns the first accepted hit whose drawn shape contains the point, or null.
    const Entry* firstAt(Point point, const ValidHit* filter = nullptr) const {
        for (const Entry& entry : entries_)
            if (entry.contains(point) && accepts(filter, entry.node->id)) return &entry;
        return nullptr;
    }
    // Returns the first accepted hit whose bounding box overlaps the box, or null.
    const Entry* firstOverlapping(const Rectangle& box, const ValidHit* filter = nullptr) const {
        for (const Entry& entry : entries_)
            if (entry.box.intersects(box) && accepts(filter, entry.node->id)) return &entry;
        return nullptr;
    }

private:
    Nodes<N> nodes_;
    std::vector<Entry> entries_;
};

// The colour hits of one kind.
template <class Kind> class ColorHits : public Nodes<ColorHitNode<Kind>> {
public:
    using Nodes<ColorHitNode<Kind>>::Nodes;

    // Returns the first accepted hit of that colour, or null.
    ColorHitNode<Kind>* find(Color color, const ValidHit* filter = nullptr) const {
        if (color)
            for (ColorHitNode<Kind>& node : *this)
                if (node.bitmapHit->color == color && accepts(filter, node.id)) return &node;
        return nullptr;
    }
};

// The base of the systems that run over awake colliders in the motion step.
template <class N> class HitSystem : public GameSystem<N>, public NeedsShellApi {
public:
    explicit HitSystem(int priority = SystemPriorities::resolveCollisions)
        : GameSystem<N>(priority, FixedTimestep::motion) {}

    void update(double time) override {
        if (this->nodeList->empty()) return;
        area_ = areas_->empty() ? nullptr : areas_->head()->bitmapHitArea.get();
        space_ = SceneSpace(area_ ? area_->layer.get() : nullptr, shellApi);
        beginStep();
        updateColliders(time);
    }

protected:
    virtual void beginStep() {}
    virtual void updateColliders(double time) { GameSystem<N>::update(time); }

    // These two are valid during an update. The area is null in a scene without a collision group.
    const BitmapHitArea* area() const { return area_; }
    const SceneSpace& space() const { return space_; }

private:
    Nodes<BitmapHitAreaNode> areas_{this};
    const BitmapHitArea* area_ = nullptr;
    SceneSpace space_;
};

} // namespace game
