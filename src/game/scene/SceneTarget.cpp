/*
 * Holds a scene as a class or as a finished instance, and puts off creating one from a class until
 * scene() is called.
 */
#include "game/scene/SceneTarget.h"

#include "game/scene/Scene.h"
#include "platform/data/classes.h"

namespace game {

SceneTarget::SceneTarget(const std::string& className) : class_(classNamed(className, Kind::Scene)) {}
// class_ is declared first, so the instance is read before it is moved from.
SceneTarget::SceneTarget(Ref<Scene> instance)
    : class_(instance ? &instance->exactClass() : nullptr), instance_(std::move(instance)) {}

std::string SceneTarget::name() const { return class_ ? qualifiedName(*class_) : ""; }

Ref<Scene> SceneTarget::scene() const {
    // A scene created below is not kept, so each further call creates another.
    if (instance_ || !class_) return instance_;
    const Ref<Object> object = create(*class_);
    return dynamic_cast<Scene*>(object.get());
}

} // namespace game
