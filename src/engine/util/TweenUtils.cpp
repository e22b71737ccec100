/*
 * Starts a tween through its owner's Tween component, adding that component when it is missing.
 */
#include "engine/util/TweenUtils.h"

#include "engine/components/Tween.h"
#include "engine/group/OwningGroup.h"
#include "engine/systems/TweenSystem.h"
#include "platform/base/trace.h"

namespace engine::TweenUtils {

Ref<Tweening> start(const Ref<Entity>& owner, Object* target, double seconds, const Targets& start, const Targets& end,
                    TweenOptions&& options, const std::string& name) {
    Tween* tweens = owner->getOrAdd<Tween>();
    runFor<TweenSystem>(owner);
    // The component and system are set up before this check, so a null target still leaves them on
    // the owner.
    if (target) return tweens->fromTo(target, seconds, start, end, std::move(options), name);
    trace("Error :: to : entity did not have component");
    return nullptr;
}

} // namespace engine::TweenUtils
