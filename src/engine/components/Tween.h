#pragma once
#include "engine/engineNamespace.h"
#include "platform/data/Map.h"
#include "platform/tween/Tweening.h"
#include "vessa/Component.h"

namespace engine {

// The tweens of an entity. They stop while it sleeps or its group is paused.
//
//     entity->getOrAdd<Tween>()->to(spatial, 0.5, {{"y", 100}}, {.ease = Ease::QuadIn}, "rise");
class Tween : public Component {
public:
    Tween();

    // A name finds it again, also when it is over; a later one of that name takes it.
    Ref<Tweening> fromTo(Object* target, double seconds, const Targets& start, const Targets& end, TweenOptions = {},
                         const std::string& name = "");
    Ref<Tweening> to(Object* target, double seconds, const Targets& end, TweenOptions options = {},
                     const std::string& name = "") {
        return fromTo(target, seconds, {}, end, std::move(options), name);
    }
    Ref<Tweening> from(Object* target, double seconds, const Targets& start, TweenOptions options = {},
                       const std::string& name = "") {
        return fromTo(target, seconds, start, {}, std::move(options), name);
    }

    bool tweening() const { return !tweens.empty(); }
    Ref<Tweening> getTweenByName(const std::string& name) const;
    std::vector<Ref<Tweening>> getTweensByComponent(const Object* target) const;
    void updateTweenByName(const std::string& name, const Targets& end, bool resetDuration = false,
                           double delay = notGiven); // starts again when it is over
    bool removeTweenByName(const std::string& name); // wherever it is

    void pauseAllTweens(bool paused = true) { paused_ = paused; }
    void killAll(); // the names stay
    void destroy() override;
    void updateDelta(double seconds);

    std::vector<Ref<Tweening>> tweens; // in order of making

private:
    Map<Ref<Tweening>> named_;
    bool paused_ = false;
};

} // namespace engine
