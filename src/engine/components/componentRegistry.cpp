/*
 * Describes several components here and registers them together with those described in other
 * sources. A description gives the name, the constructor's argument types and the fields that can
 * be reached by name. The Tween constructor calls registerComponents, so it runs again with each
 * Tween made.
 */
#include "engine/components/componentRegistry.h"

#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/OriginPoint.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/Tween.h"
#include "platform/data/classes.h"

namespace engine {

// Fields left out here, such as absent and zone, cannot be set by name.
static void describe(ClassOf<Sleep>& c) {
    // The names of Sleep, OriginPoint and Edge differ from their C++ namespace; data must spell
    // them as given here.
    c.named("game.components.entity.Sleep").kind(Kind::Component).takes<bool, bool>();
    c.field("sleeping", &Sleep::sleeping).field("ignoreOffscreenSleep", &Sleep::ignoreOffscreenSleep);
    c.field("useEdgeForBounds", &Sleep::useEdgeForBounds);
}
static void describe(ClassOf<OriginPoint>& c) {
    c.named("game.components.entity.OriginPoint").kind(Kind::Component).takes<double, double, double>();
    c.field("x", &OriginPoint::x).field("y", &OriginPoint::y).field("rotation", &OriginPoint::rotation);
}
static void describe(ClassOf<Edge>& c) {
    c.named("game.components.motion.Edge").kind(Kind::Component).takes<double, double, double, double>();
}

// Motion, Spatial and the offset classes are described beside their own code, so those functions
// have external linkage and are only declared here.
void describe(ClassOf<Display>&);
void describe(ClassOf<Motion>&);
void describe(ClassOf<Spatial>&);
void describe(ClassOf<SpatialLayer>&);
void describe(ClassOf<SpatialOffset>&);
void describe(ClassOf<SpatialAddition>&);
static void describe(ClassOf<Id>& c) {
    c.named("engine.components.Id").kind(Kind::Component).takes<std::string>().field("id", &Id::id);
}
static void describe(ClassOf<Tween>& c) { c.named("engine.components.Tween").kind(Kind::Component); }

void registerComponents() {
    registerClasses<Spatial, SpatialLayer, SpatialOffset, SpatialAddition, Motion, Display, Id, Tween>();
    registerClasses<Sleep, OriginPoint, Edge>();
}

} // namespace engine
