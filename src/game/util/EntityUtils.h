#pragma once
// Making and handling entities.
//
//     Ref<Entity> ball = EntityUtils::createMovingEntity(this, art, layer);
//     EntityUtils::followTarget(balloon, ball, {.offset = Point{0, -40}});

#include "engine/util/entityLookup.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

#include <optional>
#include <string_view>

namespace platform {
class Clip;
class Container;
class DisplayObject;
} // namespace platform
namespace engine {
class TargetSpatial;
class Sleep;
class Edge;
class Display;
class DisplayGroup;
class Group;
class Interaction;
class Spatial;
} // namespace engine
namespace game {
class FollowTarget;
} // namespace game

namespace game::EntityUtils {

// --- making. With a group, the entity is added to it and the systems that it needs run. Without an object it gets an
// empty clip; without a container the object stays where it is.
Ref<Entity> createDisplayEntity(Group* = nullptr, DisplayObject* = nullptr, Container* = nullptr);
Ref<Entity> createSpatialEntity(Group* = nullptr, DisplayObject* = nullptr, Container* = nullptr);
Ref<Entity> createMovingEntity(Group* = nullptr, DisplayObject* = nullptr, Container* = nullptr);
Ref<Entity> createMovingTimelineEntity(Group*, Clip*, Container* = nullptr, bool play = false, int frameRate = 32);

// --- its art
Ref<Display> getDisplay(const Ref<Entity>&);
Container* getDisplayObject(const Ref<Entity>&); // none when it can't hold children
void visible(const Ref<Entity>&, bool show = true, bool alsoObject = false);
// Art from a file of the assets, into the container or the one that it has. Over when it is there; an empty clip stands
// in for a missing file.
Done loadAndSetToDisplay(const Ref<Entity>&, const std::string& path, DisplayGroup*, Container* = nullptr,
                         bool disableMouse = false);
void replaceDisplayObject(const Ref<Entity>&, DisplayObject*); // heard there, too; the old one stays in the tree
void syncSpatial(Spatial&, const DisplayObject&);              // from the object
void syncFromSpatial(const Spatial&, DisplayObject&);          // to the object, what is given

// The next press on it, or every press. None when it has no art.
Ref<Interaction> onPress(const Ref<Entity>&, Callback<Entity&>, bool once = true);

// --- its place
void position(const Ref<Entity>&, double x, double y); // on whole pixels
std::optional<Point> getPosition(const Ref<Entity>&);
Ref<Spatial> positionByEntity(const Ref<Entity>&, const Ref<Entity>& target, bool matchScale = false,
                              bool matchRotation = true);
double distanceBetween(const Ref<Entity>&, const Ref<Entity>&);
void setScale(const Ref<Entity>&, double); // its Edge, too
void setScaleFromComponents(Edge*, Spatial*, double scale);
void freeze(const Ref<Entity>&, bool freeze = true); // no motion

// --- its sleep
inline bool sleeping(const Entity* entity) { return entity->isSleeping(); }
inline bool paused(const Entity* entity) { return entity->isPaused(); }
bool canSleep(const Ref<Entity>&);             // it or a parent
Ref<Sleep> setSleep(const Ref<Entity>&, bool); // by hand, whatever the screen and its group say
void turnOffSleep(const Ref<Entity>&);

// --- its relations
void addParentChild(const Ref<Entity>& child, const Ref<Entity>& parent, bool addToParentGroup = false);
Ref<Entity> getParent(const Ref<Entity>&);
Ref<Group> getOwningGroup(const Ref<Entity>&);
// A child by its Id, the newest first and with all below it; "arm.hand" is a path.
using engine::getChildById, engine::getIdName;

// --- following
struct Following {
    double rate = 1;                            // below 1 it eases after the target
    std::optional<Point> offset = std::nullopt; // none: as it was
    bool applyCameraOffset = false;             // after a place on the screen
    bool x = true, y = true, rotation = false;
};
Ref<FollowTarget> followTarget(const Ref<Entity>&, const Ref<Entity>& target, const Following& = {});
void stopFollowTarget(const Ref<Entity>&);
Ref<TargetSpatial> createTargetSpatial(const Ref<Entity>&);

} // namespace game::EntityUtils
