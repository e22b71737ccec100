#pragma once
#include "game/data/ParamList.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

#include <memory>
#include <optional>

namespace game {

// One component of a hit. Kinds that have values of their own use the subclasses below.
class HitDataComponent : public Component {
public:
    std::string type;                          // A word of HitType.
    std::string visible;                       // The name of a sibling clip that shows the hit and follows it.
    std::vector<std::string> visibles;         // The names of further clips that follow the hit.
    std::vector<std::string> followProperties; // The properties that those clips copy; empty means x and y.
    Xml xml;                                   // The component's element, kept for kinds without a subclass.
};

// The values of platforms, bounce pads and movers.
class MoverHitData : public HitDataComponent {
public:
    std::optional<Point> velocity, acceleration, friction;
    double rotationVelocity = notGiven;
    bool stickToPlatforms = false; // The surface also catches a collider that moves upwards.
    double bounce = 0;
    bool overrideVelocity = false; // A mover replaces the collider's velocity instead of carrying it.
    bool animate = false;          // A bounce pad plays `timeline`.
    Ref<Entity> timeline;
};

// The path of a moving hit, and its progress. Scenes may change it at any time.
class MovingHitData : public HitDataComponent {
public:
    std::vector<Point> points;  // The first point is the hit's starting position.
    double velocity = notGiven; // The speed along the path.
    int pointIndex = -1;        // The point being approached. An index outside the path acts as the last point.
    std::optional<Point> friction;
    bool loop = false;
    bool pause = false;         // Halts the path logic; the Motion keeps its velocity.
    Signal<> reachedPoint;      // Dispatched at every point but the last, and once at the start.
    Signal<> reachedFinalPoint; // Dispatched in every step at the end of a path that does not loop.
    bool faultReported = false; // A path that cannot be followed is logged only once.
};

class HazardHitData : public HitDataComponent {
public:
    Point knockBackVelocity;
    double knockBackCoolDown = notGiven, knockBackInterval = notGiven; // In seconds.
    bool velocityByHitAngle = false;
};

class WaterHitData : public HitDataComponent {
public:
    Color splashColor1 = 0, splashColor2 = 0; // 0xAARRGGBB; zero lets the splash choose.
    double density = notGiven, viscosity = notGiven;
    bool sceneWide = false;
};

class RadialHitData : public HitDataComponent {
public:
    double rebound = notGiven;
};

class BounceWireHitData : public HitDataComponent {
public:
    double radius = notGiven; // Half the wire's length.
    Color lineColor = 0;
    double lineSize = 3;
    std::string hitChild; // The name of the child clip in which the line is drawn.
};

class LooperHitData : public HitDataComponent {
public:
    double motionRate = 1, visualHeight = notGiven, visualWidth = notGiven;
    std::string event;
    bool active = true;
};

// The particle presets that a surface names for landings and for steps.
class EmitterHitData : public HitDataComponent {
public:
    Class *impactClass = nullptr, *stepClass = nullptr;
    std::shared_ptr<const ParamList> impactParams, stepParams;
};

// One hit of "hits.xml". It is also a component of the hit's entity.
class HitData : public Component {
public:
    std::string id;                        // The name of a clip, the id of a colour hit, or "baseGround".
    Color color = 0;                       // The colour key, 0xRRGGBB. Zero means that the hit is a clip.
    bool platform = false;                 // The colour is looked for under the feet, not along the motion.
    uint32_t wrapX = 0;                    // The horizontal period of the hit bitmap, or zero.
    Map<Ref<HitDataComponent>> components; // Keyed by kind word.
};

using HitTable = Map<Ref<HitData>>; // Keyed by id, in document order.

} // namespace game
