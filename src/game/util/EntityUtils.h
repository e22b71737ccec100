#pragma once
// Helpers that create and manipulate entities.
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
class EmitterCollider;
class EmitterHitData;
class FollowTarget;
class HitAudio;
class HitAudioData;
class TimedEvent;
} // namespace game

namespace game::EntityUtils {

// --- creation. If a group is given, the entity and the systems it needs are added to it. A null object becomes an
// empty clip. With a null container the object keeps its parent.
Ref<Entity> createDisplayEntity(Group* group = nullptr, DisplayObject* object = nullptr,
                                Container* container = nullptr);
Ref<Entity> createSpatialEntity(Group* group = nullptr, DisplayObject* object = nullptr,
                                Container* container = nullptr);
Ref<Entity> createMovingEntity(Group* group = nullptr, DisplayObject* object = nullptr, Container* container = nullptr);
Ref<Entity> createMovingTimelineEntity(Group* group, Clip* clip, Container* container = nullptr, bool play = false,
                                       int frameRate = 32);

// --- display
Ref<Display> getDisplay(const Ref<Entity>& entity);
Container* getDisplayObject(const Ref<Entity>& entity); // Returns null if the art is not a container.
void visible(const Ref<Entity>& entity, bool show = true, bool alsoObject = false);
// Loads an asset as the entity's art, into `container` or its current one. Completes when the art is shown; an empty
// clip stands in for a missing file.
Done loadAndSetToDisplay(const Ref<Entity>& entity, const std::string& path, DisplayGroup* group,
                         Container* container = nullptr, bool disableMouse = false);
// Swaps the art and moves the input listeners to it. The old object stays in the display tree.
void replaceDisplayObject(const Ref<Entity>& entity, DisplayObject*);
void syncSpatial(Spatial&, const DisplayObject&);     // Copies the object's transform.
void syncFromSpatial(const Spatial&, DisplayObject&); // Copies all but NaN values.

// Calls the callback on the next press, or on every press. Returns null if the entity has no art.
Ref<Interaction> onPress(const Ref<Entity>& entity, Callback<Entity&> callback, bool once = true);

// --- position
void position(const Ref<Entity>& entity, double x, double y); // Truncates to whole pixels.
std::optional<Point> getPosition(const Ref<Entity>& entity);
Ref<Spatial> positionByEntity(const Ref<Entity>& entity, const Ref<Entity>& target, bool matchScale = false,
                              bool matchRotation = true);
double distanceBetween(const Ref<Entity>& a, const Ref<Entity>& b);
void setScale(const Ref<Entity>& entity, double scale); // Scales the Edge as well.
void setScaleFromComponents(Edge*, Spatial*, double scale);
void freeze(const Ref<Entity>& entity, bool freeze = true); // Pauses or resumes its Motion.
// Runs a timed event on the entity's own Timer, so that it sleeps and is removed with the entity.
void addTimer(const Ref<Entity>& entity, const Ref<TimedEvent>& event);

// --- sleep
inline bool sleeping(const Entity* entity) { return entity->isSleeping(); }
inline bool paused(const Entity* entity) { return entity->isPaused(); }
bool canSleep(const Ref<Entity>& entity); // True if the entity or an ancestor has a Sleep.
Ref<Sleep> setSleep(const Ref<Entity>& entity,
                    bool sleeping); // Forces the state, regardless of the screen and the group.
void turnOffSleep(const Ref<Entity>& entity);

// --- hierarchy
void addParentChild(const Ref<Entity>& child, const Ref<Entity>& parent, bool addToParentGroup = false);

using engine::getChildById, engine::getIdName, engine::getOwningGroup, engine::getParent;

// --- following
struct Following {
    double rate = 1;                            // A rate below 1 eases towards the target.
    std::optional<Point> offset = std::nullopt; // If empty, the previous offset is kept.
    bool applyCameraOffset = false;             // The target is in screen coordinates.
    bool x = true, y = true, rotation = false, scale = false;
};
Ref<FollowTarget> followTarget(const Ref<Entity>& entity, const Ref<Entity>& target, const Following& options = {});
void stopFollowTarget(const Ref<Entity>& entity);
Ref<TargetSpatial> createTargetSpatial(const Ref<Entity>& entity);

// --- interaction and hits

// Stops or resumes taps on an entity that has a SceneInteraction, and hides or shows its tooltip.
void lockSceneInteraction(const Ref<Entity>& entity, bool lock = true);
// Removes the entity's SceneInteraction, Interaction and tooltip, and lets the pointer through its art.
void removeInteraction(const Ref<Entity>& entity);
// Requests the hit's sound for the action on behalf of a collider. Does nothing if either is null, or there is no
// sound.
void playAudioAction(HitAudio* collider, const HitAudioData* hit, std::string_view action = "impact");
// Records the hit's particle presets on a collider. Does nothing if either is null, or there is no impact preset.
void playEmitterAction(EmitterCollider* collider, const EmitterHitData* hit, std::string_view action = "impact");

} // namespace game::EntityUtils
