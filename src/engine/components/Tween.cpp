/*
 * Holds the tweens of an entity and advances them. The list contains what updateDelta still has to
 * process, while the name map is separate: a finished tween leaves the list but can still be found
 * by name, and updateTweenByName puts it back.
 */
#include "engine/components/Tween.h"

#include "engine/components/componentRegistry.h"
#include "platform/base/Error.h"

#include <algorithm>
#include <cmath>

namespace engine {

Tween::Tween() { registerComponents(); }

Ref<Tweening> Tween::fromTo(Object* target, double seconds, const Targets& start, const Targets& end,
                            TweenOptions options, const std::string& name) {
    Ref<Tweening> tween = Tweening::fromTo(target, seconds, start, end, std::move(options));
    tweens.push_back(tween);
    // An earlier tween of this name is not stopped; it runs on in the list, out of reach of the
    // name methods.
    if (!name.empty()) named_[name] = tween;
    return tween;
}

Ref<Tweening> Tween::getTweenByName(const std::string& name) const {
    const Ref<Tweening>* tween = named_.find(name);
    return tween ? *tween : nullptr;
}

std::vector<Ref<Tweening>> Tween::getTweensByComponent(const Object* target) const {
    std::vector<Ref<Tweening>> found;
    std::copy_if(tweens.begin(), tweens.end(), std::back_inserter(found),
                 [&](auto& tween) { return tween->target() == target; });
    return found;
}

void Tween::updateTweenByName(const std::string& name, const Targets& end, bool resetDuration, double delay) {
    Ref<Tweening> tween = getTweenByName(name);
    if (!tween) return;
    tween->updateTo(end, resetDuration);
    if (std::find(tweens.begin(), tweens.end(), tween) == tweens.end()) tweens.push_back(tween);
    if (!std::isnan(delay)) tween->setDelay(delay);
}

bool Tween::removeTweenByName(const std::string& name) {
    Ref<Tweening> tween = getTweenByName(name);
    if (!tween) return false;
    named_.erase(name);
    std::erase(tweens, tween);
    tween->kill();
    return true;
}

void Tween::killAll() {
    // The member is emptied before the first kill, so the loop runs over a list that nothing else
    // can change.
    for (auto& tween : std::exchange(tweens, {})) tween->kill();
}

void Tween::destroy() {
    killAll();
    named_.clear();
}

// Callbacks may add, kill and name tweens, and remove the entity.
void Tween::updateDelta(double seconds) {
    if (paused_ || tweens.empty()) return;
    // A copy keeps the loop valid when callbacks change the list; tweens they add wait for the
    // next update.
    for (auto& tween : std::vector(tweens)) {
        // Progress is checked before advancing, so a finished tween stays listed, and tweening()
        // true, until the next update.
        if (tween->totalProgress() >= 1) std::erase(tweens, tween);
        else runTurn([&] { tween->advance(seconds); });
    }
}

} // namespace engine
