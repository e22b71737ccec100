/*
 * Makes rain at a steady rate and lays it with a dark veil at the bottom of a layer.
 */
#include "game/scenes/tropical/storm.h"

#include "app/AppConfig.h"
#include "engine/components/Display.h"
#include "engine/util/ScreenEffects.h"
#include "game/effects/HeavyRain.h"
#include "game/scene/Scene.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Container.h"
#include "platform/particles/counters.h"

namespace game::tropical {

Ref<ParticleEmitter> downpour(const Rectangle& area) {
    // The rate ignores the size of the area: 400 drops a second fall on a small one as on a large
    // one, so the small one looks denser.
    constexpr double drops = 400, mobileDrops = 150; // Each second.
    return preset<HeavyRain>(make<SteadyCounter>(app::AppConfig::mobile ? mobileDrops : drops), area);
}

void addStorm(Scene* scene, Container* layer, const Rectangle& area) {
    const Ref<Entity> rain = EmitterCreator::create(scene, layer, downpour(area));
    layer->addAt(EntityUtils::getDisplay(rain)->displayObject, 0);
    const Ref<Container> veil = ScreenEffects::createBox(area.width, area.height, 0, {area.x, area.y});
    veil->setAlpha(veilAlpha);
    veil->setPointerEnabled(false);
    // Also goes in at 0 and so pushes the rain up to 1: the veil darkens what lies behind the
    // layer, not the drops.
    layer->addAt(veil, 0);
}

} // namespace game::tropical
