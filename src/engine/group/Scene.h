#pragma once
#include "engine/group/DisplayGroup.h"

namespace game {
class IslandEvents;
class SceneData;
class ScreenEffects;
} // namespace game

namespace engine {

// A place of the game. From back to front: its container with the group's layer, the overlay, and the black cover
// through which it comes and goes.
class Scene : public DisplayGroup {
public:
    using DisplayGroup::DisplayGroup;
    ~Scene() override;

    Ref<game::SceneData> sceneData; // what its "scene.xml" says
    Ref<Container> overlayContainer, transitionContainer;
    Ref<game::ScreenEffects> screenEffects; // on the cover, which is black until somebody fades it
    Ref<game::IslandEvents> events() const;

    void init(Container* = nullptr) override; // which lies in another one: the two layers above go there
    void destroy() override;
};

} // namespace engine
