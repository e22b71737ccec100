/*
 * Builds the display layers on the stage, fits the 960 x 640 design to the screen and reacts when
 * the application goes to the background or returns. construct() settles the platform type and the
 * layout before it creates the layers. The results go to AppConfig and to ShellApi, whose viewport
 * values the layout code reads.
 */
#include "engine/managers/ScreenManager.h"

#include "app/AppConfig.h"
#include "app/PlatformType.h"
#include "engine/ShellApi.h"
#include "engine/managers/SoundManager.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/ScreenEffects.h"
#include "platform/base/trace.h"

#include <algorithm>
#include <cmath>

namespace engine {

ScreenManager::ScreenManager(Stage* stage) : stage_(stage) { PerformanceUtils::stage = stage; }

void ScreenManager::construct() {
    container = stage_->add(make<Container>());
    container->setName("shellContainer");
    findPlatformType();
    // Must precede the layers: the background box takes its size from the viewport computed here.
    fitGameToScreen(fullScreen() ? stage_->screenSize : stage_->windowSize);
    backgroundContainer =
        addLayer("backgroundContainer", ScreenEffects::createBox(shellApi->viewportWidth, shellApi->viewportHeight));
    sceneContainer = addLayer("sceneContainer", make<Container>());
    sceneContainer->setPointerEnabled(false);
    overlayContainer = addLayer("overlayContainer", make<Container>());
    devToolsContainer = addLayer("devToolsContainer", make<Container>());
    stage_->deactivated.add(this, &ScreenManager::deactivated);
    stage_->activated.add(this, &ScreenManager::activated);
}

void ScreenManager::destroy() {
    stage_->deactivated.remove(this, &ScreenManager::deactivated);
    stage_->activated.remove(this, &ScreenManager::activated);
    container->removeFromParent();
    Manager::destroy();
}

Ref<Container> ScreenManager::addLayer(const char* name, Ref<Container> layer) {
    layer->setName(name);
    container->add(layer);
    return layer;
}

void ScreenManager::findPlatformType() const {
    constexpr double widestPhone = 4; // inches
    // The width decides: 1200 pixels at 400 dots per inch are 3 inches, a phone, while 2400 are 6,
    // a tablet. Exactly 4 inches still counts as a phone.
    const double inches = stage_->screenSize.x / stage_->dotsPerInch;
    const bool desktop = !AppConfig::mobile || PlatformUtils::isDesktopApp();
    AppConfig::setPlatformType(desktop                ? PlatformType::DESKTOP
                               : inches > widestPhone ? PlatformType::TABLET
                                                      : PlatformType::MOBILE);
    trace("platform: {} : thus is desktop: {}", AppConfig::platformType(), PlatformUtils::isDesktopApp());
}

// The height is capped first: 768 x 1024 is treated as 768 x 576. Unless AppConfig::mobile is set,
// the viewport then stays at the design size with scale 1.
void ScreenManager::fitGameToScreen(Point screen) {
    // This is a landscape game: a screen narrower than 4:3 shows it at 4:3, and the window adds bars.
    screen.y = std::min(screen.y, std::ceil(screen.x * 3 / 4));
    const Point design{GAME_WIDTH, GAME_HEIGHT};
    Point viewport = design, frameSize = design;
    double scale = 1;
    if (AppConfig::mobile) {
        // The smaller ratio makes the whole design fit. For 2400 x 1080 the ratios are 2.5 and
        // 1.6875, so the scale is 1.6875 and the width has room for about 1422.2 units.
        scale = std::min(screen.x / design.x, screen.y / design.y);
        // Rounds the spare units to an even number, so that half of them is whole: 462.2 becomes
        // 462, the viewport 1422 x 640, and centred content moves by 231.
        const auto even = [](double spare) { return 2 * std::floor(spare / 2 + 0.5); };
        viewport = design + Point{even(screen.x / scale - design.x), even(screen.y / scale - design.y)};
        scale = std::max(screen.x / viewport.x, screen.y / viewport.y); // Avoids a gap at the edge after rounding.
        frameSize = screen;                                             // Renders at native resolution, to avoid blur.
    }
    shellApi->viewportWidth = viewport.x;
    shellApi->viewportHeight = viewport.y;
    shellApi->viewportDeltaX = viewport.x - design.x;
    shellApi->viewportDeltaY = viewport.y - design.y;
    shellApi->viewportScale = scale;
    container->setScale(scale);
    stage_->setSize(frameSize.x, frameSize.y);
    trace("viewport: {} x {} at scale {:.3f}", viewport.x, viewport.y, scale);
}

// --- background and foreground

void ScreenManager::deactivated() {
    inBackground = true;
    if (!PlatformUtils::onTouchDevice()) return;
    // activated() restores the two saved values. If it runs without an earlier deactivation, it
    // sets the members' defaults, high quality and 60 frames a second.
    quality_ = std::exchange(stage_->quality, Quality::Low);
    frameRate_ = std::exchange(stage_->frameRate, 1);
    if (auto sounds = shellApi->getManager<SoundManager>()) sounds->muteMixer(true, SoundManager::Mute::Background);
}

void ScreenManager::activated() {
    inBackground = false;
    if (!PlatformUtils::onTouchDevice()) return;
    stage_->quality = quality_;
    stage_->frameRate = frameRate_;
    if (auto sounds = shellApi->getManager<SoundManager>()) sounds->muteMixer(false, SoundManager::Mute::Background);
}

} // namespace engine
