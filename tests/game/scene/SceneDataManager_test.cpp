/*
 * Starts a game in a scene that has no configuration file and follows it to the default scene,
 * whose file lists data and a starting position. The files are written to the disk first, then the
 * scene is loaded by its class name, and the checks wait until the second scene is ready.
 */
#include "game/scene/SceneDataManager.h"

#include "game/data/scene/SceneData.h"
#include "platform/data/classes.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

class Village : public Scene { // as its "scene.xml" says
public:
    void load() override {
        files_ = make<SceneDataManager>(this);
        files_->loadSceneConfiguration().then(this, &Scene::loaded);
    }

private:
    // Held as a member so that the manager outlives the call to load().
    Ref<SceneDataManager> files_;
};
class Attic : public Village {}; // has none
// The registered name also leads to the folder: "game.scenes.test.village.Village" belongs to
// "test/village".
void describe(ClassOf<Village>& c) { c.named("game.scenes.test.village.Village").kind(Kind::Scene); }
void describe(ClassOf<Attic>& c) { c.named("game.scenes.test.attic.Attic").kind(Kind::Scene); }

} // namespace

TEST_CASE("a scene gets what its file lists; without the file the player comes to the first scene") {
    SceneGame game;
    registerClasses<Village, Attic>();
    const auto file = [&](const char* path, const char* text) { Disk::put(game.content / "data/scenes" / path, text); };
    // "missing.xml" is listed but never written; the scene has to become ready all the same.
    file("test/village/scene.xml",
         "<scene><data>npcs.xml, missing.xml</data><player><defaultPosition><x>30</x><y>40</y>"
         "</defaultPosition></player></scene>");
    file("test/village/npcs.xml", "<npcs/>");
    // No scene lists this file, yet it has to be loaded too.
    file("shared/dialog.xml", "<dialogs/>");
    game.data->defaultScene = "game.scenes.test.village.Village";
    game.shell->loadScene("game.scenes.test.attic.Attic");
    const auto here = [&] {
        const Ref<Scene>& scene = game.scenes->currentScene();
        return scene && scene->isReady() ? shortName(scene->exactClass()) : "";
    };
    REQUIRE(game.until([&] { return here() == "Village"; }));
    CHECK(game.scenes->currentScene()->getData("npcs.xml"));
    CHECK(game.shell->getFile("data/scenes/shared/dialog.xml"));
    CHECK((game.shell->currentProfile()->lastX == 30 && game.shell->currentProfile()->lastY == 40));
}
