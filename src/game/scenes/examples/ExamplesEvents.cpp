#include "game/scenes/examples/ExamplesEvents.h"

#include "game/util/ProxyUtils.h"

namespace game::examples {

// The console lists the scenes in this order.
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
        // Otherwise the folder is named after the class.
        const bool hasFolder = std::string_view(name).find('.') != std::string_view::npos;
        const std::string path =
            hasFolder ? std::string("game.scenes.examples.") + name : ProxyUtils::getSceneClassName(name, "examples");
        scenes.push_back(classNamed(path));
    }
}

} // namespace game::examples
