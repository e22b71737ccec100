#pragma once
#include "engine/group/Group.h"
#include "game/creators/scene/HitCreator.h"
#include "game/data/scene/hit/HitData.h"

namespace platform {
class Container;
}

namespace game {

class AudioGroup;
class BitmapHitArea;

// Turns a scene's hit layer and its "hits.xml" into hit entities, a hit bitmap, and the systems that these need. All of
// them belong to the scene.
//
//     make<CollisionGroup>()->setupScene(this, getData("hits.xml"), hitContainer());
class CollisionGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "collisionGroup", HITAREA_ENTITY_ID[] = "bitmapHitArea";
    static constexpr double HIT_BITMAP_SCALE = 0.5; // One pixel covers two by two scene units.
    CollisionGroup() { id = GROUP_ID; }

    // The document may be empty, and the audio group null. `showHits` draws the hits and the sampled points.
    void setupScene(Group* scene, const Xml& hits, Container* hitContainer, AudioGroup* audioGroup = nullptr,
                    bool showHits = false);

    // The two steps of `setupScene`: the first makes the hit entities, and returns what the second must add for them.
    HitCreator::Systems create(const Xml& hits, AudioGroup* audioGroup = nullptr, bool showHits = false);
    void addHitSystems(const HitCreator::Systems& systems, bool showHits = false);

    HitTable allHitData;

private:
    BitmapHitArea& addHitArea(Container& hitContainer) const;
    void addSamplers(const BitmapHitArea& area) const;
    void showHitBitmap(const BitmapHitArea& area, Container& hitContainer) const;

    Weak<Container> hitContainer_;
};

} // namespace game
