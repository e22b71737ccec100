#include "game/scenes/examples/ExamplesEvents.h"

#include "game/util/ProxyUtils.h"

namespace game::examples {

// In the order in which the console lists them. One that isn't there is left out.
ExamplesEvents::ExamplesEvents() {
    for (const char* name : {"InputExample",      "BasicDialog",           "ComplexDialog",
                             "HitAreas",          "CharacterAnimation",    "CharacterParts",
                             "MovingHitAreas",    "TimelineAnimation",     "AnimationSequencing",
                             "StandaloneCamera",  "StandaloneCharacter",   "StandaloneMotion",
                             "EntitySleep",       "CustomCharacter",       "BasicPopup",
                             "TimelineAnimation", "StandaloneCollision",   "CharacterNavigation",
                             "CameraControl",     "AudioExample",          "CharacterPopup",
                             "ParticlesExample",  "SpecialAbilityExample", "ItemExample",
                             "FixedTimestepDemo", "BounceMaster",          "bounceMaster.BounceMasterMini",
                             "TiledScene",        "DebugExample",          "StandaloneAudio",
                             "ScenePhysics",      "WaterExample",          "SceneItems"}) {
        const bool hasFolder = std::string_view(name).find('.') != std::string_view::npos; // else one of its own
        const std::string path =
            hasFolder ? std::string("game.scenes.examples.") + name : ProxyUtils::getSceneClassName(name, "examples");
        if (Class* scene = classNamed(path)) scenes.push_back(scene);
    }
}

} // namespace game::examples
