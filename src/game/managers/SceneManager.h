#pragma once
#include "engine/Manager.h"
#include "game/data/ui/ToolTipData.h"
#include "game/gameNamespace.h"
#include "game/scene/SceneTarget.h"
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
class SceneData;
class SceneSound;

// Shows one scene at a time. The old one fades out and goes, with all that is in the engine; then the next one is made,
// loads behind its loading screen, and fades in when it is ready. Whoever asks for a scene meanwhile gets it in place
// of the one that was on its way. The game asks through the facade.
class SceneManager : public Manager {
public:
    static constexpr double DEFAULT_SCENE_FADE_IN_TIME = 0.7, DEFAULT_SCENE_FADE_OUT_TIME = 0.5;
    static constexpr char LOADING_SCREEN_ID[] = "loadingScreen";

    SceneManager();

    void loadScene(const SceneTarget&, Arrival = {});
    void reloadScene();                    // the player stands where he first stood in it
    Done fadeOutScene(bool remove = true); // and lets it go, with its sounds
    void removeScene();
    void giveUp();      // what is on its way comes no more
    void sceneFailed(); // it can't be made: the player goes to the map instead

    const Ref<Scene>& currentScene() const { return scene_; } // none between two of them
    double secondsInScene() const;                            // since it was ready
    Signal<Group&> sceneLoaded;                               // it is ready and begins to show

    const Ref<GameData>& gameData() const { return gameData_; }
    void setGameData(Ref<GameData>); // the first one stays

    // The way back to the last scene that can be come back to.
    std::string previousScene, previousSceneDirection;
    double previousSceneX = notGiven, previousSceneY = notGiven;

    Map<Ref<DoorData>> connectingSceneDoors; // of the door that was used, for the doors of the next scene
    ToolTipTable toolTipData;
    Class* loadingTransitionClass; // an ITransition, for when a scene loads; none: nothing is shown

private:
    struct Entry {
        SceneTarget scene;
        double x, y;
        std::string direction;
    };
    void rememberScene();
    void sceneRemoved();
    void next();

    void createScene();
    void showLoadingScreen();
    void lookAfterLoading();
    void sceneReady(Group&);
    void placePlayer(const SceneData&);
    void closeLoadingScreen();

    std::optional<Entry> asked_; // and not begun
    std::optional<Entry> entry_; // into the scene that is there
    double fadeIn_ = DEFAULT_SCENE_FADE_IN_TIME, fadeOut_ = DEFAULT_SCENE_FADE_OUT_TIME;
    bool leaving_ = false; // the scene is on its way out
    int64_t readySince_ = 0;
    int errorsBefore_ = 0;
    Ref<Timer> loading_; // looks after it

    Ref<Scene> scene_;
    Ref<Container> cameraContainer_;
    Ref<SceneSound> sound_;
    Ref<GameData> gameData_;
};

} // namespace game
