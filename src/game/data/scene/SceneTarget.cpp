#include "game/data/scene/SceneTarget.h"

#include "platform/data/classes.h"

namespace game {

SceneTarget::SceneTarget(const std::string& className) : class_(classNamed(className, Kind::Scene)) {}
SceneTarget::SceneTarget(Ref<Object> instance)
    : class_(instance ? &instance->exactClass() : nullptr), instance_(std::move(instance)) {}

std::string SceneTarget::name() const { return class_ ? qualifiedName(*class_) : ""; }

Ref<Object> SceneTarget::scene() const { return instance_ || !class_ ? instance_ : create(*class_); }

} // namespace game
