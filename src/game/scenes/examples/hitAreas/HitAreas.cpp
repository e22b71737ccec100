/*
 * Adds hits made in code to the scene, lets a button switch a wall off and on, and connects two
 * zones to lights. addCustomHits passes a clip, a hit type and, where one is needed, a data
 * component to a HitCreator. The zones work by signals: entering and leaving switch the light, and
 * each inside signal raises the number on its label.
 */
#include "game/scenes/examples/hitAreas/HitAreas.h"

#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/creators/scene/HitCreator.h"
#include "game/data/scene/hit/HitData.h"
#include "game/data/scene/hit/HitType.h"
#include "game/scenes/examples/hitAreas/LastHitDisplaySystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

namespace {

constexpr char HIT_SOUND[] = "icicle_fall_hit_01.mp3";

// Describes a looping path between two points. Both callers keep x fixed, so their platforms move
// vertically: one over 240 units at a velocity of 200, the other over 160 at 50.
Ref<MovingHitData> shuttle(Point from, Point to, double velocity) {
    const auto path = make<MovingHitData>();
    path->points = {from, to};
    path->velocity = velocity;
    path->loop = true;
    return path;
}

} // namespace

void HitAreas::loaded() {
    ExampleScene::loaded();
    button("btn1", "Toggle Wall", &HitAreas::toggleWall);
    addCustomHits();
    watchZone("zone1", "light1");
    watchZone("zone2", "light2");
    EntityUtils::setSleep(thing("door1"), true);
    addSystem<LastHitDisplaySystem>();
    // A collider that the player already has is kept.
    player()->getOrAdd<RadialCollider>();
}

void HitAreas::toggleWall() {
    const Thing wall = thing("wall1");
    // The component itself is the wall's state, so no flag can disagree with it. It is read before
    // the change, which makes !stands the new visibility.
    const bool stands = wall->has<hit::Wall>();
    if (stands) wall->remove<hit::Wall>();
    else wall->add<hit::Wall>();
    wall.show(!stands);
}

void HitAreas::addCustomHits() {
    const HitCreator creator{.showHits = true};
    const auto create = [&](const char* name, const char* kind, const Ref<HitDataComponent>& data) {
        return creator.createHit(art(name), kind, {.data = data, .group = this});
    };
    create("dynamicHit", HitType::PLATFORM, nullptr);

    const auto pad = make<MoverHitData>();
    // Negative y is up. The pad sets a velocity, while the wind below sets an acceleration and
    // friction.
    pad->velocity = Point{0, -600};
    HitCreator::addAudioToHit(create("dynamicHit2", HitType::BOUNCE, pad), HIT_SOUND);

    const auto wind = make<MoverHitData>();
    wind->acceleration = Point{0, -2200};
    wind->friction = Point{600, 600};
    create("dynamicHit3", HitType::MOVER, wind);

    create("dynamicHit4", HitType::MOVING_PLATFORM, shuttle({360, 420}, {360, 180}, 200));
    const Ref<Entity> lift = create("dynamicHit5", HitType::MOVING_PLATFORM, shuttle({820, 140}, {820, 300}, 50));
    // The same entity takes a second hit type, so the lift both travels and bounces. Unlike the
    // pad, it passes no data for the bounce.
    HitCreator::makeHit(lift, HitType::BOUNCE);

    const auto hazard = make<HazardHitData>();
    hazard->knockBackCoolDown = 0.75;
    hazard->knockBackVelocity = {400, 400};
    hazard->velocityByHitAngle = true;
    HitCreator::addAudioToHit(create("dynamicHazHit", HitType::HAZARD, hazard), HIT_SOUND);
}

void HitAreas::watchZone(const std::string& id, const std::string& light) {
    // The zone is used without a check, so the id must name a thing that already has a hit::Zone.
    const Ref<hit::Zone> zone = thing(id)->get<hit::Zone>();
    zone->pointHit = true;
    zone->entered.add(this, &HitAreas::switchLight, light, true);
    zone->exitted.add(this, &HitAreas::switchLight, light, false);
    zone->inside.add(this, &HitAreas::countStep, light);
    setLight(light, false);
}

// A light that is not in the map yet starts at 0, so its first signal shows 1. Leaving the zone
// does not reset the count, and the next visit goes on from there.
void HitAreas::countStep(const std::string& light) { setText(light + ".label", std::to_string(++stepsInside_[light])); }

} // namespace game::examples
