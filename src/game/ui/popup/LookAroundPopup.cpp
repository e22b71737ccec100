#include "game/ui/popup/LookAroundPopup.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/input/Input.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"

namespace game {

LookAroundPopup::LookAroundPopup(Panorama panorama)
    : Popup({.art = panorama.art, .darken = 1, .closeButton = true}), spec_(std::move(panorama)) {}

void LookAroundPopup::build() {
    const Point screenSize = shellApi->viewport();
    const double scale = std::min(screenSize.x / spec_.view.x, screenSize.y / spec_.view.y);
    content->setScale(scale);
    content->setPosition({});

    // The window, in the units of the art. Without binoculars the panorama fills the whole screen.
    Rectangle window{0, 0, screenSize.x / scale, screenSize.y / scale};
    const Ref<Container> art = content->child<Container>("vector");
    if (const Ref<Container> binoculars = content->child<Container>("binoculars")) {
        window = {(window.width - spec_.view.x) / 2, (window.height - spec_.view.y) / 2, spec_.view.x, spec_.view.y};
        for (const Ref<Container>& part : {binoculars, art})
            part->setPosition(part->position() + Point{window.x, window.y});
        art->setMask(binoculars);
    }

    panorama = {EntityUtils::createMovingEntity(this, art), "vector"};
    const Point hidden{std::max(spec_.size.x - window.width, 0.0), std::max(spec_.size.y - window.height, 0.0)};
    panorama->add<MotionBounds>(Rectangle{window.x - hidden.x, window.y - hidden.y, hidden.x, hidden.y});
    addSystem<BoundsCheckSystem>();
    groupContainer->input(InputKind::Down).add(this, &LookAroundPopup::hold, true);
    for (const InputKind release : {InputKind::Up, InputKind::ReleaseOutside})
        groupContainer->input(release).add(this, &LookAroundPopup::hold, false);
    lookAround();
}

Story LookAroundPopup::lookAround() {
    const Ref<Motion> motion = panorama->get<Motion>();
    while (true) {
        const Point away = pointerFromMiddle();
        motion->velocity = {spec_.axis == Panorama::Y ? 0 : -away.x, spec_.axis == Panorama::X ? 0 : -away.y};
        await(Done::nextFrame());
    }
}

// Returns 0 while nobody points at the panorama. A finger must touch it.
Point LookAroundPopup::pointerFromMiddle() const {
    const Ref<Input> input = SceneUtil::getInput(this);
    if (!input || input->offscreen || (PlatformUtils::onTouchDevice() && !held_)) return {};
    return (input->target - shellApi->viewport() * 0.5) * (1 / content->scaleX());
}

} // namespace game
