#include "game/abilities/AddMotionBlur.h"

#include "engine/group/Group.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/abilities/MotionBlurSystem.h"

namespace game {

// A touch device makes half as many copies of half the resolution, which last twice as long.
void AddMotionBlur::activate() {
    const double thrift = PlatformUtils::onTouchDevice() ? 2 : 1;
    MotionBlur& blur = *holder->getOrAdd<MotionBlur>();
    blur.lifeTime = numberParam("lifeTime", 1) * thrift;
    blur.rate = thrift / numberParam("blursPerSecond", 10);
    blur.quality = numberParam("quality", 1) / thrift;
    if (const std::string color = data->getInitParam("color"); !color.empty()) blur.color = DataUtils::getUint(color);
    group().addSystem<MotionBlurSystem>();
}

void AddMotionBlur::deactivate() { holder->remove<MotionBlur>(); }

} // namespace game
