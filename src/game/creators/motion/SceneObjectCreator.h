#pragma once
// The loose things of a scene: balls, crates, whatever falls, bounces, rolls and can be pushed.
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

struct Prop {
    std::optional<Point> position = {}; // else where its art stands
    std::optional<Rectangle> bounds = {};
    double mass = notGiven;
    Ref<Motion> motion = {}; // else it falls
    Ref<SceneObjectMotion> sceneObjectMotion = {};

    Ref<Container> container = {}; // of art that is loaded
    Callback<Entity&> onLoaded = {};
};
Ref<Entity> create(DisplayObject*, Group*, Prop = {});          // a ball
Ref<Entity> create(const std::string& path, Group*, Prop = {}); // it rests until its art has come
Ref<Entity> createBox(DisplayObject*, Group*, Prop = {});       // slides instead of rolling
Ref<Entity> createBox(const std::string& path, Group*, Prop = {});

} // namespace game::SceneObjectCreator
