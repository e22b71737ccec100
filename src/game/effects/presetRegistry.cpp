/*
 * Gives each effect class a name and the kind EmitterPreset in the class registry, so that data
 * can refer to it by a string. One call to registerEmitterPresets covers the whole list, and a new
 * preset needs both an include and a line there.
 */
#include "game/effects/presetRegistry.h"

#include "game/effects/BigRain.h"
#include "game/effects/Breath.h"
#include "game/effects/ConfettiBlast.h"
#include "game/effects/Drip.h"
#include "game/effects/Dust.h"
#include "game/effects/Fire.h"
#include "game/effects/FireSmoke.h"
#include "game/effects/HeavyRain.h"
#include "game/effects/Snow.h"
#include "game/effects/StarSparkleExplosion.h"
#include "game/effects/Steam.h"
#include "game/effects/Sweat.h"
#include "game/effects/Tears.h"
#include "game/effects/WaterSplash.h"
#include "platform/data/classes.h"

namespace game {

template <class Preset> static void registerPreset(const std::string& name) {
    // A class that already has its data is skipped, so calling registerEmitterPresets again does
    // no harm.
    if (!classOf<Preset>.data) ClassOf<Preset>().named(name).kind(Kind::EmitterPreset);
}

// Data files know the effects by these names.
void registerEmitterPresets() {
    registerPreset<BigRain>("game.emitters.BigRain");
    registerPreset<Fire>("game.emitters.Fire");
    registerPreset<FireSmoke>("game.emitters.FireSmoke");
    registerPreset<HeavyRain>("game.emitters.HeavyRain");
    registerPreset<Snow>("game.emitters.Snow");
    registerPreset<StarSparkleExplosion>("game.emitters.StarSparkleExplosion");
    // The prefixes follow no single scheme. Keep each string as it is when a class is renamed or
    // moved, or data that uses it no longer matches.
    registerPreset<Drip>("game.particles.emitter.Drip");
    registerPreset<Steam>("game.particles.emitter.Steam");
    registerPreset<WaterSplash>("game.particles.emitter.WaterSplash");
    registerPreset<Breath>("game.particles.emitter.characterAnimations.Breath");
    registerPreset<Dust>("game.particles.emitter.characterAnimations.Dust");
    registerPreset<Sweat>("game.particles.emitter.characterAnimations.Sweat");
    registerPreset<Tears>("game.particles.emitter.characterAnimations.Tears");
    registerPreset<ConfettiBlast>("game.particles.emitter.specialAbility.ConfettiBlast");
}

} // namespace game
