#pragma once
#include "engine/Manager.h"
#include "platform/display/Stage.h"

namespace engine {

// Computes the layout once, from the initial window size: the device type, the viewport in design units and the global
// scale. The viewport keeps the design's size on one axis and grows on the other. Resizing the window later only scales
// the rendered frame.
class ScreenManager : public Manager {
public:
    static constexpr double GAME_WIDTH = 960, GAME_HEIGHT = 640; // The design size.

    explicit ScreenManager(Stage*);
    void construct() override;
    void destroy() override;

    const Ref<Stage>& stage() const { return stage_; }
    bool fullScreen() const { return stage_->fullScreen; }
    void setFullScreen(bool fullScreen) { stage_->fullScreen = fullScreen; }

    // The display layers, from back to front. All are children of `container`, which carries the global scale.
    Ref<Container> container;
    Ref<Container> backgroundContainer; // black
    Ref<Container> sceneContainer, overlayContainer, devToolsContainer;

    bool inBackground = false; // A phone or tablet is then muted, and runs one frame a second.

private:
    void findPlatformType() const;
    void fitGameToScreen(Point screen);
    Ref<Container> addLayer(const char* name, Ref<Container>);

    void deactivated();
    void activated();

    Ref<Stage> stage_;
    Quality quality_ = Quality::High; // The quality and frame rate to restore on activation.
    double frameRate_ = 60;
};

} // namespace engine
