#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Callback.h"
#include "platform/data/numbers.h"

#include <string>

namespace game {

class Scene;

// A scene to go to: the class that data or code names, or one that is made already.
//
//     shellApi->loadScene("game.scenes.family.street.Street", {.x = 300, .direction = "left"});
class SceneTarget {
public:
    SceneTarget(Class* scene = nullptr) : class_(scene) {}
    SceneTarget(const std::string& className);
    SceneTarget(const char* className) : SceneTarget(std::string(className)) {}
    SceneTarget(Ref<Scene> made);

    explicit operator bool() const { return class_; } // there is such a scene
    Class* sceneClass() const { return class_; }
    std::string name() const; // "game.scenes.family.street::Street"
    Ref<Scene> scene() const; // a new one, unless it was made before

private:
    Class* class_;
    Ref<Scene> made_;
};

// How the player comes in. What is not given is as the scene has it.
struct Arrival {
    double x = notGiven, y = notGiven;
    std::string direction = {};                   // "left", "right"
    double fadeIn = notGiven, fadeOut = notGiven; // seconds; 0: at once, without a loading screen
    Callback<> onFailure = {};                    // there is no such scene, and nothing has changed
};

} // namespace game
