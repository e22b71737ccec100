#pragma once
// Creates the loose objects of a scene: balls, crates, and whatever else falls, bounces, rolls and can be pushed.
//
//     SceneObjectCreator::create(layer->child<Clip>("ball"), this, {.bounds = Rectangle{0, 0, 2800, 900}});

#include "engine/components/Motion.h"
#include "game/components/motion/SceneObjectMotion.h"
#include "platform/base/Callback.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
class DisplayObject;
} // namespace platform
namespace engine {
class Group;
}

namespace game::SceneObjectCreator {

// The height of the platform on top of an object, and its overhang on each side.
constexpr double PLATFORM_HEIGHT = 30, PLATFORM_BUFFER = 12;

template <class... Colliders> void colliders(Entity& entity) { (entity.add<Colliders>(), ...); }

struct Prop {
    std::optional<Point> position = {}; // The default is the position of the art.
    std::optional<Rectangle> bounds = {};
    double mass = notGiven;
    double rebound = notGiven; // The restitution on rebound platforms: by default 0.7, or 0 for a box.
    // Replaces the PlatformReboundCollider and the SceneCollider: colliders<PlatformCollider, WaterCollider>.
    void (*colliders)(Entity&) = nullptr;
    std::optional<bool> addPlatform = {}; // Others can stand on it. This is the default for a box only.
    bool triggerPush = false;             // Whoever walks into a circle is flagged as pushing, as with any box.
    Ref<Motion> motion = {};              // The default falls under gravity.
    Ref<SceneObjectMotion> sceneObjectMotion = {};

    Ref<Container> container = {}; // The parent of art that is loaded from a file.
    Callback<Entity&> onLoaded = {};
};
Ref<Entity> create(DisplayObject* art, Group* group, Prop prop = {}); // Creates an object that rolls.
// Its motion is paused until the art has loaded.
Ref<Entity> create(const std::string& path, Group* group, Prop prop = {});
Ref<Entity> createBox(DisplayObject* art, Group* group, Prop prop = {}); // Creates a pushable object that slides.
Ref<Entity> createBox(const std::string& path, Group* group, Prop prop = {});

Ref<Entity> createCircle(DisplayObject* art, Group* group, Prop prop = {}); // Creates a pushable object that rolls.
Ref<Entity> createCircle(const std::string& path, Group* group, Prop prop = {});

} // namespace game::SceneObjectCreator
