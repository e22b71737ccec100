/*
 * Gives particle emitter presets their entries in the class registry, each with a full dotted name
 * and the kind EmitterPreset. registerEmitterPresets lists the presets and registerPreset handles
 * one of them at a time, so the list is the place to extend.
 */
#include "game/particles/presetRegistry.h"

#include "game/emitters/BigRain.h"
#include "game/emitters/Fire.h"
#include "game/emitters/FireSmoke.h"
#include "game/emitters/HeavyRain.h"
#include "game/emitters/Snow.h"
#include "game/emitters/StarSparkleExplosion.h"
#include "game/particles/emitter/Drip.h"
#include "game/particles/emitter/Steam.h"
#include "game/particles/emitter/WaterSplash.h"
#include "game/particles/emitter/characterAnimations/Breath.h"
#include "game/particles/emitter/characterAnimations/Dust.h"
#include "game/particles/emitter/characterAnimations/Sweat.h"
#include "game/particles/emitter/characterAnimations/Tears.h"
#include "game/particles/emitter/specialAbility/ConfettiBlast.h"
#include "platform/data/classes.h"

namespace game {

// A class whose data is already set keeps its present name and kind, so a second call for it
// changes nothing.
template <class Preset> static void registerPreset(const std::string& name) {
    if (!classOf<Preset>.data) ClassOf<Preset>().named(name).kind(Kind::EmitterPreset);
}

// The names are written by hand and follow the include paths, not the C++ namespaces: Dust is
// plain game::Dust, yet its name here contains "particles.emitter.characterAnimations". A new
// preset needs both its include and a line here.
void registerEmitterPresets() {
    registerPreset<BigRain>("game.emitters.BigRain");
    registerPreset<Fire>("game.emitters.Fire");
    registerPreset<FireSmoke>("game.emitters.FireSmoke");
    registerPreset<HeavyRain>("game.emitters.HeavyRain");
    registerPreset<Snow>("game.emitters.Snow");
    registerPreset<StarSparkleExplosion>("game.emitters.StarSparkleExplosion");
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
