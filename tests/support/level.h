#pragma once
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/SceneObjectMotion.h"
#include "game/group/CollisionGroup.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/SceneObjectMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "support/drawn.h"
#include "support/game.h"

#include <fmt/format.h>

// A group with collisions, built from a few lines of SVG and the children of a "hits.xml".
struct HitLevel : TestGame {
    using Entity = vessa::Entity;
    template <class T> using Ref = platform::Ref<T>;

    explicit HitLevel(const std::string& art, const std::string& hits = "", bool showHits = false)
        : layer(stage->add(platform::drawn(art))) {
        using namespace game;
        make<CollisionGroup>()->setupScene(scene, Xml::read("<hits>" + hits + "</hits>"), layer, nullptr, showHits);
        scene->addSystem<MotionSystem>();
        scene->addSystem<PositionSmoothingSystem>();
        scene->addSystem<SceneObjectMotionSystem>();
        scene->addSystem<RenderSystem>();
    }

    // Returns a body 20 wide and 40 high around its origin, with a character's colliders and no gravity.
    Ref<Entity> body(platform::Point position, platform::Point velocity = {}, const std::string& id = "player") {
        using namespace game;
        const auto art = make<Clip>();
        art->drawing().beginFill(0).rectangle(-10, -20, 20, 40).endFill();
        art->setPosition(position);
        const auto entity = EntityUtils::createMovingEntity(scene, art, layer);
        entity->add<Id>(id);
        entity->add<Edge>(-10, -20, 20, 40);
        entity->get<Motion>()->velocity = velocity;
        entity->get<Motion>()->maxVelocity = {1000, 1000};
        MotionUtils::addColliders(entity);
        MotionUtils::addColliders<ClimbCollider, HazardCollider, ZoneCollider, BounceWireCollider, RadialCollider,
                                  HitAudio>(entity);
        return entity;
    }
    // Returns such a body that falls whenever it stands on nothing.
    Ref<Entity> faller(platform::Point position, platform::Point velocity = {}) {
        const auto entity = body(position, velocity);
        entity->add<game::SceneObjectMotion>(false, 0);
        return entity;
    }

    Ref<Entity> find(std::string_view id) const { return scene->getEntityById(id); }
    void steps(int count) { frames(count, 1. / 30); }

    platform::Turn turn;
    Ref<engine::Group> scene = shell->groupManager()->create<engine::Group>();
    Ref<platform::Clip> layer;
};

// Returns a clip that is a rectangle around its origin.
inline std::string hitClip(std::string_view id, double x, double y, double width, double height, double degrees = 0) {
    return fmt::format(
        "<g id='{}' transform='translate({} {}) rotate({})'><rect x='{}' y='{}' width='{}' height='{}'/></g>", id, x, y,
        degrees, -width / 2, -height / 2, width, height);
}

// Returns the colour art with one red rectangle.
inline std::string redArea(double x, double y, double width, double height) {
    return fmt::format("<g id='bitmapHits'><rect x='{}' y='{}' width='{}' height='{}' fill='#f00'/></g>", x, y, width,
                       height);
}

// Returns the entry that gives the red area a kind.
inline std::string redHit(std::string_view kind, std::string_view values = "", bool platform = false) {
    return fmt::format("<hit id='red' color='0xFF0000' platform='{}'><c type='{}'>{}</c></hit>", platform, kind,
                       values);
}
