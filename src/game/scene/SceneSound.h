#pragma once
#include "engine/components/Audio.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

namespace game {
class Scene;
}
namespace engine {
class ShellApi;
} // namespace engine

namespace game {

// Plays each scene's music and ambience. A track that the next scene also uses continues without a break; the others
// fade out once that scene has loaded.
class SceneSound : public Object {
public:
    explicit SceneSound(ShellApi* shellApi) : shellApi_(shellApi) {}

    void exitScene();
    void initScene(const Xml& sounds, Scene&);

private:
    void begin(const Ref<EventSounds>&, Audio* previous);
    bool carryOver(Audio& previous, const std::string& action);
    void fadeOut(const Ref<Audio>&, Scene&) const;

    ShellApi* shellApi_; // The facade outlives this object.
    Ref<Audio> sound_;   // The current scene's audio, or what keeps playing between two scenes.
};

} // namespace game
