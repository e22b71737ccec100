#pragma once
#include "engine/Manager.h"
#include "game/data/scene/SceneTarget.h"
#include "game/data/ui/ToolTipData.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/base/Loop.h"
#include "platform/display/Container.h"

#include <optional>

namespace engine {
class Group;
}

namespace game {

class DoorData;
class GameData;
class Scene;
class SceneData;
class SceneSound;

// Runs one scene at a time. The old scene fades out and is removed with everything in the engine; then the next one is
// created, loads behind the loading screen, and fades in. A request made meanwhile replaces the pending one. Game code
// normally goes through ShellApi.
class SceneManager : public Manager {
public:
    static constexpr double DEFAULT_SCENE_FADE_IN_TIME = 0.7, DEFAULT_SCENE_FADE_OUT_TIME = 0.5;
    static constexpr char LOADING_SCREEN_ID[] = "loadingScreen";

    SceneManager();
    void construct() override;

    void loadScene(const SceneTarget&, Arrival = {});
    void reloadScene();                    // Reloads the scene, with the player at its start position.
    Done fadeOutScene(bool remove = true); // With `remove`, also fades its sounds and removes it.
    void removeScene();
    void giveUp();      // Abandons the pending request and any scene that is still loading.
    void sceneFailed(); // Handles a scene that cannot be loaded by sending the player to the map.

    const Ref<Scene>& currentScene() const { return scene_; } // Null between two scenes.
    double secondsInScene() const;                            // Whole seconds since the scene became ready.
    Signal<Group&> sceneLoaded; // Dispatched when the scene is ready and starts to fade in.

    const Ref<GameData>& gameData() const { return gameData_; }
    void setGameData(Ref<GameData>); // Only the first call has an effect.

    // The last scene that saves its location, and the player's position in it.
    std::string previousScene, previousSceneDirection;
    double previousSceneX = notGiven, previousSceneY = notGiven;

    Map<Ref<DoorData>> connectingSceneDoors; // The last door's connections, which apply to the next scene's doors.
    ToolTipTable toolTipData;
    Class* loadingTransitionClass; // The ITransition shown while a scene loads; null shows none.

private:
    struct Request {
        SceneTarget scene;
        double x, y;
        std::string direction;
    };
    void rememberScene();
    void forgetPreviousScene() { previousScene.clear(); }
    void sceneRemoved();
    void next();

    void createScene();
    void showLoadingScreen();
    void watchLoading();
    void sceneReady(Group&);
    void placePlayer(const SceneData&);
    void closeLoadingScreen();

    std::optional<Request> pending_; // The request that has not been started yet.
    std::optional<Request> entry_;   // The request that led to the current scene.
    double fadeIn_ = DEFAULT_SCENE_FADE_IN_TIME, fadeOut_ = DEFAULT_SCENE_FADE_OUT_TIME;
    bool leaving_ = false; // The current scene is being removed.
    int64_t readySince_ = 0;
    int errorsBefore_ = 0, stalledSeconds_ = 0;
    Ref<Timer> watchdog_;       // Detects a load that has failed.
    bool filesRenewed_ = false; // The map's files, after it could not be made.

    Ref<Scene> scene_;
    Ref<Container> cameraContainer_;
    Ref<SceneSound> sound_;
    Ref<GameData> gameData_;
};

} // namespace game
