/*
 * Draws a night sky, slides it down over the scene and launches rockets above an audience. load()
 * prepares the sky and the art, and build() brings in the audience and starts show(), which times
 * the launches and closes the popup. Each rocket is a story of its own that flies, bursts and sets
 * off a bloom in the sky and a glow at the bottom. Closing stores WATCHED_FIREWORKS, on which the
 * park clears its party.
 */
#include "game/scenes/family/parkEntrance/fireworks/Fireworks.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/Utils.h"
#include "game/scenes/family/FamilyEvents.h"
#include "game/scenes/family/parkEntrance/fireworks/Firework.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace game::family {

namespace {

// The sky starts one screen height up, so it must be two screens tall for its lower half to cover
// the view from the start.
constexpr double skyHeightRatio = 2;
// The longest pause after a launch, and how it shrinks, in seconds.
constexpr double firstSpread = 5, spreadStep = 0.25;
constexpr double burstSpeed = 100; // A rocket bursts when it falls faster than this.
constexpr char audienceArt[] = "audience.swf", bloomArt[] = "bloom.swf", glowArt[] = "glow.swf";

// Multiples of two irrational numbers scatter the stars evenly, without a visible pattern.
void drawStars(Clip& sky, const Rectangle& area) {
    constexpr int count = 160;
    constexpr Point step{0.7548776662, 0.5698402910};
    for (int i = 1; i <= count; ++i) {
        // The formula is fixed, so the sky is the same at each show. In an area 1000 wide, star 1
        // lies at about 754.9 + 20.2 = 775.1. The sine and cosine shift a star by up to 24.
        const double x = std::fmod(i * step.x, 1) * area.width + 24 * std::sin(i * i);
        const double y = std::fmod(i * step.y, 1) * area.height + 24 * std::cos(i * i);
        sky.drawing().beginFill(0xFFF7C2, 0.3 + 0.1 * (i % 5)).circle(x, y, 1 + 0.5 * (i % 3)).endFill();
    }
}

void drawMoon(Clip& sky, Point centre) {
    constexpr double radius = 44;
    for (const double halo : {2.0, 1.6, 1.25})
        sky.drawing().beginFill(0xD3BBF0, 0.08).circle(centre.x, centre.y, radius * halo).endFill();
    sky.drawing().beginFill(0xFFF4DC).circle(centre.x, centre.y, radius).endFill();
    for (const auto& [x, y, size] : {std::array{-15, -14, 9}, {17, 3, 6}, {-4, 21, 7}})
        sky.drawing().beginFill(0xF3D6A4).circle(centre.x + x, centre.y + y, size).endFill();
}

Ref<Clip> createBG(Point viewport) {
    const Rectangle area{0, 0, viewport.x, viewport.y * skyHeightRatio};
    const auto sky = make<Clip>();
    sky->drawing()
        .beginFill(linearGradient(area, {{.color = 0x5C1591, .ratio = 0}, {.color = 0x000000, .ratio = 255}}, -90))
        .rectangle(area.x, area.y, area.width, area.height)
        .endFill();
    drawStars(*sky, area);
    drawMoon(*sky, {viewport.x * 0.86, viewport.y * 0.2});
    return sky;
}

// Returns any colour, at full brightness: a dark one would not show against the night.
Color burstColor() {
    const Color color = ColorUtil::randomColor();
    ColorUtil::Rgb channels = ColorUtil::hexToRgb(color);
    const uint32_t strongest = std::max({channels[0], channels[1], channels[2]});
    for (uint32_t& channel : channels) channel = channel * 255 / strongest;
    return ColorUtil::rgbVectorToHex(channels);
}

} // namespace

void Fireworks::load() {
    transitionIn = {.startPos = {0, -shellApi->viewportHeight}, .startAlpha = 0.5, .duration = slideSeconds};
    transitionOut = transitionIn->duplicateSwitch();
    screen = createBG(shellApi->viewport());
    groupPrefix = "scenes/family/parkEntrance/fireworks/";
    files = {audienceArt, bloomArt, glowArt};
    // The base class loads what is set above, so this call comes last.
    Popup::load();
}

