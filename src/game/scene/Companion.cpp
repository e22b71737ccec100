/*
 * Lets one person at a time follow the player: `bring` stops the last one with `stay` and passes
 * him to `sendHome` first.
 */
#include "game/scene/Companion.h"

#include "game/scene/Scene.h"
#include "game/scene/tapping.h"

namespace game {

void Companion::bring(const Character& person, Point distance) {
    const Ref<Scene> scene = sceneOf(person);
    if (!scene || person.name() == person_.name()) return;
    if (const Character last = stay()) sendHome(last);
    person_ = person;
    // `emplace` keeps an earlier entry, so his home remains where he first stood.
    homes_.emplace(person.name(), Place(person));
    setTappable(person, false);
    person.follow(scene->player(), distance);
}

Character Companion::stay() {
    const Character person = std::exchange(person_, {});
    if (person) person.stopFollowing();
    return person;
}

void Companion::sendHome(const Character& person) {
    // Throws for somebody who was never brought.
    const Point home = homes_.at(person.name());
    if (goHome_) return goHome_(person, home);
    setTappable(person);
    person.walkTo(home);
}

} // namespace game
