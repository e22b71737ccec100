/*
 * Builds four chains of three counters that differ in what puts them to sleep, and two buttons
 * that pause a group. Three chains belong to the scene and the fourth to a child group, so the two
 * buttons affect different counters. TimeCounterSystem adds up the waking time of each, and a
 * sleeping counter shows as a number that stands still.
 */
#include "game/scenes/examples/entitySleep/EntitySleep.h"

#include "engine/components/Sleep.h"
#include "game/scenes/examples/entitySleep/TimeCounterSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

void EntitySleep::loaded() {
    ExampleScene::loaded();
    const Ref<Group> child = addChildGroup(make<Group>());
    addCounters(*this, "counter1", Sleeps::OnPauseAndOffScreen);
    addCounters(*this, "counter2", Sleeps::OnPause);
    addCounters(*this, "counter3", Sleeps::Never);
    addCounters(*child, "counter4", Sleeps::OnPauseAndOffScreen);
    addSystem<TimeCounterSystem>();

    labelSize = 12;
    addPauseButton("togglePauseButton", "Toggle Pause", this);
    addPauseButton("toggleChildGroupPauseButton", "Toggle Child Group Pause", child);
}

// Only the top counter has a Sleep. The two below it inherit its state.
void EntitySleep::addCounters(Group& group, const std::string& name, Sleeps sleeps) {
    std::vector<Ref<Entity>> chain;
    // The paths go one level deeper each time, as in "counter1", "counter1.child" and
    // "counter1.child.child", and each entity is linked to the one before it.
    for (const std::string& path : {name, name + ".child", name + ".child.child"}) {
        const Ref<Entity> counter = EntityUtils::createSpatialEntity(&group, art(path));
        counter->add<TimeCounter>();
        if (!chain.empty()) EntityUtils::addParentChild(counter, chain.back());
        chain.push_back(counter);
    }
    // The second argument is true for OnPause and Never, and keeps the chain awake off screen.
    chain.front()->add<Sleep>(false, sleeps != Sleeps::OnPauseAndOffScreen);
    chain.front()->ignoreGroupPause = sleeps == Sleeps::Never;
}

void EntitySleep::addPauseButton(std::string_view name, std::string_view label, Group* group) {
    // The handler holds the group weakly, so that a button does not keep it alive.
    const Ref<Entity> entity = button(name, label, &EntitySleep::togglePause, Weak<Group>(group));
    entity->add<Sleep>(false, true);
    // A button that slept in the pause could not end it.
    entity->ignoreGroupPause = true;
}

void EntitySleep::togglePause(const Weak<Group>& group) { group->paused() ? group->unpause() : group->pause(); }

} // namespace game::examples