// The audience is no part of the sky, which slides in behind it.
void Fireworks::build() {
    audience_ = addArt(getAsset(audienceArt).clip(), groupContainer);
    audience_.put({shellApi->viewportWidth / 2, shellApi->viewportHeight + audience_.height()});
    // After a delay of 1.5 seconds and a rise of 1.5, the audience is in place at 3, before the
    // first rocket at 5.
    audience_.move(1.5, {.y = shellApi->viewportHeight, .ease = Ease::QuadOut, .delay = 1.5});
    show();
}

void Fireworks::closing() {
    // Stored at the start of closing, so the park can rearrange its guests behind the sky.
    store(FamilyNames::WATCHED_FIREWORKS);
    audience_.move(0.5, {.y = shellApi->viewportHeight + audience_.height(), .ease = Ease::QuadIn});
}

Story Fireworks::show() {
    await(wait(5));
    // Twenty launches, with pauses of at most 5, 4.75 and so on down to 0.25 seconds: 52.5 at most
    // in total.
    for (double spread = firstSpread; spread > 0; spread -= spreadStep) {
        // Not awaited, so that rockets overlap as the pauses shrink.
        launchFireWork();
        await(wait(randomUnit() * spread));
    }
    // The last rocket is awaited, so the final three seconds count from its burst.
    await(launchFireWork());
    await(wait(3));
    close();
}

Story Fireworks::launchFireWork() {
    const Point viewport = shellApi->viewport();
    const auto dot = make<Container>();
    dot->drawing().beginFill(0xFFFFFF).circle(0, 0, 1).endFill();
    dot->drawing().beginFill(0xFFE566, 0.6).circle(0, 0, 5).endFill(); // Its glow.
    dot->setPosition({Utils::randNumInRange(100, viewport.x - 100), viewport.y});
    const Thing rocket = EntityUtils::createMovingEntity(this, dot, screen);
    const Ref<Motion> motion = rocket->get<Motion>();
    // On a screen 640 high the speed lies between 850 and 1010 upwards. It is negative while
    // rising, so the loop below lasts until the rocket has passed its peak and falls faster than
    // 100.
    motion->velocity.y = -randomUnit() * viewport.y / 4 - 850;
    motion->acceleration.y = MotionUtils::GRAVITY / 2;
    while (motion->velocity.y <= burstSpeed) await(Done::nextFrame());

    const Color color = burstColor();
    // The lights run alongside the burst. They take the rocket's position now, before it is
    // removed.
    bloom({rocket.x(), rocket.y()}, color);
    lightUp(rocket.x(), color);
    // A trail or none, with or without shrinking, gives four kinds of burst.
    const auto burst = preset<Firework>(color, 100, 10, 1, oneOf({notGiven, 2.0}), oneOf({false, true}));
    EmitterCreator::create(this, screen, burst, {.offset = {std::trunc(rocket.x()), std::trunc(rocket.y())}});
    remove(rocket);
    sound("effects/firework.mp3");
}

Story Fireworks::lightUp(double x, Color color) {
    const Ref<Clip> art = getAsset(glowArt).clip();
    ColorUtil::colorize(art.get(), color);
    const Thing light = addArt(art, groupContainer);
    // The glow sits at the bottom edge, straight below the burst, and lasts 1.6 seconds.
    light.put({x, shellApi->viewportHeight});
    light.setAlpha(0);
    await(light.move(0.3, {.alpha = 1}));
    await(light.move(1.3, {.alpha = 0, .ease = Ease::QuadIn}));
    remove(light);
}

Story Fireworks::bloom(Point centre, Color color) {
    const Ref<Clip> art = getAsset(bloomArt).clip();
    ColorUtil::colorize(art.get(), color);
    const Thing light = addArt(art, screen);
    light.put(centre);
    light.setScale(0.1);
    await(light.move(0.6, {.scale = 1, .ease = Ease::QuadOut}));
    // The bloom sinks by 30 while it fades, and is then removed so that spent lights do not pile
    // up.
    await(light.move(1.2, {.y = centre.y + 30, .scale = 1.1, .alpha = 0, .ease = Ease::QuadIn}));
    remove(light);
}

} // namespace game::family
