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

// Music and ambience of the scenes. What the next scene plays too goes on without a break; the rest fades away once
// that scene is there.
class SceneSound : public Object {
public:
    explicit SceneSound(ShellApi* shellApi) : shellApi_(shellApi) {}

    void exitScene();
    void initScene(const Xml& sounds, Scene&);

private:
    void begin(const Ref<EventSounds>&, Audio* before);
    bool goOn(Audio& before, const std::string& action);
    void fadeOut(const Ref<Audio>&, Scene&) const;

    ShellApi* shellApi_; // lives as long as the program
    Ref<Audio> sound_;   // of the scene; between two scenes, what plays on
};

} // namespace game
