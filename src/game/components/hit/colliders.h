#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Map.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

// A moving entity takes part in a kind of collision by carrying that kind's collider. The hit systems write the fields
// in every motion step, and other systems read them until the next one.
//
//     MotionUtils::addColliders(crate);                 // the usual set
//     if (crate->get<PlatformCollider>()->isHit) ...    // it stands on something

namespace game::hit {
class Zone;
}

namespace game {

// The hit that the collider touched in this motion step.
class CurrentHit : public Component {
public:
    Weak<Entity> hit;
    double hitX = notGiven, hitY = notGiven; // The position of the last catch by a platform. It outlasts the step.
};

// The colours that the samplers found in the hit bitmap in this motion step. Zero means no hit.
class BitmapCollider : public Component {
public:
    Color color = 0;                             // The first colour along the direction of motion.
    double hitX = notGiven, hitY = notGiven;     // Where that colour was found.
    double ratioX = notGiven, ratioY = notGiven; // The unit direction in which it was found.
    double lastX = notGiven, lastY = notGiven;   // The last position from which no colour was found.

    Color platformColor = 0;                                 // The topmost platform colour around the feet.
    double platformHitX = notGiven, platformHitY = notGiven; // The position at which the feet rest on it.

    Color centerColor = 0; // The colour under the entity's origin.
    double centerHitX = notGiven, centerHitY = notGiven;

    double lastRadialX = notGiven, lastRadialY = notGiven; // The last position outside all radial colours.

    bool addAccelerationToVelocityVector = false; // The look-ahead follows velocity plus acceleration.
    bool useEdge = false;                         // Walls stop the Edge instead of the origin.
};

// Marks an entity that reacts to bounce pads, ceilings and movers.
class SceneCollider : public Component {
public:
    bool isHit = false;
};

// Lets an entity stand on platforms and on the bottom of its MotionBounds.
class PlatformCollider : public Component {
public:
    bool isHit = false;               // It stands on a platform, the base ground or a bounce wire.
    bool ignoreNextHit = false;       // It drops through platforms until one lies more than 10 below the last catch.
    bool baseGround = false;          // It stands on the bottom of its bounds.
    bool adjustMotion = true;         // A catch zeroes the vertical velocity and acceleration.
    double collisionAngleDegrees = 0; // The rotation of the clip platform that caught it.
};

// Lets an entity bounce off rebound platforms.
class PlatformReboundCollider : public Component {
public:
    bool isHit = false;
    double bounce = 0;                // Its share of the restitution. A negative value reflects.
    double collisionAngleDegrees = 0; // The slope of the surface touched.
};

class ClimbCollider : public Component {
public:
    bool isHit = false;   // It is on something climbable.
    bool isAtTop = false; // A climbable clip begins just below its feet.
};

// Lets walls stop an entity. Pushable objects set the flags too.
class WallCollider : public Component {
public:
    bool isHit = false;
    bool isPushing = false; // It pushes a movable object. Whoever reads the flag clears it.
    int direction = 0;      // The side that it presses towards: positive is right.
};

// Lets an entity ride bounce wires.
class BounceWireCollider : public Component {
public:
    explicit BounceWireCollider(double spread = 20) : spread(spread) {}

    double spread; // Half the width of the rounded dip under its feet.
    bool colliding = false;
    Weak<Entity> collider; // The wire being ridden.
};

class HazardCollider : public Component {
public:
    bool isHit = false;  // It was struck in this step.
    double coolDown = 0; // The seconds until it can be struck again.
    double interval = 0; // The seconds left of the hazard's interval.
};

// Lets an entity float or sink in water.
class WaterCollider : public Component {
public:
    double density = 0.8;
    double surfaceResistance = 0.5; // The factor on the vertical velocity when it enters.
    double dampener = 1;            // The factor on the buoyancy.
    double surfaceOffset = 0;       // A positive value makes it sit deeper.
    bool floatAtSurface = false;    // At the surface it floats as it would in water of density 1.
    bool ignoreSplash = false;

    bool isHit = false;          // Its bottom has been below the surface since it entered.
    bool surface = false;        // It is only partly submerged.
    bool entered = false;        // The entry damping and splash have happened.
    bool floats = true;          // It is less dense than the water.
    double percentSubmerged = 0; // From 0 to 1.
    double densityHit = 0.65;    // The density of the water.
    double depth = 0;            // The distance of its bottom below the surface.
    int hitTimer = 0;            // The steps without water that are left before it counts as out.
};

// Lets an entity glance off radial surfaces. The entity also needs a BitmapCollider.
class RadialCollider : public Component {
public:
    double angle = 0; // The slope of the last painted surface touched, in radians.
    bool isHit = false;
    double rebound = 0; // Added to the surface's restitution.
};

// Lets an entity push scene objects, as a box or as a circle.
class SceneObjectCollider : public Component {
public:
    bool isHit = false; // Whether a circle overlaps the last object tested.
};
class RectangularCollider : public Component {};
class CircularCollider : public Component {
public:
    int radius = 0; // For the owner's use: the collision takes its radius from the Edge.
};

// Marks the entity that picks up scene items.
class ItemCollider : public Component {
public:
    bool isHit = false;
};

// Lets zones notice an entity, which also needs an Id.
class ZoneCollider : public Component {
public:
    ZoneCollider();
    ~ZoneCollider() override;
    void destroy() override;

    bool isHit = false;
    Map<Ref<hit::Zone>> zones; // The zones that it is inside, keyed by id.
};

} // namespace game
