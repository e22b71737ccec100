/*
 * Creates emitters through EmitterCreator and steers them by flags on the Emitter component, which
 * take effect when frames run. The tests then read the effect's particles directly, and look up
 * the id "emitter" to see whether the entity is still in its group.
 */
#include "EffectsRoom.h"
#include "engine/systems/CameraSystem.h"
#include "game/effects/Breath.h"
#include "game/effects/HeavyRain.h"
#include "game/effects/Tears.h"
#include "game/effects/WaterSplash.h"
#include "game/systems/ParticleMovementSystem.h"
#include "game/util/EmitterCreator.h"

using namespace game;

TEST_CASE_FIXTURE(EffectsRoom, "a splash bursts at its entity, freezes while asleep, and goes with its last particle") {
    const auto splash = preset<WaterSplash>(0.5);
    const Ref<Entity> entity = EmitterCreator::create(group, layer, splash, {.offset = {0, -22}});
    entity->get<Spatial>()->setPosition({300, 300});
    // Removal is asked for before the first frame. The burst must still happen, and the entity
    // must stay until its last particle has died.
    entity->get<Emitter>()->remove = true;
    frames(1);
    REQUIRE(splash->particles().size() == 9);
    // This is a copy, so it keeps the position from before the sleep for the comparison below.
    const Particle first = splash->particles()[0];
    CHECK(first.color == 0x9966CCFF);
    // The entity is at y 300 and the offset is -22, so the burst is centred on (300, 278).
    CHECK((first.position - Point{300, 278}).length() < 16);
    CHECK(picture()->anythingVisible());

    entity->sleeping = true;
    // Awake, the particles are gone within about 50 frames. Surviving 100 shows that their age
    // stands still as well as their movement.
    frames(100);
    CHECK(splash->particles()[0].position == first.position);
    entity->sleeping = false;
    frames(30);
    CHECK(group->getEntityById("emitter") == entity);
    frames(20);
    CHECK_FALSE(group->getEntityById("emitter"));
    CHECK(layer->numChildren() == 0);
}

TEST_CASE_FIXTURE(EffectsRoom, "emitter requests apply in a fixed order") {
    const auto tears = preset<Tears>(1);
    tears->setRate(60);
    const Ref<Entity> entity = EmitterCreator::create(group, layer, tears, {.start = false});
    const Ref<Emitter> requests = entity->get<Emitter>();
    // With both requests in one frame, stop wins over start. Below, resume wins over pause in the
    // same way, and the emitter runs.
    requests->start = requests->stop = true;
    frames(5);
    CHECK(tears->particles().empty());
    requests->start = requests->pause = requests->resume = true;
    frames(5);
    CHECK_FALSE(tears->particles().empty());

    SUBCASE("removeOnSleep") { requests->removeOnSleep = entity->sleeping = true; }
    // The entity is removed in the middle of the emitter's own update, which must then end without
    // touching what is gone.
    SUBCASE("removal from within the emitter's own signal") {
        tears->changed.add(
            group.get(), [](const Ref<Group>& owner, const Ref<Entity>& self) { owner->removeEntity(self); }, group,
            entity);
    }
    frames(1);
    CHECK_FALSE(group->getEntityById("emitter"));
    CHECK(tears->particles().empty());
}

TEST_CASE_FIXTURE(EffectsRoom, "breath turns with its character") {
    const Ref<Spatial> character = thingAt({500, 500})->get<Spatial>();
    const auto breath = preset<Breath>(character.get(), -20);
    EmitterCreator::create(group, layer, breath, {.follow = character});
    // The order covers a turn, a frame run without a turn, and a turn back.
    for (const double facing : {1, -1, -1, 1}) {
        character->scaleX = facing;
        frames(90);
        // Multiplying by the facing makes one check serve both sides: the particle is left of 490
        // for a facing of 1 and right of 510 for -1.
        CHECK((breath->particles().back().position.x - 500) * facing < -10);
        CHECK(breath->particles().back().velocity.x * facing < 0);
    }
}

TEST_CASE_FIXTURE(EffectsRoom, "rain stays in the scene while the camera moves") {
    const auto camera = make<CameraSystem>();
    camera->camera = make<Camera>(Point{960, 640}, Rectangle{0, 0, 5000, 640});
    const auto rain = preset<HeavyRain>(make<SteadyCounter>(400), Rectangle{0, 0, 960, 640});
    const Ref<Entity> entity = EmitterCreator::create(group, layer, rain);
    entity->add<ParticleMovement>();
    group->addSystem(make<ParticleMovementSystem>(camera.get()));
    frames(120);
    CHECK(rain->particles().size() < 320); // The death zone takes the rest.
    // The particles stop moving by themselves, so any change of position from here on comes from
    // the camera.
    rain->pause();
    const Point before = rain->particles()[0].position;
    camera->camera->layerOffset.x -= 30; // The view moves to the right.
    frames(2);
    // The offset of the layer went down by 30, so the drop shifts 30 to the left in the view and
    // keeps its height.
    CHECK(rain->particles()[0].position.x == doctest::Approx(before.x - 30));
    CHECK(rain->particles()[0].position.y == before.y);
}
