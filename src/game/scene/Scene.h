#pragma once
// A place of the game. From back to front: its container with the group's layer, the overlay, and the black cover
// through which it comes and goes. It says what happens there:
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

    Ref<SceneData> sceneData; // what its "scene.xml" says
    Ref<Container> overlayContainer, transitionContainer;
    Ref<ScreenEffects> screenEffects; // on the cover, which is black until somebody fades it
    Ref<IslandEvents> events() const;

    // The scene manager calls init, then load; `loaded` ends with the base's, which lets the player in.
    void init(Container* = nullptr) override; // which lies in another one: the two layers above go there
    void destroy() override;
    Ref<Container> hitContainer() const; // the layer in which things can be touched, if there is one

protected:
    // --- things: an entity by its id, or a clip of the art
    Thing thing(std::string_view id) const { return game::thing(this, id); }
    Thing clip(std::string_view name);
    void remove(const Thing&);

    // --- what happened on the island
    bool stored(const std::string& event) const;
    void store(const std::string& event); // for good, and tells everybody

    // Each time that event is announced. The listener may take its name, then the event whose removal is the reason:
    // what is stored is announced again when something else was taken back. Ask what is stored, not what has just
    // happened.
    template <class S, class R, class... P, class... B>
    void on(const std::string& event, R (S::*deed)(P...), B... bound) {
        hear(event).add(static_cast<S*>(this), deed, std::move(bound)...);
    }

    // --- what the player holds, of the island's items
    bool has(const std::string& item) const;
    Done give(const std::string& item); // over when he has closed its card
    void take(const std::string& item);

    // --- time, the view, and what comes over the scene
    Done wait(double seconds);        // of the scene's own time
    void lockInput(bool lock = true); // nobody hears the pointer
    void lookAt(const Thing&);        // wherever it goes
    void lookAt(Point);
    template <class P> Ref<P> open() { return addChildGroup(make<P>(overlayContainer)); }

private:
    void removeLayers();
    using Heard = Signal<const std::string&, const std::string&>;
    Heard& hear(const std::string& event);
    void eventTriggered(const std::string& event, bool makeCurrent, bool init, const std::string& removedEvent);
    std::map<std::string, Heard, std::less<>> heard_;
};

} // namespace game
