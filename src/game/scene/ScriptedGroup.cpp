#include "game/scene/ScriptedGroup.h"

#include "engine/ShellApi.h"
#include "game/util/SceneUtil.h"

namespace game {

Ref<Container> ScriptedGroup::artHolding(std::string_view) const { return groupContainer; }

void ScriptedGroup::openGroup(const Ref<DisplayGroup>& group) {
    group->container = groupContainer;
    addChildGroup(group);
}

Character ScriptedGroup::player() const { return {shellApi->player, "player"}; }

Thing ScriptedGroup::clip(std::string_view name) { return game::clip(this, artHolding(name), name); }

std::vector<Thing> ScriptedGroup::clips(std::string_view prefix, int first, int last) {
    std::vector<Thing> series;
    for (int number = first; number <= last; ++number)
        series.push_back(clip(std::string(prefix) + std::to_string(number)));
    return series;
}

void ScriptedGroup::remove(const Thing& thing) {
    if (thing) removeEntity(thing);
}

bool ScriptedGroup::stored(const std::string& event) const { return shellApi->checkEvent(event); }
void ScriptedGroup::store(const std::string& event) { shellApi->triggerEvent(event, true); }

ScriptedGroup::EventSignal& ScriptedGroup::signalFor(const std::string& event) {
    shellApi->eventTriggered().add(this, &ScriptedGroup::eventTriggered);
    return eventSignals_[event];
}

void ScriptedGroup::eventTriggered(const std::string& event, bool, bool, const std::string& removedEvent) {
    if (const auto found = eventSignals_.find(event); found != eventSignals_.end())
        found->second.dispatch(event, removedEvent);
}

bool ScriptedGroup::has(const std::string& item) const { return shellApi->checkHasItem(item); }
Done ScriptedGroup::give(const std::string& item) {
    return shellApi->getItem(item) ? shellApi->showItem(item) : Done::already();
}
void ScriptedGroup::take(const std::string& item) { shellApi->removeItem(item); }

void ScriptedGroup::lockInput(bool lock) { SceneUtil::lockInput(this, lock); }
Done ScriptedGroup::wait(double seconds) {
    const Done done;
    SceneUtil::delay(this, seconds, done.finisher());
    return done;
}

} // namespace game
