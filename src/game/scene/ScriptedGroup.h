#pragma once
// The base of scenes, views and popups: the words in which all of them script what happens.

#include "engine/group/DisplayGroup.h"
#include "game/data/scene/SceneTarget.h"
#include "game/gameNamespace.h"
#include "game/scene/Character.h"
#include "game/util/ScopedLock.h"
#include "platform/base/random.h"
#include "platform/data/Kind.h"

#include <map>

namespace platform {
class DisplayObject;
class TextField;
} // namespace platform

namespace game {

class ScriptedGroup : public DisplayGroup {
public:
    using DisplayGroup::DisplayGroup;
    using DisplayGroup::remove;

    // Creates a popup from the arguments and opens it over this group: await(open<Quiz>()->removed).
    template <class P, class... A> Ref<P> open(A&&... arguments) {
        const Ref<P> popup = make<P>(std::forward<A>(arguments)...);
        openGroup(popup);
        return popup;
    }

    // The words are public, so that further ones can be free functions in headers by subject (staging.h, giving.h).

    // --- things: an entity by its id, or a clip of the art
    Thing thing(std::string_view id) const { return game::thing(this, id); }
    Thing clip(std::string_view name); // Warns if there is no such clip.
    bool hasClip(std::string_view name) const;
    // Returns a numbered series: clips("stone", 1, 3) are "stone1", "stone2" and "stone3".
    std::vector<Thing> clips(std::string_view prefix, int first, int last);
    Character character(std::string_view id) const { return Character(thing(id)); }
    Character player() const; // The avatar of the current scene.
    // Shows new art on that layer, by default the one that holds the scene's clips. Art that lies somewhere stays
    // there.
    Thing addArt(DisplayObject* art, Container* layer = nullptr);
    void remove(const Thing&);
    // Turns a clip of the art into a button: button("answer2", &Quiz::answer, 2)
    template <class V, class R, class... P, class... B>
    Thing button(std::string_view clip, R (V::*onClick)(P...), B... bound) {
        return button(clip, Callback<Entity&>(static_cast<V*>(this), onClick, std::move(bound)...));
    }
    Thing button(std::string_view clip, Callback<Entity&> onClick = {});
    // Returns a text field of the art. A missing one is logged, and a field that is not on screen stands in for it.
    Ref<TextField> field(std::string_view path) const;

    // --- island events
    bool stored(const std::string& event) const;
    void store(const std::string& event);    // Saves the event in the profile and announces it.
    void announce(const std::string& event); // Announces the event without saving it.
    Done event(const std::string& name);     // Completes the next time the event happens: await(event("right")).

    // Calls the method each time the event is announced. The method may take the event's name, or what the star of a
    // pattern stands for:
    //
    //     on("follow_me_*", &Camp::follow); // Story follow(std::string scout)
    //
    // If the method is a story, the event is ignored while its story runs. Stored events are announced again when
    // another one is removed, whose name the method may take as well. So test `stored` rather than assume that the
    // event has just happened.
    template <class S, class R, class... P, class... B>
    void on(const std::string& event, R (S::*method)(P...), B... bound) {
        if constexpr (std::is_same_v<R, Story>) onStory(event, method, std::move(bound)...);
        else signalFor(event).add(static_cast<S*>(this), method, std::move(bound)...);
    }

    // Runs the story from the first event until the second is stored. A player who left in between finds it running.
    //
    //     task("gotItem_camera", FOUND_MILLIE, &Mall::revealMillie);
    template <class S> void task(const std::string& from, const std::string& until, Story (S::*story)()) {
        const auto begin = [this](const std::string&, const std::string&, Story (S::*&story)(), std::string& until,
                                  Done& running) {
            if (!running.isOver() || stored(until)) return;
            running = Done(); // The story may announce the event again before its first await.
            running = (static_cast<S&>(*this).*story)();
        };
        signalFor(from).add(this, begin, story, until, Done::already());
        if (stored(from) && !stored(until)) announce(from);
    }

    // --- the player's items on this island
    bool has(const std::string& item) const;
    Done give(const std::string& item); // Completes when the player has closed the item's card.
    void take(const std::string& item);

    void hush(); // Removes all word balloons.

    // --- sound. These complete when the sound has ended, was stopped, or turns out to be missing.
    Done sound(const std::string& path); // Plays a file below "sound/": sound("effects/bells_01.mp3").
    Done speak(const std::string& path); // Plays a file below the speech folder of the player's language.

    // Takes the player to another scene: await(goTo<Street>({.x = 300})). A story that awaits it ends there, with its
    // locks. It only goes on if there is no such scene.
    template <class S> Done goTo(Arrival arrival = {}) {
        static_assert(S::classKind == Kind::Scene);
        return goTo(&classOf<S>, std::move(arrival));
    }
    Done goTo(const SceneTarget& scene, Arrival arrival = {});

    // --- time, input and popups
    Done wait(double seconds);        // Counts the group's time, which stops while it is paused.
    void lockInput(bool lock = true); // Blocks all pointer input.
    ScopedLock blockInput();          // Does the same until the lock is released. Locks may overlap.

protected:
    // Returns the container in which `clip` looks for that name.
    virtual Ref<Container> artHolding(std::string_view name) const;
    // Gives a new popup its container and its parent.
    virtual void openGroup(const Ref<DisplayGroup>& group);

private:
    template <class S, class... P, class... B>
    void onStory(const std::string& event, Story (S::*method)(P...), B... bound) {
        using Method = decltype(method);
        const auto start = [this](const std::string& name, const std::string& removedEvent, Method& method,
                                  std::map<std::string, Done>& stories,
                                  typename platform::detail::Stored<B>::Type&... bound) {
            Done& running = stories.try_emplace(name, Done::already()).first->second;
            if (!running.isOver()) return;
            running = Done(); // The story may announce the event again before its first await.
            S& self = static_cast<S&>(*this);
            if constexpr (sizeof...(P) == sizeof...(B)) running = (self.*method)(bound...);
            else if constexpr (sizeof...(P) == sizeof...(B) + 1) running = (self.*method)(name, bound...);
            else running = (self.*method)(name, removedEvent, bound...);
        };
        signalFor(event).add(this, start, method, std::map<std::string, Done>(), std::move(bound)...);
    }

    using EventSignal = Signal<const std::string&, const std::string&>;
    EventSignal& signalFor(const std::string& event);
    void eventTriggered(const std::string& event, bool makeCurrent, bool init, const std::string& removedEvent);
    std::map<std::string, EventSignal, std::less<>> eventSignals_;
    std::map<std::string, std::vector<Done>> awaitedEvents_;
};

} // namespace game
