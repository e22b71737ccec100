#pragma once
#include "game/scene/Doorway.h"
#include "game/scene/Scene.h"

namespace game {

class AudioGroup;
class SceneDataManager;

// The template of every playable scene. It reads "scene.xml" and the files listed there, adds a group for each feature
// that those files call for, and calls `loaded` once, when the camera has settled and the items are in place. Every
// file but "scene.xml" is optional. A subclass overrides a step and calls the base's:
//
//     void Harbour::loaded() {
//         PlatformerGameScene::loaded();
//         door("ferry").opensAfter("has_ticket", this, &Harbour::refuse);
//     }
class GameScene : public Scene {
public:
    GameScene();
    ~GameScene() override;

    void load() override;
    void loaded() override;
    void resize(double width, double height) override;
    void destroy() override;

    double initialScale = 1; // The camera's scale at the start. It is raised until the limits fill the viewport.
    double minCameraScale = 1;
    std::string defaultCursor = "target";
    bool showHits = false;  // Draws the hits and the sampled points, for developers.
    Ref<Container> uiLayer; // A layer above all others that moves with the scene, for word balloons and tooltips.

    const Ref<SceneDataManager>& sceneDataManager() const { return sceneDataManager_; }

protected:
    Doorway door(std::string_view id) const { return {getEntityById(id), id}; }

    // Builds the scene by running the steps below, in their order.
    virtual void addGroups();

    virtual Ref<AudioGroup> addAudio(); // Returns null if the scene has no sound list.
    virtual void addCamera();
    virtual void addCollisions(AudioGroup* audioGroup);
    virtual void addCharacters(); // It must lead to one call of `allCharactersLoaded`.
    virtual void addCharacterDialog(Container* balloonContainer);
    virtual void addDoors(AudioGroup* audioGroup, const Xml& doors = {}); // The default is the scene's "doors.xml".
    virtual void addItems(); // It must lead to one call of `allItemsLoaded`.
    virtual void addPhotos();
    virtual void addBaseSystems();

    virtual void allCharactersLoaded();
    virtual void allItemsLoaded();
    virtual void addSleep();

    // Makes the camera jump to the entity and follow it, and lets the pointer steer it.
    virtual void setTarget(const Ref<Entity>& entity);

private:
    void cameraReady();
    void finishLoading();

    Ref<SceneDataManager> sceneDataManager_;
    bool allItemsLoaded_ = false, waitingOnCameraUpdate_ = true, loadingFinished_ = false;
};

} // namespace game
