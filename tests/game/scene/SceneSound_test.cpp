/*
 * Moves between scenes and checks which sounds carry on, fade or start afresh. Every move loads a
 * scene, lets it ask for its sounds and then delivers them, after which the tests look at two
 * entities: "sceneSound" for the current scene and "old_ sceneSound" for what the previous one
 * left behind. The tests compare the wrapper objects themselves, since a restarted track has the
 * same file name.
 */
#include "engine/components/Audio.h"
#include "engine/managers/SoundFiles.h"
#include "platform/data/classes.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

class Green : public Scene {
public:
    void load() override { loadFiles({"sounds.xml"}).then(this, &Scene::loaded); }
};
// Inherits the loading of "sounds.xml", but no such file is hung for it.
class Quiet : public Green {};
class Brook : public Green {};
void describe(ClassOf<Green>& c) { c.named("game.scenes.test.green.Green").kind(Kind::Scene); }
void describe(ClassOf<Brook>& c) { c.named("game.scenes.test.brook.Brook").kind(Kind::Scene); }
void describe(ClassOf<Quiet>& c) { c.named("game.scenes.test.quiet.Quiet").kind(Kind::Scene); }

struct Concert : SceneGame {
    Ref<SoundFiles> files = make<SoundFiles>();

    Concert() {
        registerClasses<Green, Brook, Quiet>();
        // Sounds now arrive only when `files` is told so. The manager gets a plain pointer, so the
        // fixture's own reference keeps the loader alive.
        shell->getManager<SoundManager>()->files = {files.get(), &SoundFiles::load};
        hang("green", "birds");
        hang("brook", "water");
    }
    // Every scene written here has the same music and its own ambience, so "tune" is shared and
    // the ambience is not.
    void hang(const std::string& scene, const std::string& ambience) {
        put(content / "data/scenes/test" / scene / "sounds.xml",
            "<sounds><m type='music'><s loop='true' baseVolume='0.5'>tune.mp3</s></m><a type='ambient'><s "
            "loop='true'>" +
                ambience + ".mp3</s></a></sounds>");
    }
    void go(const std::string& scene) {
        // "green" becomes "Green", which gives the class "game.scenes.test.green.Green".
        const std::string name = static_cast<char>(std::toupper(scene[0])) + scene.substr(1);
        shell->loadScene("game.scenes.test." + scene + "." + name);
        // Being ready is not enough, because the scene being left may still be the current one;
        // its class name is checked as well.
        REQUIRE(until([&] {
            const Ref<Scene>& there = scenes->currentScene();
            return there && shortName(there->exactClass()) == name && there->isReady();
        }));
        // The first frames let the scene request its sounds before they are delivered, the later
        // ones let them start.
        frames(2);
        files->arrive();
        frames(2);
    }
    Ref<Audio> of(const char* entity) const {
        const Ref<Entity> found = scenes->currentScene()->getEntityById(entity);
        return found ? found->get<Audio>() : nullptr;
    }
    // Needs a "sceneSound" entity in the current scene; where there may be none, `of` has to be
    // asked first.
    Ref<AudioWrapper> sound(const char* part) const {
        for (auto& sound : of("sceneSound")->playing)
            if (sound->url.find(part) != std::string::npos) return sound;
        return nullptr;
    }
};

} // namespace

TEST_CASE("a track shared with the next scene continues; the others fade out once it has loaded") {
    Concert concert;
    concert.go("green");
    const Ref<AudioWrapper> tune = concert.sound("tune");
    REQUIRE((tune && concert.sound("birds")));
    const double volume = tune->volume();

    concert.go("brook");
    CHECK(concert.sound("tune") == tune);
    CHECK((tune->volume() == volume && !tune->playbackComplete));
    CHECK(concert.sound("water"));
    REQUIRE(concert.of("old_ sceneSound"));
    CHECK(concert.of("old_ sceneSound")->isPlaying("birds"));
    // Seventy frames are enough for a fade to finish and for the old entity to be removed.
    concert.frames(70);
    CHECK(!concert.of("old_ sceneSound"));

    // The fade starts from silence, so the scene changes while the tune is still quiet. The same
    // wrapper must continue and still reach its full volume.
    concert.of("sceneSound")->fade("tune", 1, {.start = 0}); // It was still fading in.
    concert.frames(2);
    concert.go("green");
    concert.frames(70);
    REQUIRE(concert.sound("tune") == tune);
    CHECK(tune->volume() == volume);

    concert.go("brook");
    // The next scene wants this tune too, but a track fading to 0 is not handed over: the old
    // wrapper stops and a new one starts.
    concert.of("sceneSound")->fade("tune", 0);
    concert.frames(2);
    concert.go("green"); // What was on its way out begins anew.
    REQUIRE(concert.sound("tune"));
    CHECK(concert.sound("tune") != tune);
    concert.frames(70);
    CHECK((tune->stopped && concert.sound("tune")->volume() == volume));

    concert.go("quiet"); // has no sounds
    CHECK((!concert.of("sceneSound") && concert.of("old_ sceneSound")));
    concert.frames(70);
    CHECK((!concert.of("old_ sceneSound") && tune->stopped));
}
