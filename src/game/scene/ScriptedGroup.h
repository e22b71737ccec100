#pragma once
// The base of scenes, views and popups: the words in which all of them script what happens.

#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"
#include "game/scene/Character.h"

#include <map>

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

protected:
    // --- things: an entity by its id, or a clip of the art
    Thing thing(std::string_view id) const { return game::thing(this, id); }
    Thing clip(std::string_view name);
    // Returns a numbered series: clips("stone", 1, 3) are "stone1", "stone2" and "stone3".
    std::vector<Thing> clips(std::string_view prefix, int first, int last);
    Character character(std::string_view id) const { return Character(thing(id)); }
    Character player() const; // The avatar of the current scene.
    void remove(const Thing&);

    // --- island events
    bool stored(const std::string& event) const;
    void store(const std::string& event); // Saves the event in the profile and announces it.

    // Calls the method each time the event is announced. The method may take the event's name, then the name of a
    // removed event: stored events are announced again when another one is removed. So test `stored` rather than assume
    // that the event has just happened.
    template <class S, class R, class... P, class... B>
    void on(const std::string& event, R (S::*method)(P...), B... bound) {
        signalFor(event).add(static_cast<S*>(this), method, std::move(bound)...);
    }

    // --- the player's items on this island
    bool has(const std::string& item) const;
    Done give(const std::string& item); // Completes when the player has closed the item's card.
    void take(const std::string& item);

    // --- time, input and popups
    Done wait(double seconds);        // Counts the group's time, which stops while it is paused.
    void lockInput(bool lock = true); // Blocks all pointer input.

    // Returns the container in which `clip` looks for that name.
    virtual Ref<Container> artHolding(std::string_view name) const;
    // Gives a new popup its container and its parent.
    virtual void openGroup(const Ref<DisplayGroup>& group);

private:
    using EventSignal = Signal<const std::string&, const std::string&>;
    EventSignal& signalFor(const std::string& event);
    void eventTriggered(const std::string& event, bool makeCurrent, bool init, const std::string& removedEvent);
    std::map<std::string, EventSignal, std::less<>> eventSignals_;
};

} // namespace game
