#include "game/ui/popup/HowToPlay.h"

#include "engine/ShellApi.h"
#include "game/data/ProxyUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/scene/Scene.h"

#include <algorithm>

namespace game {

HowToPlay::HowToPlay(std::string art)
    : Popup({.art = std::move(art), .darken = 0.6, .layout = CENTER_ORIGIN, .closeButton = true}) {}

void HowToPlay::build() {
    button("arrL", &HowToPlay::turn, -1);
    button("arrR", &HowToPlay::turn, +1);
    button("close", &HowToPlay::handleCloseClicked);
    turn(0);
}

void HowToPlay::turn(int step) {
    const Thing slides = clip("slides");
    const int last = std::max(slides.frameCount() - 1, 0);
    slide_ = std::clamp(slide_ + step, 0, last);
    slides.stop(slide_);
    clip("arrL").show(slide_ > 0);
    clip("arrR").show(slide_ < last);
    clip("close").show(slide_ == last);
}

void teachToPlay(Scene& scene) {
    const std::string here = ProxyUtils::getIslandFromScene(&scene);
    const bool knowsAnother = std::ranges::any_of(scene.shellApi->currentProfile()->lastScene,
                                                  [&](const auto& visited) { return visited.key != here; });
    if (!knowsAnother) scene.open<HowToPlay>();
}

} // namespace game
