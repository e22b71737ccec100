#pragma once
#include "engine/engineNamespace.h"
#include "platform/data/Map.h"
#include "platform/tween/Tweening.h"
#include "vessa/Component.h"

namespace engine {

// An entity's tweens. They pause while it sleeps or its group is paused.
//
//     entity->getOrAdd<Tween>()->to(spatial, 0.5, {{"y", 100}}, {.ease = Ease::QuadIn}, "rise");
class Tween : public Component {
public:
    Tween();

    // A named tween can be looked up even after it has finished. A later tween of the same name replaces the entry.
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
    // Changes the end values of a named tween, restarting it if it has finished.
    void updateTweenByName(const std::string& name, const Targets& end, bool resetDuration = false,
                           double delay = notGiven);
    bool removeTweenByName(const std::string& name); // Stops the tween at its current values.

    void pauseAllTweens(bool paused = true) { paused_ = paused; }
    void killAll(); // Stops all tweens but keeps their names.
    void destroy() override;
    void updateDelta(double seconds);

    std::vector<Ref<Tweening>> tweens; // In order of creation.

private:
    Map<Ref<Tweening>> named_;
    bool paused_ = false;
};

} // namespace engine
