#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

#include <optional>

// The kinds of hit. An entity is a hit of a kind for as long as it carries the component. Its shape is its art, or its
// colour in the hit bitmap if it has a BitmapHit.
//
//     boat->add<hit::Platform>()->stickToPlatforms = true;
//     gate->remove<hit::Wall>();

namespace game::hit {

// What the two kinds of platform have in common. The surface is the line through the clip's origin.
class Ground : public Component {
public:
    std::optional<Point> friction;
    double bounce = 0;                // The surface's share of the restitution of a rebound.
    double height = notGiven;         // Half the clip's unrotated height.
    bool top = false;                 // The surface lies near the top of the art instead.
    bool stickToPlatforms = false;    // The platform also catches a collider that moves upwards.
    std::optional<Rectangle> hitRect; // Replaces the art's shape. It is relative to the Motion, which is required.
};

// A one-way surface on which a PlatformCollider stands.
class Platform : public Ground {
public:
    bool limitHitRectAngle = false; // Folds the slope of `hitRect` into ±45 degrees, for a box that has tipped over.

    // For the PlatformHitSystem: the height of its art in the last motion step, and how far it has risen since.
    double lastY = notGiven, rise = 0;
};

// A surface off which a PlatformReboundCollider bounces.
class PlatformRebound : public Ground {};

class Wall : public Component {};
class Ceiling : public Component {};
class Climb : public Component {};

// A pad that throws whatever falls onto it.
class Bounce : public Component {
public:
    Point velocity{0, -800}; // Its y replaces the collider's velocity, its x is added.
    bool animate = false;    // A bounce plays `timeline` from its third frame.
    Ref<Entity> timeline;
};

// A slack line that dips under a collider and throws it back.
class BounceWire : public Component {
public:
    double radius = notGiven; // The line runs from -radius to +radius.
    Color lineColor = 0;
    double lineSize = 3;
    std::string hitChild; // The name of the child clip in which the line is drawn.
};

// Knocks a HazardCollider back.
class Hazard : public Component {
public:
    explicit Hazard(double velocityX = 0, double velocityY = 0, bool active = true)
        : active(active), velocity{velocityX, velocityY} {}

    bool active;
    double coolDown = 1, interval = 0;      // These are handed to the collider that it strikes.
    Point velocity;                         // The knock-back: x away from the hazard, y upwards.
    bool collided = false;                  // Set by a strike. A miss in a later step clears it, or the scene does.
    bool boundingBoxOverlapHitTest = false; // Compares the two Edges instead of testing the art's shape.
    bool velocityByHitAngle = false;        // Knocks the collider straight away from the point of contact.
};

class Water : public Component {
public:
    Color splashColor1 = 0, splashColor2 = 0; // 0xAARRGGBB; zero lets the splash choose.
    double density = 1;
    double viscosity = 0.95; // The factor on a submerged collider's velocity in each step.
    bool sceneWide = false;  // The whole scene is under water.
};

// An area that moves the colliders inside it: wind, a current, a conveyor belt.
class Mover : public Component {
public:
    std::optional<Point> velocity, acceleration, friction;
    double rotationVelocity = notGiven;
    bool stickToPlatforms = false;
    bool overrideVelocity = false; // Replaces the collider's velocity instead of carrying it.
};

// A surface of any slope off which a RadialCollider glances.
class Radial : public Component {
public:
    double rebound = 0.5;
    double height = notGiven; // Half the thickness of a clip, which acts as a straight bar.
};

// An object that a SceneObjectCollider can push.
class SceneObjectHit : public Component {
public:
    explicit SceneObjectHit(bool active = true, bool triggerPush = false) : active(active), triggerPush(triggerPush) {}

    bool active;
    bool anchored = false;         // A box pusher is stopped, but does not move it.
    double minImpulseVelocity = 0; // The extra speed that a circle pusher gives it.
    bool triggerPush;              // Pushing it sets the flags of the pusher's WallCollider.
};

// An area that signals when a ZoneCollider enters it, stays in it and leaves it.
class Zone : public Component {
public:
    // Each signal carries the zone's id, then the collider's id.
    Signal<const std::string&, const std::string&> entered, inside, exitted;

    bool pointHit = false; // Tests the collider's position instead of its bounding box.
    // Makes the point test use the zone's drawn shape. Set `pointHit` afterwards, since this resets it to `!shape`.
    void setShapeHit(bool shape) {
        shapeHit_ = shape;
        pointHit = !shape;
    }
    bool shapeHit() const { return shapeHit_; }

    void destroy() override {
        for (auto* signal : {&entered, &inside, &exitted}) signal->removeAll();
    }

private:
    bool shapeHit_ = false;
};

// A scene item that an ItemCollider picks up by coming close.
class Item : public Component {
public:
    int minRangeX = 50, minRangeY = 60; // The half sizes of the pick-up box.
    bool isHit = false;
};

} // namespace game::hit
