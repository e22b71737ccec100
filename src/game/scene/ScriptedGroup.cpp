/*
 * Carries out the words that scenes and popups script with. Many pass a request on to the shell or
 * a utility, and those that take time return a Done for a story to await. Events take a longer
 * path: listeners are kept in eventSignals_ and single waits in awaitedEvents_, and
 * eventTriggered() serves both when the shell announces something. Clips are looked up through
 * artHolding() and popups opened through openGroup(), so a subclass can redirect either.
 */
#include "game/scene/ScriptedGroup.h"

#include "engine/ShellApi.h"
#include "engine/managers/SoundManager.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/dialog/characterDialog.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game {

Ref<Container> ScriptedGroup::artHolding(std::string_view) const { return groupContainer; }

// The container is set first, so that the popup already has it when it joins this group.
void ScriptedGroup::openGroup(const Ref<DisplayGroup>& group) {
    group->container = groupContainer;
    addChildGroup(group);
}

Character ScriptedGroup::player() const { return {shellApi->player, "player"}; }

Thing ScriptedGroup::clip(std::string_view name) { return game::clip(this, artHolding(name), name); }

bool ScriptedGroup::hasClip(std::string_view name) const { return artHolding(name)->child<Container>(name); }

std::vector<Thing> ScriptedGroup::clips(std::string_view prefix, int first, int last) {
    assert(first <= last);
    std::vector<Thing> series;
    // A missing clip still takes its place as an empty Thing, so series[i] is always number first
    // + i: with first 3, series[0] is number 3.
    for (int number = first; number <= last; ++number)
        series.push_back(clip(std::string(prefix) + std::to_string(number)));
    return series;
}

Thing ScriptedGroup::addArt(DisplayObject* art, Container* layer) {
    const bool liesSomewhere = art && art->parent();
    // A given layer wins even if the art already has a parent. Without one, art that has a parent
    // gets no holder and stays where it is, and loose art goes to the default container.
    const Ref<Container> holder = layer ? Ref<Container>(layer) : liesSomewhere ? nullptr : artHolding("");
    const Ref<Entity> entity = EntityUtils::createSpatialEntity(this, art, holder);
    // Art with a single frame needs no timeline. Other clips get one that stands still until
    // play() is called.
    if (auto* clip = dynamic_cast<Clip*>(art); clip && clip->totalFrames() > 1)
        TimelineUtils::convertClip(clip, {.group = this, .entity = entity, .play = false});
    return entity;
}

void ScriptedGroup::remove(const Thing& thing) {
    if (thing) removeEntity(thing);
}

Thing ScriptedGroup::button(std::string_view clip, Callback<Entity&> onClick) {
    const Ref<Clip> art = artHolding(clip)->child<Clip>(clip);
    if (!art) warning("no clip \"{}\"", clip);
    return {ButtonCreator::createButtonEntity(art, this, std::move(onClick), {.isStatic = false}), clip};
}

Ref<TextField> ScriptedGroup::field(std::string_view path) const {
    if (const Ref<TextField> found = artHolding(path)->child<TextField>(path)) return found;
    warning("no text field \"{}\"", path);
    return make<TextField>();
}

bool ScriptedGroup::stored(const std::string& event) const { return shellApi->checkEvent(event); }
void ScriptedGroup::store(const std::string& event) {
    assert(!event.empty());
    shellApi->triggerEvent(event, true);
}
void ScriptedGroup::announce(const std::string& event) {
    assert(!event.empty());
    shellApi->triggerEvent(event);
}

Done ScriptedGroup::event(const std::string& name) {
    assert(!name.empty());
    // The group begins to listen to the shell only here or in signalFor(), when something first
    // asks for an event.
    shellApi->eventTriggered().add(this, &ScriptedGroup::eventTriggered);
    // Each call adds its own Done, so several stories can wait for one event. The name is compared
    // literally: a star has no meaning here, unlike in on().
    return awaitedEvents_[name].emplace_back();
}

ScriptedGroup::EventSignal& ScriptedGroup::signalFor(const std::string& event) {
    assert(!event.empty());
    shellApi->eventTriggered().add(this, &ScriptedGroup::eventTriggered);
    return eventSignals_[event];
}

// Returns what a listener hears of the event: all of it, or what the pattern's star stands for.
static std::optional<std::string> heard(std::string_view pattern, const std::string& event) {
    // For "follow_me_*" the event "follow_me_2" gives "2", and "follow_me_" gives an empty string,
    // which still counts as heard. Without a star only the identical name matches.
    if (!pattern.ends_with('*')) return event == pattern ? std::optional(event) : std::nullopt;
    pattern.remove_suffix(1);
    return event.starts_with(pattern) ? std::optional(event.substr(pattern.size())) : std::nullopt;
}

void ScriptedGroup::eventTriggered(const std::string& event, bool, bool, const std::string& removedEvent) {
    // Taken out first, so that a wait that a handler starts is for the next occurrence.
    std::vector<Done> waits;
    // When an event is announced again because another was removed, the waits stay in place, since
    // it has not happened anew. The listeners below do hear of it.
    if (const auto found = awaitedEvents_.find(event); found != awaitedEvents_.end() && removedEvent.empty())
        waits.swap(found->second);
    // A handler may call on() during this loop, as inserting into a std::map leaves its iterators
    // valid. Listeners run before the waiting stories continue.
    for (auto& [pattern, signal] : eventSignals_)
        if (const auto name = heard(pattern, event)) signal.dispatch(*name, removedEvent);
    for (const Done& wait : waits) wait.finish();
}

bool ScriptedGroup::has(const std::string& item) const { return shellApi->checkHasItem(item); }
Done ScriptedGroup::give(const std::string& item) {
    // If getItem() returns false, no card is shown and the story goes on without a pause.
    return shellApi->getItem(item) ? shellApi->showItem(item) : Done::already();
}
void ScriptedGroup::take(const std::string& item) { shellApi->removeItem(item); }

void ScriptedGroup::hush() { EntityUtils::removeAllWordBalloons(this); }

Done ScriptedGroup::sound(const std::string& path) {
    // The listener keeps the guard after this method returns. If the sound is dropped without
    // reporting its end, the guard goes with it and completes the wait.
    const auto guard = make<DoneGuard>();
    AudioUtils::play(this, path)->complete.addOnce(guard->finisher());
    return guard->done;
}

Done ScriptedGroup::speak(const std::string& path) {
    return sound(SoundManager::SPEECH_PATH + shellApi->preferredLanguage() + '/' + path);
}

Done ScriptedGroup::goTo(const SceneTarget& scene, Arrival arrival) {
    const Done stays;
    // Replaces any onFailure that the caller has put into `arrival`. Nothing else finishes
    // `stays`, so a successful change of scene leaves it open.
    arrival.onFailure = stays.finisher();
    shellApi->loadScene(scene, std::move(arrival));
    return stays;
}

void ScriptedGroup::lockInput(bool lock) { SceneUtil::lockInput(this, lock); }

ScopedLock ScriptedGroup::blockInput() { return SceneUtil::blockInput(this); }

Done ScriptedGroup::wait(double seconds) {
    assert(seconds >= 0);
    const Done done;
    SceneUtil::delay(this, seconds, done.finisher());
    return done;
}

} // namespace game
