#pragma once
#include "game/data/animation/Animation.h"

#include <map>

namespace engine {
class ShellApi;
}

namespace game {

// Loads each animation once per rig type, and shares it among all characters.
class AnimationLibrary : public Object {
public:
    explicit AnimationLibrary(ShellApi& shellApi);

    // Starts loading the animation, unless that has been done. A missing or broken file yields an animation of one
    // empty frame, so that nothing waits for it for ever.
    void add(Anim id, RigType type = RigType::Character);
    // Returns null until the animation has loaded.
    [[nodiscard]] Ref<Animation> getAnimation(Anim id, RigType type = RigType::Character) const;

private:
    void fileLoaded(const Xml& file, const Ref<Animation>& animation);

    Weak<ShellApi> shellApi_;
    std::map<std::pair<Anim, RigType>, Ref<Animation>> animations_;
};

} // namespace game
