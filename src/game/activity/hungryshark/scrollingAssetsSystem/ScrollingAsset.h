#pragma once
// Makes a moving entity wrap around or turn back at the edges of its MotionBounds:
//
//     scroll(cloud, {-100, 0, 840, 480}, {-25, 0});
//     scroll(shark, pool, {200, 0}, ScrollingAsset::REVERSE)->turnAround = true;

#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

namespace game {

class ScrollingAsset : public Component {
public:
    enum Type : bool { WRAP, REVERSE };
    explicit ScrollingAsset(Type type = WRAP, bool turnAround = false) : type(type), turnAround(turnAround) {}

    Type type;
    bool turnAround;            // Before it reverses, the entity stops and flips over.
    bool turningAround = false; // True while it flips.
};

// Sets an entity with a Motion scrolling inside a box, and adds the systems for it to the entity's group.
Ref<ScrollingAsset> scroll(const Ref<Entity>& entity, const Rectangle& box, Point velocity,
                           ScrollingAsset::Type type = ScrollingAsset::WRAP);

} // namespace game
