#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Callback.h"
#include "platform/data/numbers.h"

#include <string>

namespace game {

// The destination of a scene change: a scene class, its qualified name, or an existing instance.
//
//     shellApi->loadScene("game.scenes.family.street.Street", {.x = 300, .direction = "left"});
class SceneTarget {
public:
    SceneTarget(Class* scene = nullptr) : class_(scene) {}
    SceneTarget(const std::string& className);
    SceneTarget(const char* className) : SceneTarget(std::string(className)) {}
    SceneTarget(Ref<Object> instance);

    explicit operator bool() const { return class_; } // Whether such a scene exists.
    Class* sceneClass() const { return class_; }
    std::string name() const;  // "game.scenes.family.street::Street"
    Ref<Object> scene() const; // Returns the given instance, or creates one.

private:
    Class* class_;
    Ref<Object> instance_;
};

// How the player enters a scene. Omitted fields take the scene's defaults.
struct Arrival {
    double x = notGiven, y = notGiven;
    std::string direction = {};                   // "left", "right"
    double fadeIn = notGiven, fadeOut = notGiven; // In seconds; 0 cuts without a loading screen.
    Callback<> onFailure = {};                    // Called if the scene does not exist; nothing changes then.
};

} // namespace game
