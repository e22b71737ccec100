#pragma once
#include "engine/Manager.h"
#include "platform/display/Stage.h"

namespace engine {

// Lays the game out on the screen, once, from the size of the window: what kind of device it is, how large the viewport
// is in design units, and by how much everything is scaled. The viewport keeps the design's shorter side and grows
// along the longer one. Later the window only scales the finished picture.
class ScreenManager : public Manager {
public:
    static constexpr double GAME_WIDTH = 960, GAME_HEIGHT = 640; // the design; upright the other way round

    explicit ScreenManager(Stage*);
    void construct() override;
    void destroy() override;

    const Ref<Stage>& stage() const { return stage_; }

    // The layers of the screen, from back to front. All lie in the first one, which is scaled.
    Ref<Container> container;
    Ref<Container> backgroundContainer; // black
    Ref<Container> sceneContainer, overlayContainer, devToolsContainer;

    bool inBackground = false; // where it rests and is silent, whatever scene there is

private:
    void findPlatformType() const;
    void fitGameToScreen(Point screen);
    Ref<Container> addLayer(const char* name, Ref<Container>);

    void deactivated();
    void activated();

    Ref<Stage> stage_;
    Quality quality_ = Quality::High; // of the foreground, like the rate
    double frameRate_ = 60;
};

} // namespace engine
