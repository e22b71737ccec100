#pragma once
// Tweens that pause and end with their entity or group.
//
//     TweenUtils::entityTo<Spatial>(door, 0.5, {{"y", 300}}, {.ease = Ease::QuadIn, .done = {this, &Street::open}});

#include "engine/group/Group.h"
#include "platform/tween/Tweening.h"

namespace engine::TweenUtils {

// Starts a tween on the owner's Tween component. Returns null without a target.
Ref<Tweening> start(const Ref<Entity>& owner, Object* target, double seconds, const Targets& start, const Targets& end,
                    TweenOptions&&, const std::string& name);

// These tween the entity's component C to the given values, from them, or between two sets.
template <class C>
Ref<Tweening> entityTo(const Ref<Entity>& entity, double seconds, const Targets& end, TweenOptions options = {},
                       const std::string& name = "") {
    return start(entity, entity->get<C>(), seconds, {}, end, std::move(options), name);
}
template <class C>
Ref<Tweening> entityFrom(const Ref<Entity>& entity, double seconds, const Targets& from, TweenOptions options = {},
                         const std::string& name = "") {
    return start(entity, entity->get<C>(), seconds, from, {}, std::move(options), name);
}
template <class C>
Ref<Tweening> entityFromTo(const Ref<Entity>& entity, double seconds, const Targets& from, const Targets& end,
                           TweenOptions options = {}, const std::string& name = "") {
    return start(entity, entity->get<C>(), seconds, from, end, std::move(options), name);
}

// These tween any object for as long as the group runs.
inline Ref<Tweening> globalTo(Group* group, Object* target, double seconds, const Targets& end,
                              TweenOptions options = {}, const std::string& name = "") {
    return start(group->groupEntity(), target, seconds, {}, end, std::move(options), name);
}
inline Ref<Tweening> globalFrom(Group* group, Object* target, double seconds, const Targets& from,
                                TweenOptions options = {}, const std::string& name = "") {
    return start(group->groupEntity(), target, seconds, from, {}, std::move(options), name);
}
inline Ref<Tweening> globalFromTo(Group* group, Object* target, double seconds, const Targets& from, const Targets& end,
                                  TweenOptions options = {}, const std::string& name = "") {
    return start(group->groupEntity(), target, seconds, from, end, std::move(options), name);
}

} // namespace engine::TweenUtils
