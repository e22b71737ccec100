#pragma once
#include "engine/components/Audio.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/motion/Looper.h"
#include "game/data/scene/hit/HitData.h"
#include "vessa/Node.h"

namespace game {

// Selects the hits of the kind "looper", for a scene that scrolls them itself.
struct LooperHitNode : Node {
    Slot<Looper> looperHit;
    Slot<Sleep> sleep;
    Slot<Display> display;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Maybe<Audio> audio;
    Maybe<Edge> edge;
    Maybe<HitAudioData> hitAudioData;
    Maybe<HitData> hitData;
    Maybe<Id> id;
};

} // namespace game
