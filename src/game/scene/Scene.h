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

#include "game/scene/ScriptedGroup.h"
#include "platform/data/Kind.h"

namespace engine {
class ScreenEffects;
class Spatial;
} // namespace engine
namespace game {
class IslandEvents;
class SceneData;
} // namespace game

namespace game {

class Scene : public ScriptedGroup {
public:
    using ScriptedGroup::ScriptedGroup;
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

    void lookAt(const Thing&); // Makes the camera follow the thing, once no lock holds it.
    void lookAt(Point);        // Likewise for a place.

    Done fadeOut(double seconds = 1); // To black.
    Done fadeIn(double seconds = 1);
    // Returns a speaker without a body, who says the lines of that id: a voice, or a figure that is drawn into the art.
    Character speaker(const std::string& id, const Place& place);

    // Takes the avatar and all input away from the player until the lock is released. Locks may overlap.
    ScopedLock lockControls();
    // Like lockControls(), but the player can still tap things and choose answers.
    ScopedLock lockAvatar();
    // Makes the camera follow the thing until the lock is released, and then return to its previous target.
    ScopedLock lockCamera(const Thing& target);
    ScopedLock lockCamera(Point place); // Likewise shows a place.
    // Ignores taps on what the player would walk up to. He himself stays free, and so do popups.
    ScopedLock blockApproaches();
    bool approachesBlocked() const { return approachBlocks_ > 0; }

protected:
    Ref<Container> artHolding(std::string_view name) const override;
    void openGroup(const Ref<DisplayGroup>& group) override;

private:
    void removeLayers();
    void releaseAvatar();
    ScopedLock holdCamera(const Ref<Entity>& target);
    void releaseCamera(const Ref<Spatial>& target);
    void releaseApproaches() { --approachBlocks_; }

    int avatarLocks_ = 0, approachBlocks_ = 0;
    std::vector<Ref<Spatial>> cameraTargets_; // The camera's own target, followed by one for each lock.
};

Ref<Scene> sceneOf(const Thing& thing); // Null if the thing is missing or in a popup.

} // namespace game
