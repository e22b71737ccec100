/*
 * Builds the view first and then connects the ball, the grass and the button, since the clips they
 * use belong to the view's layers. After that, control comes from input: each handler moves the
 * one shared ball, either as a single move or as a story that waits for one step before the next.
 */
#include "game/meadow/First.h"

#include "engine/ShellApi.h"
#include "game/components/input/Input.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/group/CameraGroup.h"
#include "game/meadow/Rest.h"
#include "game/systems/entity/SleepSystem.h"
#include "game/util/SceneUtil.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"

namespace game::test {

namespace {
constexpr Rectangle meadow{0, 0, 2400, 640};
constexpr double ground = 540, radius = 25; // of the ball
} // namespace

void First::load() {
    loadFiles({"back.swf", "clouds.swf", "near.swf", "rest.swf", "sounds.xml"}).then(this, &First::loaded);
}

void First::loaded() {
    addView();
    clip("flag").play();
    TimelineUtils::convertAllClips(hitContainer()->child<Clip>("windmill"), {.group = this});
    addSystem<SleepSystem>();

    ball_ = clip("ball");
    ball_.onClick(this, &First::hop);
    SceneUtil::getInput(this)->inputUp.add(this, &First::roll);
    SceneUtil::setCameraTarget(this, ball_, true);

    auto* button = hitContainer()->child<Clip>("button").get();
    ButtonCreator::createButtonEntity(button, this, {this, &First::rest});
    ButtonCreator::addLabel(button, text("island.rest"), caption, ButtonCreator::ORIENT_CENTERED);
    Scene::loaded();
}

void First::addView() {
    const auto view = addChildGroup(make<CameraGroup>());
    const double scale = view->create(meadow);
    std::vector<CameraLayerData> layers{{.id = "back", .asset = "back.swf", .rate = 0.3}};
    // The copies start at 0, 960 and 1920, and wrapping at 2880, their total width, leaves no gap.
    for (int i = 0; i < 3; ++i) // Three copies side by side, which wrap around.
        layers.push_back({.id = "clouds" + std::to_string(i),
                          .asset = "clouds.swf",
                          .rate = 0.5,
                          .offsetX = 960. * i,
                          .wrapX = 3 * 960,
                          .bitmap = false});
    layers.push_back({.id = CameraGroup::LAYER_INTERACTIVE, .asset = "near.swf", .bitmap = false});
    view->setupLayers(layers, meadow, scale);
}

void First::roll(Input& input) {
    // Keeps the whole ball inside the meadow: its centre stays between 25 and 2375.
    const double x = std::clamp(shellApi->globalToScene(input.target).x, radius, meadow.width - radius);
    // Rolling without slipping: 25 units of way turn the ball by one radian, about 57 degrees, and
    // a way to the left turns it backwards.
    const double distance = x - ball_.x(), turn = distance / radius * 180 / M_PI;
    // Longer ways take longer, but not in proportion: 60 units take 0.4 and 600 units 1.3.
    ball_.move(0.3 + std::abs(distance) / 600,
               {.x = x, .rotation = ball_->get<Spatial>()->rotation + turn, .ease = Ease::SineInOut});
}

Story First::hop() {
    // The fall starts only when the rise is over; y grows downwards, so the top is at 380.
    await(ball_.move(0.35, {.y = ground - 160, .ease = Ease::QuadOut}));
    await(ball_.move(0.35, {.y = ground, .ease = Ease::QuadIn}));
}

Story First::rest() {
    // Goes on only once the opened group has been removed, so the hop can't start behind it.
    await(open<Rest>()->removed);
    await(wait(0.4));
    hop();
}

} // namespace game::test
