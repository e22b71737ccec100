#pragma once
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"

namespace game {

// Reads a scene's "scene.xml", and loads every file that it lists into the cache:
//
//     void GameScene::load() {
//         files_ = make<SceneDataManager>(this);
//         files_->loadSceneConfiguration().then(this, &GameScene::addGroups);
//     }
//
// A scene without the file cannot be played, so the player is sent to the world map instead.
class SceneDataManager : public Object {
public:
    explicit SceneDataManager(Scene* scene) : scene_(scene) {}

    // Loads the file and everything that it lists. The result becomes the scene's data unless `prefix` names another
    // folder.
    Done loadSceneConfiguration(const std::string& file = "scene.xml", const std::string& prefix = "",
                                Callback<> onFailure = {});

private:
    void configured(const Xml&, const std::string& prefix, Callback<>& onFailure);
    std::string fullPath(const std::string& file, const std::string& prefix) const;
    void configure(Ref<SceneData>);

    Weak<Scene> scene_;
    Done done_;
};

} // namespace game
