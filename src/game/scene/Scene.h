#pragma once
// One location of the game. Its layers are, from back to front: the container with the group's own layer, the overlay,
// and the black cover used for transitions. A subclass scripts what happens there:
//
//     void Harbour::loaded() {
//         on("ship_arrived", &Harbour::unload);
//         if (stored("has_cargo")) clip("crane").play();
//         Scene::loaded();
//     }
//
//     Story Harbour::unload() {
//         await(clip("crane").play("swing"));
//         await(wait(0.5));
//         store("has_cargo");
//     }

#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"
#include "game/scene/Thing.h"
#include "platform/data/Kind.h"

#include <map>

namespace engine {
class ScreenEffects;
}
namespace game {
class IslandEvents;
class SceneData;
} // namespace game

namespace game {

class Scene : public DisplayGroup {
public:
    using DisplayGroup::DisplayGroup;
    using DisplayGroup::remove;
    ~Scene() override;
    static constexpr Kind classKind = Kind::Scene;

    Ref<SceneData> sceneData; // The contents of its "scene.xml".
    Ref<Container> overlayContainer, transitionContainer;
    Ref<ScreenEffects> screenEffects; // Fades the cover, which starts out black.
    Ref<IslandEvents> events() const;

    // The scene manager calls `init`, then `load`. An override of `loaded` must call the base's, which lets the player
    // in. The container must have a parent, which receives the overlay and the cover.
    void init(Container* parentContainer = nullptr) override;
    void destroy() override;
    Ref<Container> hitContainer() const; // Returns the layer with the hits and interactive clips, or null.

protected:
    // --- things: an entity by its id, or a clip of the art
    Thing thing(std::string_view id) const { return game::thing(this, id); }
    Thing clip(std::string_view name);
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

    // --- time, input, camera and popups
    Done wait(double seconds);        // Counts scene time, which stops while the scene is paused.
    void lockInput(bool lock = true); // Blocks all pointer input.
    void lookAt(const Thing&);        // Makes the camera follow the thing.
    void lookAt(Point);
    template <class P> Ref<P> open() { return addChildGroup(make<P>(overlayContainer)); }

private:
    void removeLayers();
    using EventSignal = Signal<const std::string&, const std::string&>;
    EventSignal& signalFor(const std::string& event);
    void eventTriggered(const std::string& event, bool makeCurrent, bool init, const std::string& removedEvent);
    std::map<std::string, EventSignal, std::less<>> eventSignals_;
};

} // namespace game
