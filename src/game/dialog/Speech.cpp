#include "game/dialog/Speech.h"

#include "engine/components/Sleep.h"
#include "platform/base/Loop.h"
#include "vessa/Entity.h"

namespace game {

Speech::Speech() = default;

Speech::~Speech() {
    for (const Ref<Sleep>& sleep : awake_) sleep->releaseKeepAwake();
    later(done.finisher());
}

void Speech::keepAwake(const Entity& speaker) {
    const Ref<Sleep> sleep = speaker.get<Sleep>();
    if (!sleep) return;
    ++sleep->keepAwakeCount;
    awake_.push_back(sleep);
}

} // namespace game
